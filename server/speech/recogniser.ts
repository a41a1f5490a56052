import { randomUUID } from 'node:crypto';
import type { FastifyInstance } from 'fastify';
import type { SentenceRecognitionPayload, SentenceRecognitionReply } from '../../contract/records/speech.ts';
import { createThreads } from '../thread.ts';
import { largestTake } from '../uploads/recordings.ts';
import { transcribe } from './dictation.ts';
import { isSigned } from './signature.ts';

/** The words of a recording, in small letters; empty when nobody spoke. It is an MP3 file, or samples. */
export const recognise = createThreads<Uint8Array | Float32Array, string>(
  new URL('./listener.ts', import.meta.url),
  5,
);

/** Bytes of a request: the longest take, written in text. */
const largest = 1.4 * largestTake;

/** Bytes of ten seconds. Longer requests are not urgent, so that one thread stays free for the usual ones. */
const longRequest = 20_000;

const reply = (response: Omit<SentenceRecognitionReply['Response'], 'RequestId'>) => ({
  Response: { RequestId: randomUUID(), ...response },
});
const refuse = (Code: string, Message: string) => reply({ Error: { Code, Message } });

async function answer(body: Buffer) {
  try {
    const { Data, EngSerViceType } = JSON.parse(body.toString()) as SentenceRecognitionPayload;
    const take = Buffer.from(Data, 'base64');
    const text =
      EngSerViceType === '16k_en'
        ? await recognise(take, { isUrgent: take.length < longRequest })
        : await transcribe(take);
    return reply({ Result: text });
  } catch (problem) {
    return refuse('FailedOperation.ErrorRecognize', String(problem));
  }
}

/** Stands for the cloud service that turns short recordings into text; takes and gives what that one does. */
export function openRecogniser(app: FastifyInstance) {
  return app.register(async (speech) => {
    speech.removeAllContentTypeParsers();
    speech.addContentTypeParser(
      '*',
      { parseAs: 'buffer', bodyLimit: largest },
      async (_: unknown, body: Buffer) => body,
    );
    speech.post('/servers/speech/', async ({ url, headers, body }) =>
      isSigned(url, headers, body as Buffer)
        ? answer(body as Buffer)
        : refuse('AuthFailure.SignatureFailure', 'The signature does not belong to this request.'),
    );
  });
}
