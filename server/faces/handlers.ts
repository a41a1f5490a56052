import { isFaceLoginOffered } from '../accounts/handlers.ts';
import { findAccount, keepAccount } from '../accounts/accounts.ts';
import { faceTickets } from '../accounts/tickets.ts';
import { limitTries } from '../accounts/tries.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { KeptMap } from '../store/index.ts';
import { keepFile } from '../uploads/files.ts';
import { areAlike, patternOf, type Pattern } from './likeness.ts';

/** By user. */
const faces = new KeptMap<number, Pattern>('faces');
const tries = limitTries(5, 10);

function readPhoto(base64: unknown) {
  const bytes = Buffer.from(String(base64).replace(/^data:image\/jpe?g;base64,/, ''), 'base64');
  try {
    return { bytes, pattern: patternOf(bytes) };
  } catch {
    throw new Refusal('照片无法识别，请重新拍摄');
  }
}

export const faceArea: Area = {
  visitors: {
    faceLogin({ phone, base64 }) {
      const account = findAccount(phone);
      const known = account && faces.get(account.info.id);
      tries.take(phone);
      if (!isFaceLoginOffered() || !known || !areAlike(known, readPhoto(base64).pattern))
        throw new Refusal('面容不匹配');
      tries.forget(phone);
      return { ticket: faceTickets.give(phone) };
    },
  },
  users: {
    async saveAvatarInfo({ user_id, base64 }, user) {
      if (user_id !== user.info.id) throw new Refusal('只能采集本人的面容');
      const { bytes, pattern } = readPhoto(base64);
      user.info.avatar = await keepFile('faces/', bytes, 'jpg');
      keepAccount(user);
      faces.set(user.info.id, pattern);
      return null;
    },
  },
};
