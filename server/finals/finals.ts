import type { FinalType } from '../../contract/finals.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import type { FinalStage } from '../competition/contests.ts';
import { onPush } from '../competition/matches.ts';
import { isAway, type Seat } from '../rooms/seat.ts';
import { Championship } from './championship.ts';
import type { Final } from './final.ts';
import { GroupMatch } from './groupMatch.ts';
import { Referee, RefereeSeat, type Press } from './referee.ts';
import type { Sheet } from './sheet.ts';

/** The matches of finals by their numbers. They are gone after a restart: whoever sat there sits down in the next one. */
const finals = new Map<number, Final>();

export const findFinal = (id: unknown) => finals.get(Number(id));

/** By the match and its grade group: a referee stays for all who play there, one match after the other. */
const refereeSeats = new Map<string, RefereeSeat>();

export function refereeSeatOf({ id }: FinalStage, group: number) {
  const key = `${id} ${group}`;
  const seat = refereeSeats.get(key) ?? new RefereeSeat();
  refereeSeats.set(key, seat);
  return seat;
}

const finalsOf = (stage: FinalStage, group: number) =>
  [...finals.values()].filter((final) => final.stage === stage && final.group === group);

/** Who was there may still ask how it ended. */
const mostFinals = 500;

/** Another kind of final is a row here. */
type Maker = new (stage: FinalStage, group: number, referee: Referee) => Final;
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
  const final: Final = new Kind(stage, group, referee);
  finals.set(final.id, final);
  return final;
}

/** The match in which a device plays for a pupil already. */
export const seatOf = (stage: FinalStage, group: number, login: number, player: UserInfo) =>
  finalsOf(stage, group).find(
    ({ isOver, room, sheets }) => !isOver && room.admits(login) && sheets.get(login)?.player.id === player.id,
  );

/** Lets a device play for a pupil in the match that takes players now, unless another device plays for him. */
export function sitDown(stage: FinalStage, group: number, login: number, player: UserInfo) {
  const all = finalsOf(stage, group).filter(({ isOver }) => !isOver);
  if (all.some((final) => final.seats(player.id))) return undefined;
  const next =
    all.find(({ takesPlayers, room }) => takesPlayers && !room.admits(login)) ?? open(stage, group);
  next?.sit(login, player);
  return next;
}

/** The organiser has called in all answers, or the stage begins afresh, and nothing would count any more. */
onPush((stage, { content }) => {
  if (content !== 'submit_all') return;
  for (const final of finals.values()) if (final.stage === stage && !final.isOver) final.stop();
});

const isOfThisRun = (sheet: Sheet) => sheet.isOfThisRun;
const isConnected = (seat: Seat) => !isAway(seat);

/** The match whose result came last, in the present run of the stage. */
export const lastOf = (stage: FinalStage, group: number) =>
  finalsOf(stage, group)
    .filter(({ room, sheets }) => room.phase === 'finished' && [...sheets.values()].some(isOfThisRun))
    .toSorted((one, other) => one.room.finishedAt - other.room.finishedAt)
    .at(-1);

/**
 * The match that the referee sees: the one that is played, or else the first one where a connected player waits. When
 * nobody waits, the last result stays in sight.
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

/** Who has a seat in a match that is not over, whether his device is connected or not. */
export const seatedIn = (stage: FinalStage, group: number) =>
  finalsOf(stage, group).flatMap(({ isOver, room }) => (isOver ? [] : room.people));

/** How many wait for a later match than the one that the referee sees. */
export const countWaiting = (stage: FinalStage, group: number) => {
  const led = ledBy(stage, group);
  const later = finalsOf(stage, group).filter((final) => final !== led && final.room.phase === 'waiting');
  return later.flatMap(({ room }) => room.people.filter(isConnected)).length;
};

/** Reaches one match only; a match that waits can only be started. */
export function press(final: Final, what: Press, login: number) {
  const { room, referee } = final;
  if (room.phase !== 'waiting') referee.press(what, login);
  else if (what === 'start' && room.people.some(isConnected)) room.beginMatched();
}

/** Takes a pupil out of a stage, also out of the match in which he sits. */
export function withdraw(stage: FinalStage, player: number) {
  for (const final of finals.values()) {
    const isMeant = final.stage === stage && !final.isOver;
    for (const [login, sheet] of isMeant ? final.sheets : [])
      if (sheet.player.id === player) final.dismiss(login);
  }
}
