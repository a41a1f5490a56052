import type { RoundClock } from '../../contract/rooms.ts';
import type { Match } from './match.ts';
import { correct, showRoundResult, type Correction } from './scenes.ts';
import { nobody, Table, type RoundGame } from './table.ts';

/** The order of play that all games in rounds share. */

export async function playRounds(match: Match, game: RoundGame) {
  const table = new Table(match, game);
  for (const _ of game.items) {
    table.begin();
    if (match.players.length < 2) break; // a player left during the start countdown
    await game.play(table);
    await close(table);
  }
  table.finish();
}

/** Counts down to the moment when the players may buzz. `clock` is the number in the tags of the game. */
export async function countDown(table: Table, clock: RoundClock) {
  const tag = `#${clock}秒前3秒倒计时` as const;
  for (const passed of [1, 2, 3]) {
    table.show(passed === 1 ? `${tag}start` : tag, { _downtime3: passed });
    await table.match.wait(1);
  }
  table.show(`${tag}end`);
}

/** Tells all players the right answer, after they have heard that the last answer was wrong. */
export async function tellAnswer(table: Table, correction?: Correction) {
  await table.match.wait(1);
  table.solve();
  await correct(table.match, table.word, correction);
}

/** Shows the result of a round, and goes on to the next one after a short pause. */
async function close(table: Table) {
  const { match } = table;
  await match.wait(0.8); // time to see the verdict
  table.show('该轮结束', { ...nobody, _quick_answer_status: 1 });
  await showRoundResult(match, 3, table.round, table.seats);
  if (table.isLastRound) return;
  for (const passed of [0, 1, 2, 3]) {
    table.show(passed === 0 ? ['#即将切换至下一轮start#', '#4秒倒计时#'] : '#4秒倒计时#', {
      _downtime4: passed,
    });
    await match.wait(1);
  }
  table.show('#即将切换至下一轮end#');
}
