import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';

const derive = promisify(scrypt) as (password: string, salt: Buffer, length: number) => Promise<Buffer>;

/** What is kept of a password: a salt and what the password makes of it. */
export interface PasswordHash {
  salt: Buffer;
  key: Buffer;
}

export async function hashPassword(password: string): Promise<PasswordHash> {
  const salt = randomBytes(16);
  return { salt, key: await derive(password, salt, 32) };
}

/** Stands in for accounts that do not exist or have no password, so that the time taken gives nothing away. */
const nobody = await hashPassword(randomBytes(16).toString('hex'));

export async function passwordFits(password: string, { salt, key } = nobody) {
  return timingSafeEqual(await derive(password, salt, key.length), key);
}
