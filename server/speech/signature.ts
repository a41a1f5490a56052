import { createHash, createHmac, timingSafeEqual } from 'node:crypto';
import type { IncomingHttpHeaders } from 'node:http';
import { hostOf } from '../http/hosts.ts';
import { settings } from '../settings.ts';

const longestDelay = 300;

const digest = (data: string | Buffer) => createHash('sha256').update(data).digest('hex');
const hmac = (key: string | Buffer, text: string) => createHmac('sha256', key).update(text).digest();

/** Whether a request has a recent signature with the server's key for exactly this address and body. */
export function isSigned(path: string, headers: IncomingHttpHeaders, body: Buffer) {
  const { secretId, secretKey } = settings.speech;
  const timestamp = Number(headers['x-tc-timestamp']);
  if (!secretId || !secretKey || !(Math.abs(Date.now() / 1000 - timestamp) < longestDelay)) return false;

  const scope = `${new Date(timestamp * 1000).toISOString().slice(0, 10)}/asr/tc3_request`;
  const signedHeaders = 'content-type;host';
  const sent = [
    'POST',
    path,
    '',
    `content-type:${headers['content-type']}\nhost:${hostOf(headers)}\n`,
    signedHeaders,
    digest(body),
  ].join('\n');
  const key = scope.split('/').reduce<string | Buffer>(hmac, `TC3${secretKey}`);
  const signature = hmac(key, ['TC3-HMAC-SHA256', timestamp, scope, digest(sent)].join('\n')).toString('hex');
  const expected = Buffer.from(
    `TC3-HMAC-SHA256 Credential=${secretId}/${scope}, SignedHeaders=${signedHeaders}, Signature=${signature}`,
  );
  const given = Buffer.from(headers.authorization ?? '');
  return given.length === expected.length && timingSafeEqual(given, expected);
}
