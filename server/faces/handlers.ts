import { isFaceLoginOffered } from '../accounts/handlers.ts';
import { accountById, findAccount, keepAccount } from '../accounts/accounts.ts';
import { isPupilOf } from '../accounts/teachers.ts';
import { faceTickets } from '../accounts/tickets.ts';
import { tryToEnter } from '../accounts/tries.ts';
import { read, text } from '../http/body.ts';
import { Refusal, type Area } from '../http/handlers.ts';
import { KeptMap } from '../store/index.ts';
import { createThreads } from '../thread.ts';
import { keepFile } from '../uploads/files.ts';
import { takeRoom } from '../uploads/measure.ts';
import { areAlike, type Pattern } from './likeness.ts';

/** Reads a photo in a thread, because a large one takes long. Fails when the bytes are not a JPEG. */
const patternOf = createThreads<Uint8Array, Pattern>(new URL('./reader.ts', import.meta.url), 2);

/** The stored faces by user id. */
const faces = new KeptMap<number, Pattern>('faces');

/** The photos of one owner wait for each other, so that they do not hold up the photos of all others. */
async function readPhoto(base64: unknown, owner: string) {
  const bytes = Buffer.from(String(base64).replace(/^data:image\/jpe?g;base64,/, ''), 'base64');
  try {
    return { bytes, pattern: await patternOf(bytes, { isUrgent: true, owner }) };
  } catch {
    throw new Refusal('照片无法识别，请重新拍摄');
  }
}

export const faceArea: Area = {
  visitors: {
    async faceLogin(sent, _, { sender }) {
      const { phone, base64 } = read(sent, { phone: text, base64: text });
      const account = findAccount(phone);
      const known = account && faces.get(account.info.id);
      const wasRecognised = tryToEnter(phone, 'look', sender);
      if (!isFaceLoginOffered() || !known || !areAlike(known, (await readPhoto(base64, phone)).pattern))
        throw new Refusal('面容不匹配');
      wasRecognised();
      return { ticket: faceTickets.give(phone) };
    },
  },
  users: {
    async saveAvatarInfo({ user_id, base64 }, user) {
      const owner = accountById(Number(user_id));
      if (!owner || (owner !== user && !isPupilOf(user.info, owner.info)))
        throw new Refusal('只能采集本人或本校学生的面容');
      const { bytes, pattern } = await readPhoto(base64, user.info.phone);
      takeRoom(owner.info.id, bytes.length); // the limit is per pupil, not per teacher
      owner.info.avatar = await keepFile('faces/', bytes, 'jpg');
      keepAccount(owner);
      faces.set(owner.info.id, pattern);
      return null;
    },
  },
};
