import { matchServerPort } from '../../contract/matches.ts';
import { connectToFinal } from '../finals/channel.ts';
import { lineServer, type Line } from '../http/sockets.ts';
import { contestById, stageById } from './contests.ts';
import { lastPush, onPush } from './matches.ts';

type Lines = Map<number, Set<Line>>;

/** Connections by the id of their match or event. All of them get the same frames, without data of single players. */
const matchLines: Lines = new Map();
const eventLines: Lines = new Map();

function keep(lines: Lines, id: number, line: Line) {
  const there = lines.get(id) ?? new Set();
  lines.set(id, there.add(line));
  line.onEnd(() => there.delete(line));
}

onPush((stage, push) => {
  // Lobbies and lists of stages reload their data with every frame, whatever its content.
  matchLines.get(stage.id)?.forEach((line) => line.send(push));
  eventLines.get(stage.contest.id)?.forEach((line) => line.send({ ...push, event_id: stage.contest.id }));
});

function connect(line: Line, query: URLSearchParams) {
  if (query.get('type') === 'gameStatus') return connectToFinal(line, query);
  const event = contestById(query.get('event_id'));
  if (event) return keep(eventLines, event.id, line);

  line.hear(() => undefined, { echoesBeats: true });
  const stage = stageById(query.get('match_id'));
  if (!stage) return;
  keep(matchLines, stage.id, line);
  const missed = lastPush(stage);
  if (missed) line.send(missed);
}

/** The match server. It tells players when a match begins, and when they have to submit their answers. */
export const matchServer = lineServer(matchServerPort, connect);
