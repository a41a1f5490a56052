import { read, text } from '../http/body.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { createAccount, findAccount, openSession } from './accounts.ts';
import { codePanel, sendCode, useCode } from './codes.ts';
import { checkDemoLogin } from './demo.ts';
import { passwordFits } from './passwords.ts';
import { faceTickets } from './tickets.ts';
import { apart } from '../store/index.ts';
import { tryToEnter } from './tries.ts';

function phoneNumber(text: unknown) {
  if (typeof text !== 'string' || !/^1[3-9]\d{9}$/.test(text)) throw new Refusal('请输入正确的手机号！');
  return text;
}

/** Every way into the app; the user records themselves are the account area's. */
export const loginArea: Area = {
  visitors: {
    sendSmsCode({ phone }) {
      sendCode(phoneNumber(phone));
      return null;
    },

    async appLogin(request, _, sender, isLocal) {
      const sent = read(request, { login_type: text, sms_code: text, password: text, ticket: text });
      const phone = phoneNumber(request.phone);
      const hasEntered = tryToEnter(phone, sent.login_type, sender);
      if (sent.login_type === 'code') {
        useCode(phone, sent.sms_code);
      } else if (sent.login_type === 'password') {
        if (!(await passwordFits(sent.password, findAccount(phone)?.password)))
          throw new Refusal('手机号或密码错误');
      } else if (sent.login_type === 'face') {
        faceTickets.use(phone, sent.ticket);
      } else throw new Refusal('暂不支持该登录方式');
      hasEntered();
      const account = findAccount(phone) ?? apart(() => createAccount(phone));
      await checkDemoLogin(account, sent.login_type, isLocal);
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
