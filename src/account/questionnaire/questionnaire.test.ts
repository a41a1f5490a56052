/*
 * Runs the questionnaire inside a test page with $http mocked, from the first question to the
 * request that saves the answers. The three lists of options share one entry, so a single expected
 * option fits questions three to five.
 */
import { flushPromises } from '@vue/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import { $http } from '@/core/http.ts';
import { inPage } from '@/platform/pages/testing.ts';
import { useQuestionnaire } from './useQuestionnaire.ts';

afterEach(() => vi.restoreAllMocks());

const reply = <Data>(data: Data) => ({ code: 200, msg: '', data });

test('each question needs an answer before the next one, and all answers are sent at the end', async () => {
  const list = [{ id: 7, title: '小学' }];
  const types = { education_list: list, school_type_list: list, certificate_list: list };
  vi.spyOn($http, 'getbaseTypeInfo').mockResolvedValue(reply(types));
  const save = vi.spyOn($http, 'saveUserInfo').mockResolvedValue(reply(null));
  const { step, value, options, next } = await inPage(useQuestionnaire);
  await flushPromises();

  // The age has no preset answer, so this call must leave the first question in place.
  await next();
  expect(step.value.name).toBe('age');
  // The ages are 14 entries counted from 6, so the last is 6 + 13 = 19.
  expect([options.value[0]?.value, options.value.at(-1)?.value]).toEqual([6, 19]);
  value.value = 12;
  await next();
  // The sex starts at 1, so this question could be passed without a choice.
  expect([step.value.name, value.value]).toEqual(['sex', 1]);
  value.value = 2;
  for (let question = 3; question <= 5; question++) {
    await next();
    await next(); // without an answer this has no effect
    expect(options.value).toEqual([{ text: '小学', value: 7 }]);
    value.value = 7;
  }
  // The fifth answer is set by now, but the request waits for one more call of next.
  expect(save).not.toHaveBeenCalled();
  await next();
  expect(save.mock.calls).toEqual([
    [{ age: 12, sex: 2, education_id: 7, school_type_id: 7, certificate_id: 7 }],
  ]);
});
