import { createHash } from 'node:crypto';
import { array, literal, object, safeParse, string, union, type InferOutput } from 'valibot';
import type { EvaluationResult } from '../../contract/records/assessment.ts';
import { button, type Panel } from '../desk/panel.ts';
import type { Line } from '../http/sockets.ts';
import { settings } from '../settings.ts';
import { largestTake } from '../uploads/largestTake.ts';
import { openJudge, type Verdict } from './judge.ts';

const auth = object({ app: object({ applicationId: string(), sig: string(), timestamp: string() }) });
const open = object({
  coreType: literal('en.prtl.exam'),
  keyWords: array(string()),
  refText: object({ lm: array(object({ text: string() })) }),
});
const word = object({ coreType: literal('en.word.score'), refText: string() });
const start = object({ tokenId: string(), request: union([open, word]) });
const stop = object({ cmd: literal('stop') });

/** Milliseconds by which a device's clock may be wrong. */
const longestDelay = 300_000;

/** How the service treats the next recording. The desk can simulate failures to test the app. */
let mood: 'fair' | 'silent' | 'faulty' = 'fair';

const shown = 30;
const latest: string[] = [];
function note(wanted: string, { overall, details, text }: Verdict) {
  const marks =
    'multi_dim' in details
      ? details.multi_dim
      : Object.fromEntries(details[0]!.phone.map(({ char, score }) => [char, score]));
  const all = Object.entries(marks).map(([name, mark]) => `${name} ${mark}`);
  latest.unshift(
    `${overall} (${all.join(', ')}) for "${wanted}"${text === undefined ? '' : `, heard "${text}"`}`,
  );
  latest.splice(shown);
}

export const evaluationPanel: Panel = {
  name: 'evaluation',
  title: 'Spoken answers',
  lines: () => [...(mood === 'fair' ? [] : [`The next recording is handled as: ${mood}`]), ...latest],
  controls: {
    silent: button('Say nothing to the next take', () => void (mood = 'silent')),
    faulty: button('Fail at the next take', () => void (mood = 'faulty')),
  },
};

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
 * Replaces the cloud service that scores spoken answers. Each connection is for one recording: the client logs in,
 * sends the expected answer, then the sound, and at last the end signal. The server sends one response with the score
 * or an error.
 */
export function evaluate(line: Line) {
  let isAllowed = false;
  let judge: ReturnType<typeof openJudge> | undefined;
  let request: EvaluationResult['request'];
  let wanted = '';
  let size = 0;
  /** Messages wait here in order until the recogniser is ready. */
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
        return refuse('The login or the token is missing or wrong.');
      request = (message as EvaluationResult).request;
      const { refText } = begin.output.request;
      wanted = typeof refText === 'string' ? refText : (refText.lm[0]?.text ?? '');
      judge = openJudge(begin.output.request);
      return next(() => judge);
    }
    if (safeParse(stop, message).success && judge) {
      if (size === 0) return refuse('There was no sound.');
      return next(async () => {
        const today = mood;
        mood = 'fair';
        if (today === 'silent') return undefined;
        if (today === 'faulty') return refuse('The desk simulates a failure.');
        const result = await (await judge!).end();
        note(wanted, result);
        return answer({ result });
      });
    }
    return refuse('This message is unknown, or not expected now.');
  });
  line.hearBytes((mp3) => {
    size += mp3.length;
    if (!judge || size > largestTake) return refuse('The recording has not been announced, or is too large.');
    return next(async () => (await judge!).add(mp3));
  });
  line.onEnd(() => {
    const close = async () => (await judge)?.close();
    last.then(close).catch(() => undefined); // a judge that failed to open was reported when it failed
  });
}
