/*
 * Compares one complete signed address with a known result, which fixes the order, the encoding
 * and the signature together.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { $config } from '@/core/settings.ts';
import { liveAddress } from './liveAddress.ts';

afterEach(() => void vi.useRealTimers());

test('an address lists its parameters in alphabetical order, and its timestamp is one second old', async () => {
  // Only `Date` is faked, so the asynchronous signing runs normally. The half second is rounded
  // down before one is subtracted: 1767225600.5 becomes 1767225599.
  vi.useFakeTimers({ toFake: ['Date'], now: 1767225600_500 });
  Object.assign($config.speech, { live: 'wss://speech.example/asr/v2/', secretId: 'id', secretKey: 'key' });
  const params = { hotword_list: 'apple|10,part|10', hotword_id: 'a b', customization_id: '' };
  expect(await liveAddress({ ...params, engine_model_type: '16k_zh' })).toBe(
    'wss://speech.example/asr/v2/1000000001?' +
      'convert_num_mode=0&customization_id=&engine_model_type=16k_zh&expired=1767229199' +
      '&hotword_id=a%20b&hotword_list=apple%7C10%2Cpart%7C10&nonce=1767225599' +
      '&secretid=id&timestamp=1767225599&voice_format=1&voice_id=1767225599' +
      '&signature=5VrK1FC6stnoZmKiR2hYXpZw%2B9o%3D',
  );
});
