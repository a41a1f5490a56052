import { randomUUID } from 'node:crypto';
import type { FastifyInstance } from 'fastify';
import type { SentenceRecognitionPayload, SentenceRecognitionReply } from '../../contract/records/speech.ts';
import { createThreads } from '../thread.ts';
import { largestTake } from '../uploads/largestTake.ts';
import { transcribe } from './dictation.ts';
import { isSigned } from './signature.ts';

/** Recognises the words of an MP3 file or of samples, in small letters. The result is empty without a voice. */
export const recognise = createThreads<Uint8Array | Float32Array, string>(
  new URL('./listener.ts', import.meta.url),
  5,
);

/** The size limit of a request in bytes: the longest recording, encoded as Base64. */
const largest = 1.4 * largestTake;

/** The size of ten seconds in bytes. Longer recordings are not urgent, so that one thread stays free for short ones. */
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

/** Replaces the cloud service that turns short recordings into text. Requests and responses have the same format. */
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
