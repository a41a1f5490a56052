import { loggedIn } from './login.ts';
import { browserWithMicrophone } from './microphone.ts';
import { pupil } from './pupil.ts';
import { look, openDevice, shown } from './road.ts';
import { address } from './site.ts';

/** Seconds that a voice needs for a text, and a little more. */
const lengthOf = (text: string) => 2 + text.split(' ').length / 2.3;

/** Puts the clock of a device ahead by some milliseconds. */
function setClock(ahead: number) {
  const Right = Date;
  globalThis.Date = class extends Right {
    constructor(...time: []) {
      super(...((time.length > 0 ? time : [Right.now() + ahead]) as []));
    }
    static now = () => Right.now() + ahead;
  } as DateConstructor;
}

/** A pupil who answers by voice. The device's clock may be ahead by some hours. */
export async function speaker(phone: string, { hoursAhead = 0 } = {}) {
  const { ask } = await pupil(phone, address);
  await ask('getTestTypeList', undefined); // pupils come from this list, and the recogniser starts meanwhile
  const { browser, say } = await browserWithMicrophone();
  const page = await openDevice(await loggedIn(phone, address), browser);
  if (hoursAhead) await page.addInitScript(setClock, hoursAhead * 3600_000);
  const screen = shown(page);
  const tap = (name: string) => screen.getByRole('button', { name }).tap();
  const score = screen.locator('.score');

  /** Records a spoken text. */
  async function speak(text: string, voice?: string) {
    await say(text, voice);
    await look(page);
    await tap('开始录音');
    await screen.getByRole('button', { name: '停止录音' }).waitFor();
    await page.waitForTimeout(1000 * lengthOf(text));
    await tap('停止录音');
    await look(page);
  }
  return {
    page,
    screen,
    tap,
    say,
    speak,
    open: (path: string) => page.goto(address + path),
    /** The score of the last answer, as the page shows it. */
    async score() {
      await score.waitFor();
      return parseInt(await score.innerText());
    },
  };
}
