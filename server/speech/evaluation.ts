import { createHash } from 'node:crypto';
import { array, literal, object, safeParse, string, union, type InferOutput } from 'valibot';
import type { EvaluationResult } from '../../contract/records/assessment.ts';
import type { Line } from '../http/sockets.ts';
import { settings } from '../settings.ts';
import { openJudge } from './judge.ts';

const auth = object({ app: object({ applicationId: string(), sig: string(), timestamp: string() }) });
const open = object({
  coreType: literal('en.prtl.exam'),
  keyWords: array(string()),
  refText: object({ lm: array(object({ text: string() })) }),
});
const word = object({ coreType: literal('en.word.score'), refText: string() });
const start = object({ tokenId: string(), request: union([open, word]) });
const stop = object({ cmd: literal('stop') });

/** Milliseconds by which the clock of a device may be wrong. */
const longestDelay = 300_000;

/** Bytes: a little over a minute, the longest take. */
export const largestTake = 160_000;

function isSigned({ app: { applicationId, sig, timestamp } }: InferOutput<typeof auth>) {
  const { appKey, secretKey } = settings.evaluation;
  const expected = createHash('sha256')
    .update(appKey + timestamp + secretKey)
    .digest('hex');
  return (
    applicationId === appKey && sig === expected && Math.abs(Date.now() - Number(timestamp)) < longestDelay
  );
}

/**
 * Stands for the cloud service that judges how somebody speaks. A connection is for one take: who calls and what he
 * will say, the sound while he says it, and the sign that he has finished. One message goes back: the verdict, or why
 * there is none.
 */
export function evaluate(line: Line) {
  let isAllowed = false;
  let judge: ReturnType<typeof openJudge> | undefined;
  let request: EvaluationResult['request'];
  let size = 0;
  /** What comes in while the judge is made ready waits for him, in order. */
  let last: Promise<unknown> = Promise.resolve();

  const answer = (reply: EvaluationResult) => {
    line.send({ ...(request && { request }), ...reply });
    line.close();
  };
  const refuse = (error: string) => answer({ error });
  const next = (act: () => unknown) => {
    last = last.then(act).catch((problem) => {
      console.error('A take could not be judged:', problem);
      refuse('The take could not be judged.');
    });
  };

  line.hear((message) => {
    const caller = safeParse(auth, message);
    if (caller.success) {
      isAllowed = isSigned(caller.output);
      return isAllowed ? undefined : refuse('The signature is wrong or too old.');
    }
    const begin = safeParse(start, message);
    if (begin.success && !judge) {
      if (!isAllowed || begin.output.tokenId !== settings.evaluation.tokenId)
        return refuse('Who is calling?');
      request = (message as EvaluationResult).request;
      judge = openJudge(begin.output.request);
      return next(() => judge);
    }
    if (safeParse(stop, message).success && judge) {
      if (size === 0) return refuse('There was no sound.');
      return next(async () => answer({ result: await (await judge!).end() }));
    }
    return refuse('This message makes no sense here.');
  });
  line.hearBytes((mp3) => {
    size += mp3.length;
    if (!judge || size > largestTake) return refuse('There is no take that this sound belongs to.');
    return next(async () => (await judge!).add(mp3));
  });
  line.onEnd(() => void last.then(async () => (await judge)?.close()));
}
