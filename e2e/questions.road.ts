import { expect, onTestFinished, test } from 'vitest';
import { findWord } from '../server/words/index.ts';
import { answerAbout } from '../server/words/questions.ts';
import { browserWithMicrophone } from './support/microphone.ts';
import { player } from './support/player.ts';
import { openDevice } from './support/road.ts';
import { startServer } from './support/server.ts';

const mode = 'roda|训练模式';

test('a pupil asks a spoken question about a hidden word, and hears the right answer', async () => {
  const question = 'is it an animal';
  const { browser, say } = await browserWithMicrophone();
  await say(question, 'rms');
  const server = await startServer({ gameSpeed: 2 });
  onTestFinished(server.stop);

  const { page, screen, keyboard, table, tap, createRoom, enter } = await player(
    '13900000001',
    server.address,
    'nwwd',
    (options) => openDevice(options, browser),
  );
  await enter(await createRoom({ matchType: 'nwwd', game_mode: mode, people_num: 2, type_id: 4001 }), mode);
  await tap('Start');
  await screen.getByRole('button', { name: '抢答', disabled: false }).tap();

  const answer = page.waitForRequest('**/aichat/*.mp3');
  await tap('Speech');
  await screen.getByText('提问中').first().waitFor();
  await page.waitForTimeout(3000);
  await tap('Speech');
  const word = findWord(table()._word!)!;
  expect((await answer).url()).toContain(`/${answerAbout(word, question)}.mp3`);

  await keyboard.waitFor();
  await page.keyboard.type(word.spelling);
  await screen.getByText('正确：1').waitFor();
});
