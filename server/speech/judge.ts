import { createHash } from 'node:crypto';
import type { EvaluationResult, OpenRequest, WordRequest } from '../../contract/records/assessment.ts';
import { subjects, type Subject } from '../assessment/subjects.ts';
import { listen, wakeListeners } from './answers.ts';
import { markAnswer } from './marks.ts';
import { scoreReading } from './reading.ts';
import { write } from './sentences.ts';

/** The expected answer. */
export type Wanted =
  Pick<OpenRequest, 'coreType' | 'keyWords' | 'refText'> | Pick<WordRequest, 'coreType' | 'refText'>;
export type Verdict = NonNullable<EvaluationResult['result']>;

interface Ear {
  add: (mp3: Uint8Array) => void | Promise<void>;
  end: () => Promise<Verdict>;
  close: () => void;
}

/** The request contains only the reference answer. For our own tasks, more right answers are known. */
function subjectOf(answer: string, keyWords: string[]): Subject {
  const known = subjects.find((subject) => subject.answer === answer);
  return { more: [], ...known, answer, keyWords: keyWords.map((word) => word.trim()).filter(Boolean) };
}

async function hearAnswer(subject: Subject): Promise<Ear> {
  wakeListeners('answer').catch(() => undefined); // if many pupils start at once, more threads are needed
  const ear = await listen();
  return {
    ...ear,
    async end() {
      const answer = await ear.end();
      const { overall, marks } = markAnswer(answer, subject);
      return { overall, details: { multi_dim: marks }, text: write(answer.heard) };
    },
  };
}

function hearWord(word: string): Ear {
  const pieces: Uint8Array[] = [];
  return {
    add: (mp3) => void pieces.push(mp3),
    async end() {
      const mp3 = Buffer.concat(pieces);
      const { score, sounds } = await scoreReading({ word, mp3, withSounds: true });
      return { overall: score, details: [{ phone: sounds }] };
    },
    close: () => undefined,
  };
}

/** Scores by recording, so that a submitted recording is not scored twice. */
const verdicts = new Map<string, Promise<Verdict>>();
const mostKept = 2000;

const keyOf = (hash: string, { coreType, refText, ...rest }: Wanted) =>
  JSON.stringify([hash, coreType, refText, rest]);
const digest = () => createHash('sha256');

function keep(key: string, verdict: Promise<Verdict>) {
  verdicts.set(key, verdict);
  verdict.catch(() => verdicts.delete(key));
  if (verdicts.size > mostKept) verdicts.delete(verdicts.keys().next().value!);
  return verdict;
}

/** Scores a recording that arrives in pieces. The caller must always close it. */
export async function openJudge(wanted: Wanted) {
  const hash = digest();
  const ear =
    wanted.coreType === 'en.word.score'
      ? hearWord(wanted.refText)
      : await hearAnswer(subjectOf(wanted.refText.lm[0]?.text ?? '', wanted.keyWords));
  return {
    add(mp3: Uint8Array) {
      hash.update(mp3);
      return ear.add(mp3);
    },
    end: () => keep(keyOf(hash.digest('hex'), wanted), ear.end()),
    close: ear.close,
  };
}

/** Scores a complete recording, or returns its earlier score. */
export async function judge(mp3: Uint8Array, wanted: Wanted) {
  const known = verdicts.get(keyOf(digest().update(mp3).digest('hex'), wanted));
  if (known) return known;
  const own = await openJudge(wanted);
  try {
    await own.add(mp3);
    return await own.end();
  } finally {
    own.close();
  }
}
