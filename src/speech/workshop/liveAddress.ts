/*
 * Turns the settings and the caller's parameters into a sorted, encoded query, signs the address
 * and appends the signature last.
 */
import { bytesOf, hmac, toBase64 } from '@/core/recognition.ts';
import { $config } from '@/core/settings.ts';
import { serverTime } from '@/platform/request.ts';

export type LiveParams = Record<string, string | number>;

/** The address of the live recogniser, with a signature that is valid for an hour. */
export async function liveAddress(params: LiveParams) {
  const { live, appId, secretId, secretKey } = $config.speech;
  const timestamp = Math.floor(serverTime() / 1000) - 1;
  // The caller's parameters come last and so replace these defaults, such as the engine.
  const all: LiveParams = {
    secretid: secretId,
    timestamp,
    expired: timestamp + 3600,
    nonce: timestamp,
    engine_model_type: '16k_en',
    voice_id: String(timestamp),
    voice_format: 1,
    convert_num_mode: 0,
    ...params,
  };
  const query = Object.keys(all)
    .sort()
    .map((name) => `${encodeURIComponent(name)}=${encodeURIComponent(all[name]!)}`);
  const address = `${live}${appId}?${query.join('&')}`;
  // The signature covers the address without its scheme, exactly as encoded; any later change to
  // the query would invalidate it.
  const signature = await hmac(bytesOf(secretKey), address.replace(/^wss?:\/\//, ''), 'SHA-1');
  // Base64 can contain `+`, `/` and `=`, which must be encoded inside a query.
  return `${address}&signature=${encodeURIComponent(toBase64(new Uint8Array(signature)))}`;
}
