/*
 * Checks the signing of speech requests, the encoding of recordings, the single retry and the
 * correction of a wrong clock. `fetch` is replaced in each test, so the real request code runs up
 * to the network. Date and globals are restored after each test.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { $config } from './settings.ts';
import { takeToText, txSentenceRecognition } from './recognition.ts';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const payload = {
  EngSerViceType: '16k_en',
  SourceType: 1,
  VoiceFormat: 'mp3',
  Data: '',
  DataLen: 0,
} as const;

test('a call just after midnight is signed for the second before, on the day before', async () => {
  // The half second is rounded down and one second subtracted: 1767225600.5 becomes 1767225599,
  // which is still 2025-12-31 in UTC. The day in the credential has to come from this same
  // timestamp. Timers other than `Date` stay real.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.UTC(2026, 0, 1, 0, 0, 0, 500) });
  // The signature covers the host and path of this address, so the expected value below holds for
  // this endpoint only.
  $config.speech.endpoint = 'https://speech.example/';
  const fetch = vi.fn(async (_address: string, _request: RequestInit) => new Response('{"Response":{}}'));
  vi.stubGlobal('fetch', fetch);

  expect(await txSentenceRecognition({ secretId: 'id', secretKey: 'key', payload })).toEqual({
    Response: {},
  });
  const [address, { body, headers }] = fetch.mock.calls[0]!;
  expect(address).toBe('https://speech.example/');
  expect(body).toBe(JSON.stringify(payload));
  expect(headers).toMatchObject({
    'X-TC-Timestamp': '1767225599',
    Authorization:
      'TC3-HMAC-SHA256 Credential=id/2025-12-31/asr/tc3_request, SignedHeaders=content-type;host, ' +
      'Signature=ff1936721136fdb9f8962c218f1d5195519acc0ec19a459d44aaabd59bbbe9ee',
  });
});

test('a recording in pieces becomes text, or empty text if the request fails', async () => {
  const fetch = vi.fn(async (_address: string, _request: { body: string }) =>
    Response.json({ Response: { RequestId: '', Result: 'the definition please' } }),
  );
  vi.stubGlobal('fetch', fetch);
  expect(await takeToText([Uint8Array.of(1, 2), Uint8Array.of(3)])).toBe('the definition please');
  // The pieces are joined before encoding; separately they would give 'AQI=' and 'Aw=='. `DataLen`
  // counts the 3 raw bytes, not the 4 Base64 characters.
  expect(JSON.parse(fetch.mock.lastCall![1].body)).toMatchObject({ Data: 'AQID', DataLen: 3 });

  fetch.mockRejectedValue(new TypeError('Failed to fetch'));
  expect(await takeToText([])).toBe('');
});

test('a refused request is signed and sent once more', async () => {
  const refusal = {
    Response: { RequestId: '', Error: { Code: 'AuthFailure.SignatureFailure', Message: '' } },
  };
  // Builds a new response for each call, because a body can be read only once.
  const fetch = vi.fn(async () => Response.json(refusal));
  vi.stubGlobal('fetch', fetch);
  expect(await takeToText([])).toBe('');
  // The second refusal is final: it has no `Result`, which `takeToText` turns into empty text.
  expect(fetch).toHaveBeenCalledTimes(2);
  fetch.mockImplementationOnce(async () => Response.json(refusal));
  fetch.mockImplementationOnce(async () => Response.json({ Response: { RequestId: '', Result: 'yes' } }));
  expect(await takeToText([])).toBe('yes');
});

test("a device whose clock is wrong signs with the server's time", async () => {
  const now = Date.UTC(2026, 0, 1, 12);
  vi.useFakeTimers({ toFake: ['Date'], now });
  let ahead = 10 * 60_000;
  const fetch = vi.fn(async (_address: string, _request: { headers: Record<string, string> }) =>
    Response.json({}, { headers: { date: new Date(Date.now() + ahead).toUTCString() } }),
  );
  vi.stubGlobal('fetch', fetch);
  const signedAt = async () => {
    await txSentenceRecognition({ secretId: 'id', secretKey: 'key', payload });
    return Number(fetch.mock.lastCall![1].headers['X-TC-Timestamp']) * 1000;
  };
  await signedAt(); // its response has the server's time
  // The first response moved the clock ten minutes ahead, so this request is signed for 12:09:59,
  // one second before the server's 12:10:00.
  expect(await signedAt()).toBe(now + ahead - 1000);
  ahead = 0; // the clock is put right
  await signedAt();
  expect(await signedAt()).toBe(now - 1000);
});
