import {
  nullish,
  number,
  object,
  pipe,
  safeParse,
  string,
  transform,
  union,
  type InferOutput,
} from 'valibot';
import { Refusal } from './handlers.ts';

/** Apps send some values as text or as a number. A missing value becomes empty text. */
export const text = pipe(nullish(union([string(), number()]), ''), transform(String));

/** The same value as a number. */
export const numeric = pipe(text, transform(Number), number());

type Shape = Parameters<typeof object>[0];

/**
 * Reads the members of a record from a POST request, and refuses the request if one of them is invalid. Other members
 * are ignored.
 *
 *     const { phone, ids } = read(sent, { phone: text, ids: array(numeric) });
 */
export function read<Wanted extends Shape>(sent: unknown, wanted: Wanted) {
  const { success, output } = safeParse(object(wanted), sent);
  if (!success) throw new Refusal('提交的信息有误，请检查后重试');
  return output as InferOutput<ReturnType<typeof object<Wanted>>>;
}
