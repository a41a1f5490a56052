import { matchServerPort } from '../../contract/matches.ts';
import { connectToFinal } from '../finals/channel.ts';
import { lineServer, type Line } from '../http/sockets.ts';
import { contestById, stages } from './contests.ts';
import { lastPush, onPush } from './matches.ts';

type Lines = Map<number, Set<Line>>;

/** Who hears what, by the number of the match or the event. They are told nothing that concerns one player only. */
const matchLines: Lines = new Map();
const eventLines: Lines = new Map();

function keep(lines: Lines, id: number, line: Line) {
  const there = lines.get(id) ?? new Set();
  lines.set(id, there.add(line));
  line.onEnd(() => there.delete(line));
}

onPush((stage, push) => {
  // Lobbies and lists of stages load anew with every frame, whatever it says.
  matchLines.get(stage.id)?.forEach((line) => line.send(push));
  eventLines.get(stage.contest.id)?.forEach((line) => line.send({ ...push, event_id: stage.contest.id }));
});

function connect(line: Line, query: URLSearchParams) {
  if (query.get('type') === 'gameStatus') return connectToFinal(line, query);
  const event = contestById(query.get('event_id'));
  if (event) return keep(eventLines, event.id, line);

  line.hear(() => undefined, { echoesBeats: true });
  const stage = stages.get(Number(query.get('match_id')));
  if (!stage) return;
  keep(matchLines, stage.id, line);
  const missed = lastPush(stage);
  if (missed) line.send(missed);
}

/** Tells the players of all matches when they begin, and when everybody has to hand in what he has. */
export const matchServer = lineServer(matchServerPort, 'matches', connect);
