import type { FinalType } from '../../contract/finals.ts';
import type { UserInfo } from '../../contract/records/user.ts';
import type { FinalStage } from '../competition/contests.ts';
import { onPush } from '../competition/matches.ts';
import { isAway } from '../rooms/seat.ts';
import { Championship } from './championship.ts';
import type { Final } from './final.ts';
import { GroupMatch } from './groupMatch.ts';
import { Referee, type Press } from './referee.ts';

/** The matches of finals by their numbers. They are gone after a restart: whoever sat there sits down in the next one. */
const finals = new Map<number, Final>();

export const findFinal = (id: unknown) => finals.get(Number(id));

/** By the match and its grade group: a referee stays for all who play there, one match after the other. */
const referees = new Map<string, Referee>();

export function refereeOf({ id }: FinalStage, group: number) {
  const key = `${id} ${group}`;
  const referee = referees.get(key) ?? new Referee();
  referees.set(key, referee);
  return referee;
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
  const final = new Kind(stage, group, refereeOf(stage, group));
  finals.set(final.id, final);
  return final;
}

/**
 * The match in which a device plays for a pupil: where he sits already, or the one that takes players now. There is none
 * while another device plays for him.
 */
export function sitDown(stage: FinalStage, group: number, login: number, player: UserInfo) {
  const all = finalsOf(stage, group).filter(({ isOver }) => !isOver);
  const own = all.find(
    (final) => final.room.admits(login) && final.sheets.get(login)?.player.id === player.id,
  );
  if (own) return own;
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

/** The match that the referee leads: the one that is played, or the one that waits for him. */
export const ledBy = (stage: FinalStage, group: number) => {
  const all = finalsOf(stage, group);
  return (
    all.find(({ isOver, room }) => !isOver && room.phase !== 'waiting') ??
    all.findLast(({ room }) => room.people.length > 0)
  );
};

export function press(stage: FinalStage, group: number, what: Press, login: number) {
  const final = ledBy(stage, group);
  const referee = refereeOf(stage, group);
  if (final?.room.phase === 'waiting') {
    referee.sit(true);
    if (what === 'start' && !final.room.people.every(isAway)) final.room.beginMatched();
  } else referee.press(what, login);
}

/** Takes a pupil out of a stage, also out of the match in which he sits. */
export function withdraw(stage: FinalStage, player: number) {
  for (const final of finals.values()) {
    const isMeant = final.stage === stage && !final.isOver;
    for (const [login, sheet] of isMeant ? final.sheets : [])
      if (sheet.player.id === player) final.dismiss(login);
  }
}
