import { loggedIn } from './login.ts';
import { browserWithMicrophone } from './microphone.ts';
import { openDevice, shown } from './road.ts';
import { address } from './site.ts';

/** Seconds that a voice takes for a text, and a little more. */
const lengthOf = (text: string) => 2 + text.split(' ').length / 2.3;

/** A pupil who answers aloud. */
export async function speaker(phone: string) {
  const { browser, say } = await browserWithMicrophone();
  const page = await openDevice(await loggedIn(phone, address), browser);
  const screen = shown(page);
  const tap = (name: string) => screen.getByRole('button', { name }).tap();
  const score = screen.locator('.score');

  /** Says something into the microphone. */
  async function speak(text: string, voice?: string) {
    await say(text, voice);
    await tap('开始录音');
    await screen.getByRole('button', { name: '停止录音' }).waitFor();
    await page.waitForTimeout(1000 * lengthOf(text));
    await tap('停止录音');
  }
  return {
    page,
    screen,
    tap,
    say,
    speak,
    open: (path: string) => page.goto(address + path),
    /** What the page shows of the last answer. */
    async score() {
      await score.waitFor();
      return parseInt(await score.innerText());
    },
  };
}
