import { groupGameIds, type FinalPhase, type RefereeStatusMessage } from '../../contract/finals.ts';
import type { CalledPlayer, GroupMatchRecord } from '../../contract/records/final.ts';
import type { Call } from './call.ts';
import { audioOf } from './clips.ts';
import { nameOfRound, type FinalView } from './final.ts';
import type { GroupMatch } from './groupMatch.ts';

/** The data of a player for a device. It contains the word only for players who have to answer it. */
function playerOf({ sheets, isTogether }: GroupMatch, login: number, call?: Call): CalledPlayer {
  const { player, number } = sheets.get(login)!;
  const told = { user_id: login, username: player.username, race_no: number, skin: player.skin };
  if (!call) return { ...told, word: '', word_audio: {} };
  const { question, first = question } = call.about;
  const { word, word_split } = question;
  if (!isTogether) return { ...told, word, word_audio: audioOf(word), word_split };
  const isReset = first !== question;
  return {
    ...told,
    word: first.word,
    word_audio: audioOf(first.word),
    ...(isReset && { reset_word: word, reset_word_audio: audioOf(word) }),
    word_split,
  };
}

/** The frame with the current state, for a player who has just connected. */
function momentOf(prefix: string, login: number, game_status: FinalPhase, call: Call): RefereeStatusMessage {
  const { readyIn, takesAnswers, heard, left, about } = call;
  if (game_status === 'USER_PREPARE' && readyIn)
    return { game_status, content: 'prepare_downtime', downtime: readyIn };
  if (game_status !== 'ANSWERING' || !takesAnswers) return { game_status };
  const word = heard.has(login) ? [] : [`${prefix}_play_word_click`];
  heard.add(login);
  if (left === undefined) return { game_status, content: word.join() };
  const content = [...word, 'answer_downtime'].join();
  return { game_status, content, downtime: left, total_second: about.plan.seconds };
}

/** The complete data for the device of one player. */
export function recordOf(match: GroupMatch, login: number) {
  const { stage, room, round, phase, prefix, isTogether } = match;
  const { alias, seconds } = stage.plans[round]!;
  const call = match.call?.asks(login) ? match.call : undefined;
  const game_status = call || phase === 'RESULT' ? phase : 'INIT';
  const speller = call || isTogether ? login : match.call?.about.seats[0]?.userId;
  const { zubieName = '', zubieEnName = '' } = room.info;
  const record: GroupMatchRecord = {
    group_name: zubieName,
    match_name: stage.name,
    round_tag_name: nameOfRound(round),
    event_id: stage.contest.id,
    is_resurrection_event: 0,
    zubieName,
    zubieEnName,
    test_time_length: seconds,
    game_status,
    pcjj_inputting_content: call?.typed.get(login) ?? '',
    is_submit: call?.verdicts.has(login) ? 1 : 0,
    game_info: { id: groupGameIds[alias], game_alias: alias },
    answer_user_data: speller === undefined ? undefined : playerOf(match, speller, call),
  };
  const moment = call ? momentOf(prefix, login, game_status, call) : { game_status };
  return { record, ws_info: match.isOver ? { content: '结束比赛' } : moment };
}

const moments: Record<FinalPhase, string> = {
  INIT: '等待开始',
  USER_PREPARE: '准备',
  ANSWERING: '答题中',
  RESULT: '公布结果',
};

/** The same data for the referee's page. */
export function viewOf({ call, phase, round }: GroupMatch): FinalView {
  const answers = call?.about.seats.map(({ userId }) => {
    const verdict = call.verdicts.get(userId);
    const state = verdict === undefined ? 'called' : verdict ? 'right' : 'wrong';
    return [userId, { typed: call.typed.get(userId) ?? '', state, isCalled: true }] as const;
  });
  return {
    moment: `${nameOfRound(round)} ${moments[phase]}`,
    word: call?.word,
    seconds: call?.hasClock ? call.left : undefined,
    total: call?.about.plan.seconds,
    isAnswering: call?.takesAnswers ?? false,
    answers: new Map(answers),
  };
}
