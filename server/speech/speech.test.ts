import fastify from 'fastify';
import { afterAll, afterEach, beforeAll, describe, expect, test, vi } from 'vitest';
import { settings } from '../settings.ts';
import { record } from '../voice/recorder.ts';
import { findWord } from '../words/index.ts';
import { answerAbout } from '../words/questions.ts';
import { openRecogniser, recognise } from './recogniser.ts';
import { isSigned } from './signature.ts';
import { say } from './testing.ts';

test.each([
  ['can you use it in a sentence', /^can you use it in a sentence$/],
  ['definition please', /definition/],
  ['is it an animal', /^is it an animal$/],
  ['can you eat it', /^can you eat it$/],
  ['my grandmother baked a cake for my birthday', /grandmother .* birthday/],
])('"%s" is understood', { timeout: 30_000 }, async (phrase, heard) => {
  const mp3 = await record({ language: 'en', phrases: [phrase], pace: 1 });
  expect(await recognise(mp3)).toMatch(heard);
});

test.each([
  ['is it a person', 'slt', 1.15],
  ['is it a fish', 'slt', 1.2],
  ['is it a fish', 'kal16', 1.15],
  ['is it food', 'rms', 1],
])(
  '"%s" gets the right answer with different voices (%s, %d)',
  { timeout: 30_000 },
  async (question, voice, raised) => {
    const heard = await recognise(await say(question, voice, raised));
    for (const word of ['teacher', 'shark', 'bread'].map((spelling) => findWord(spelling)!)) {
      const right = answerAbout(word, question);
      expect([right, 'maybe'], `${word.spelling}: ${heard}`).toContain(answerAbout(word, heard));
      if (right === 'yes') expect(answerAbout(word, heard), heard).toBe('yes');
    }
  },
);

describe('a signed request', () => {
  const body = '{"Data":"","DataLen":0}';
  const headers = {
    host: 'speech.example',
    'content-type': 'application/json; charset=utf-8',
    'x-tc-timestamp': '1767225599',
    authorization:
      'TC3-HMAC-SHA256 Credential=id/2025-12-31/asr/tc3_request, SignedHeaders=content-type;host, ' +
      'Signature=44a52933ffd3483e8778bc4a6e24ce68fbcf11bc53ba19715e32c27811a14f0a',
  };
  const own = settings.speech;

  beforeAll(() => {
    settings.speech = { ...own, secretId: 'id', secretKey: 'key' };
    vi.useFakeTimers({ toFake: ['Date'], now: 1767225600_500 });
  });
  afterEach(() => vi.setSystemTime(1767225600_500));
  afterAll(() => {
    settings.speech = own;
    vi.useRealTimers();
  });

  test('is accepted as it was signed', () => expect(isSigned('/', headers, Buffer.from(body))).toBe(true));

  test.each([
    ['with one blank more', '/', headers, `${body} `],
    ['at another address', '/other', headers, body],
    ['sent to another host', '/', { ...headers, host: 'elsewhere.example' }, body],
    ['without a signature', '/', { ...headers, authorization: undefined }, body],
  ])('is refused %s', (_, path, given, sent) => expect(isSigned(path, given, Buffer.from(sent))).toBe(false));

  test('is refused an hour later', () => {
    vi.setSystemTime(1767229200_000);
    expect(isSigned('/', headers, Buffer.from(body))).toBe(false);
  });
});

test('a request that is not signed gets an answer without a result', async () => {
  const app = fastify();
  await openRecogniser(app);
  const { statusCode, json } = await app.inject({
    method: 'POST',
    url: '/servers/speech/',
    payload: { Data: '' },
  });
  expect(statusCode).toBe(200);
  expect(json().Response).toMatchObject({ Error: { Code: 'AuthFailure.SignatureFailure' } });
  const longer = { Data: 'a'.repeat(250_000) }; // more than the longest recording
  const refused = await app.inject({ method: 'POST', url: '/servers/speech/', payload: longer });
  expect(refused.statusCode).toBe(413);
  await app.close();
});
