import type { FinalType } from '../../contract/finals.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import type { FinalStage } from '../competition/contests.ts';
import { onPush } from '../competition/matches.ts';
import { refusal } from '../competition/refusal.ts';
import { isAway, type Seat } from '../rooms/seat.ts';
import { Championship } from './championship.ts';
import type { Final } from './final.ts';
import { GroupMatch } from './groupMatch.ts';
import { Referee, RefereeSeat, type Press } from './referee.ts';
import type { Sheet } from './sheet.ts';

/** The matches of finals by their ids. They are lost at a restart, and their players then get a seat in a new match. */
const finals = new Map<number, Final>();

export const findFinal = (id: unknown) => finals.get(Number(id));

/** The referee seats by match and grade group. A referee leads all matches of a grade group, one after the other. */
const refereeSeats = new Map<string, RefereeSeat>();

export function refereeSeatOf({ id }: FinalStage, group: number) {
  const key = `${id} ${group}`;
  const seat = refereeSeats.get(key) ?? new RefereeSeat();
  refereeSeats.set(key, seat);
  return seat;
}

const finalsOf = (stage: FinalStage, group: number) =>
  [...finals.values()].filter((final) => final.stage === stage && final.group === group);

/** The matches that are not over, of all grade groups: pupils can change their school year at any time. */
const openFinalsOf = (stage: FinalStage) =>
  [...finals.values()].filter((final) => final.stage === stage && !final.isOver);

/**
 * The number of stored matches. Finished ones are kept for a while, because their players' pages still request the
 * result.
 */
const mostFinals = 500;

/** The classes of all kinds of finals. `hasOthersBefore`: players of an earlier match still wait or play. */
type Maker = new (
  stage: FinalStage,
  group: number,
  referee: Referee,
  hasOthersBefore: () => boolean,
) => Final;
const kinds: Partial<Record<FinalType, Maker>> = {
  wzbzbs: GroupMatch,
  ryjfs: GroupMatch,
  wzzbs: Championship,
};

function open(stage: FinalStage, group: number): Final | undefined {
  const Kind = kinds[stage.match_type];
  if (!Kind) return undefined;
  for (const [id, { isOver }] of finals) if (isOver && finals.size >= mostFinals) finals.delete(id);
  const referee = new Referee(refereeSeatOf(stage, group), () => ledBy(stage, group) === final);
  const final: Final = new Kind(stage, group, referee, () =>
    finalsOf(stage, group).some(
      ({ origin, isOver, room }) => origin < final.origin && !isOver && room.people.some(isConnected),
    ),
  );
  finals.set(final.id, final);
  return final;
}

/** The match in which a device already plays for a pupil. Until it begins, it must be of the pupil's grade group. */
export const seatOf = (stage: FinalStage, group: number, login: number, player: UserInfo) =>
  openFinalsOf(stage).find(
    (final) =>
      final.holderOf(player.id) === login && (final.group === group || final.room.phase !== 'waiting'),
  );

/**
 * Gives a pupil a seat in the match that accepts players. In a series any user can check in as this pupil and take the
 * seat first. So until the match begins, the pupil's own login takes the seat back. All other second devices are
 * refused.
 */
export function sitDown(stage: FinalStage, group: number, login: number, player: UserInfo) {
  const all = openFinalsOf(stage);
  const taken = all.find((final) => final.holderOf(player.id) !== undefined);
  if (taken) {
    if (login !== player.id && login !== taken.holderOf(player.id))
      throw refusal('这位选手已在另一台设备上进入比赛。比赛开始前，可以登录选手本人的账号换设备。');
    if (taken.room.phase !== 'waiting')
      throw refusal('您的比赛已在另一台设备上开始。如果不是您本人在答题，请马上告诉裁判或老师。');
    withdraw(stage, player.id);
  }
  const next =
    all.find((final) => final.group === group && final.takesPlayers && !final.room.admits(login)) ??
    open(stage, group);
  next?.sit(login, player);
  return next;
}

/**
 * Ends the matches of a stage when the organiser calls in all answers or begins a new run: further answers would not
 * count.
 */
onPush((stage, { content }) => {
  if (content !== 'submit_all') return;
  for (const final of finals.values()) if (final.stage === stage && !final.isOver) final.stop();
});

const isOfThisRun = (sheet: Sheet) => sheet.isOfThisRun;
const isConnected = (seat: Seat) => !isAway(seat);

/** The match of the current run that finished last. */
export const lastOf = (stage: FinalStage, group: number) =>
  finalsOf(stage, group)
    .filter(({ room, sheets }) => room.phase === 'finished' && [...sheets.values()].some(isOfThisRun))
    .toSorted((one, other) => one.room.finishedAt - other.room.finishedAt)
    .at(-1);

/**
 * The match on the referee's page: the one that is being played, or else the first one with a connected player. If no
 * player is waiting, the last result stays visible.
 */
export function ledBy(stage: FinalStage, group: number): Final | undefined {
  const current = finalsOf(stage, group).filter(({ isOver, room }) => !isOver && room.people.length > 0);
  return (
    current.find(({ room }) => room.phase !== 'waiting') ??
    current.find(({ room }) => room.people.some(isConnected)) ??
    lastOf(stage, group) ??
    current[0]
  );
}

/** The players with a seat in a match that is not over, connected or not. */
export const seatedIn = (stage: FinalStage, group: number) =>
  finalsOf(stage, group).flatMap(({ isOver, room }) => (isOver ? [] : room.people));

/** The number of connected players who wait for a later match. */
export const countWaiting = (stage: FinalStage, group: number) => {
  const led = ledBy(stage, group);
  const later = finalsOf(stage, group).filter((final) => final !== led && final.room.phase === 'waiting');
  return later.flatMap(({ room }) => room.people.filter(isConnected)).length;
};

/** Passes a button of the referee to one match. A match that has not begun can only be started. */
export function press(final: Final, what: Press, login: number) {
  const { room, referee } = final;
  if (room.phase !== 'waiting') referee.press(what, login);
  else if (what === 'start' && room.people.some(isConnected)) room.beginMatched();
}

/** Removes a pupil from a stage and from its current match. */
export function withdraw(stage: FinalStage, player: number) {
  for (const final of finals.values()) {
    const isMeant = final.stage === stage && !final.isOver;
    for (const [login, sheet] of isMeant ? final.sheets : [])
      if (sheet.player.id === player) final.dismiss(login);
  }
}
