import type { SentenceRecognitionPayload, SentenceRecognitionReply } from '@contract/records/speech.ts';
import { request, serverTime } from '@/platform/request.ts';
import { $config } from './settings.ts';

const contentType = 'application/json; charset=utf-8';
const timeout = 20_000;

export const bytesOf = (text: string) => new TextEncoder().encode(text);
const hex = (bytes: ArrayBuffer) =>
  Array.from(new Uint8Array(bytes), (byte) => byte.toString(16).padStart(2, '0')).join('');
/** SHA-256 as lower-case hexadecimal digits. */
export const digest = async (text: string) => hex(await crypto.subtle.digest('SHA-256', bytesOf(text)));

export async function hmac(secret: BufferSource, text: string, hash = 'SHA-256') {
  const key = await crypto.subtle.importKey('raw', secret, { name: 'HMAC', hash }, false, ['sign']);
  return crypto.subtle.sign('HMAC', key, bytesOf(text));
}

interface Account {
  secretId: string;
  secretKey: string;
}

/** The signature that the service requires. The key is derived for one day, and signs the body and the host. */
export async function sign({ secretId, secretKey }: Account, address: URL, body: string, timestamp: number) {
  const day = new Date(timestamp * 1000).toISOString().slice(0, 10);
  const scope = `${day}/asr/tc3_request`;
  const headers = `content-type:${contentType}\nhost:${address.host}\n`;
  const sent = ['POST', address.pathname, '', headers, 'content-type;host', await digest(body)].join('\n');
  const text = ['TC3-HMAC-SHA256', timestamp, scope, await digest(sent)].join('\n');

  let key: BufferSource = bytesOf(`TC3${secretKey}`);
  for (const part of scope.split('/')) key = await hmac(key, part);
  const signature = hex(await hmac(key, text));
  return `TC3-HMAC-SHA256 Credential=${secretId}/${scope}, SignedHeaders=content-type;host, Signature=${signature}`;
}

/**
 * Turns a short recording into text. Resolves to every response of the service, and rejects only without a
 * response.
 */
export async function txSentenceRecognition({
  payload,
  ...account
}: Account & { payload: SentenceRecognitionPayload }): Promise<SentenceRecognitionReply> {
  const timestamp = Math.floor(serverTime() / 1000) - 1;
  const body = JSON.stringify(payload);
  const reply = await request({
    url: $config.speech.endpoint,
    method: 'POST',
    headers: {
      'Content-Type': contentType,
      'X-TC-Version': '2019-06-14',
      'X-TC-Action': 'SentenceRecognition',
      'X-TC-Timestamp': String(timestamp),
      Authorization: await sign(account, new URL($config.speech.endpoint), body, timestamp),
    },
    data: body,
    timeout,
  });
  return reply.body as SentenceRecognitionReply;
}

export const toBase64 = (bytes: Uint8Array) =>
  btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));

/** Joins the pieces of a recording and encodes them as Base64, as the services expect. */
export const takeToBase64 = async (take: Uint8Array[]) =>
  toBase64(new Uint8Array(await new Blob(take as BlobPart[]).arrayBuffer()));

type Language = SentenceRecognitionPayload['EngSerViceType'];

/**
 * The text of a recording. Empty if nothing was said, and undefined if the service could not recognise it.
 * Rejects if there is no response.
 */
export async function recognise(take: Uint8Array[], language: Language): Promise<string | undefined> {
  const { secretId, secretKey } = $config.speech;
  const payload: SentenceRecognitionPayload = {
    EngSerViceType: language,
    SourceType: 1,
    VoiceFormat: 'mp3',
    Data: await takeToBase64(take),
    DataLen: take.reduce((length, piece) => length + piece.length, 0),
  };
  const ask = () => txSentenceRecognition({ secretId, secretKey, payload });
  const { Response: first } = await ask();
  // The server's time may have been unknown before this response, and the signature wrong for this reason.
  const isRefused = first?.Error?.Code.startsWith('AuthFailure');
  return isRefused ? (await ask()).Response?.Result : first?.Result;
}

/** The text of a short English recording, or empty text for any failure. */
export const takeToText = async (take: Uint8Array[]) =>
  (await recognise(take, '16k_en').catch(() => '')) ?? '';
