import { randomInt } from 'node:crypto';
import { form, type Panel } from '../desk/panel.ts';
import { Refusal } from '../http/handlers.ts';

const lifetime = 5 * 60_000;

/** The last code sent to each phone number. The newest is at the end. */
const codes = new Map<string, { code: string; until: number }>();

const validCode = (phone: string) => {
  const sent = codes.get(phone);
  return sent && sent.until > Date.now() ? sent.code : undefined;
};

/**
 * There is no SMS service: the organiser reads the code on the server's console or at the desk, the server's
 * admin page. A valid code stays the same, so that another request for the number cannot make it useless.
 */
export function sendCode(phone: string) {
  const now = Date.now();
  for (const [old, { until }] of codes) {
    if (until > now) break; // all others are newer
    codes.delete(old);
  }
  const code = validCode(phone) ?? String(randomInt(10_000)).padStart(4, '0');
  codes.delete(phone);
  codes.set(phone, { code, until: now + lifetime });
  console.log(`SMS code for ${phone}: ${code}`);
}

/** Checks a code. Each code is valid for one login. */
export function useCode(phone: string, code: string) {
  const valid = validCode(phone);
  if (!valid) throw new Refusal('验证码已失效，请重新获取');
  if (code !== valid) throw new Refusal('验证码错误，请重新输入');
  codes.delete(phone);
}

/** The longest list on the desk. Many pupils in a hall log in at the same time. */
const mostLines = 100;

/**
 * The number that the desk looks for comes first, so that other requests for codes cannot push it off the list.
 */
let wanted = '';

export const codePanel: Panel = {
  name: 'sms',
  title: '登录验证码 SMS codes',
  lines() {
    const phones = [...codes.keys()].filter((phone) => phone !== wanted && validCode(phone));
    const latest = phones.slice(-mostLines).toReversed();
    return [
      ...(wanted ? [`→ ${wanted}: ${validCode(wanted) ?? '没有验证码 no code'}`] : []),
      ...latest.map((phone) => `${phone}: ${validCode(phone)}`),
    ];
  },
  find: ({ phone }) => (phone ? validCode(phone) : undefined),
  controls: {
    look: form('查找 Look for a number', { phone: { label: '手机号 Phone number' } }, ({ phone }) => {
      wanted = phone.trim();
    }),
  },
};
