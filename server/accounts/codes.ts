import { randomInt } from 'node:crypto';
import { Refusal } from '../http/handlers.ts';

const lifetime = 5 * 60_000;

/** The last code sent to each phone number, the newest at the end. */
const codes = new Map<string, { code: string; until: number }>();

const validCode = (phone: string) => {
  const sent = codes.get(phone);
  return sent && sent.until > Date.now() ? sent.code : undefined;
};

/** There is no SMS service behind this server: whoever runs it reads the code on its console or desk. */
export function sendCode(phone: string) {
  const code = String(randomInt(10_000)).padStart(4, '0');
  codes.delete(phone);
  codes.set(phone, { code, until: Date.now() + lifetime });
  console.log(`SMS code for ${phone}: ${code}`);
}

/** A code opens the door once. */
export function useCode(phone: string, code: string) {
  const valid = validCode(phone);
  if (!valid) throw new Refusal('验证码已失效，请重新获取');
  if (code !== valid) throw new Refusal('验证码错误，请重新输入');
  codes.delete(phone);
}

export const codePanel = {
  name: 'sms',
  title: 'SMS codes',
  lines: () =>
    [...codes.keys()]
      .filter(validCode)
      .slice(-20)
      .toReversed()
      .map((phone) => `${phone}: ${validCode(phone)}`),
  find: ({ phone }: { phone?: string }) => phone && validCode(phone),
};
