import { limitPerDay } from '../dailyLimits.ts';
import { read, text } from '../http/body.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { apart } from '../store/index.ts';
import { createAccount, findAccount, openSession } from './accounts.ts';
import { codePanel, sendCode, useCode } from './codes.ts';
import { checkDemoLogin } from './demo.ts';
import { passwordFits } from './passwords.ts';
import { faceTickets } from './tickets.ts';
import { limitTries, tryToEnter } from './tries.ts';

function phoneNumber(text: unknown) {
  if (typeof text !== 'string' || !/^1[3-9]\d{9}$/.test(text)) throw new Refusal('请输入正确的手机号！');
  return text;
}

/** Each login is stored for months. */
const takeLogin = limitPerDay(1000, '今天登录次数太多，请明天再试');

/** The SMS codes that one address may request. A whole school may share the address. */
const codeRequests = limitTries(5000, 10);

const ways = ['code', 'password', 'face'] as const;

/** All ways to log in. */
export const loginArea: Area = {
  visitors: {
    sendSmsCode({ phone: sent }, _, { sender }) {
      const phone = phoneNumber(sent);
      codeRequests.take(sender);
      sendCode(phone);
      return null;
    },

    async appLogin(request, _, { sender, isLocal }) {
      const sent = read(request, { login_type: text, sms_code: text, password: text, ticket: text });
      const phone = phoneNumber(request.phone);
      const way = ways.find((one) => one === sent.login_type);
      if (!way) throw new Refusal('暂不支持该登录方式');
      const hasEntered = tryToEnter(phone, way, sender);
      if (way === 'code') {
        useCode(phone, sent.sms_code);
      } else if (way === 'password') {
        const password = findAccount(phone)?.password;
        const fits = await passwordFits(sent.password, password);
        // The owner may have set a new password meanwhile, which ends the logins with the old one.
        if (!fits || findAccount(phone)?.password !== password) throw new Refusal('手机号或密码错误');
      } else {
        faceTickets.use(phone, sent.ticket);
      }
      hasEntered();
      const account = findAccount(phone) ?? apart(() => createAccount(phone));
      await checkDemoLogin(account, way, isLocal);
      takeLogin(account.info.id, 1);
      return openSession(account);
    },

    checkFaceLogin({ phone }) {
      const face = findAccount(phoneNumber(phone))?.info.avatar;
      if (!face || face === '无') throw new Refusal('该手机号未采集面容，请使用验证码登录');
      return null;
    },
  },
  panel: codePanel,
};
