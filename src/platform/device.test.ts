import { afterEach, expect, test, vi } from 'vitest';
import { isMobileSafari } from './device.ts';

afterEach(() => vi.restoreAllMocks());

const iPhone =
  'Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko)';
const mac = 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 (KHTML, like Gecko)';

test.each([
  ['an iPhone', `${iPhone} Version/17.0 Mobile/15E148 Safari/604.1`, 5, true],
  ['an iPad', `${mac} Version/17.0 Safari/605.1.15`, 5, true],
  ['a Mac', `${mac} Version/17.0 Safari/605.1.15`, 0, false],
  ['an iPhone with Chrome', `${iPhone} CriOS/119.0.6045.109 Mobile/15E148 Safari/604.1`, 5, false],
  ['an iPad with Chrome', `${mac} CriOS/119 Version/11.1.1 Safari/605.1.15`, 5, false],
  ['an iPhone with Edge', `${iPhone} Version/17.0 EdgiOS/119.0.2151.65 Mobile/15E148 Safari/604.1`, 5, false],
  ['the phone app or a page on the home screen', `${iPhone} Mobile/15E148`, 5, false],
])('Safari on phones and tablets is recognised: %s', (_, userAgent, maxTouchPoints, isSafari) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(userAgent);
  vi.spyOn(navigator, 'maxTouchPoints', 'get').mockReturnValue(maxTouchPoints);
  expect(isMobileSafari()).toBe(isSafari);
});
