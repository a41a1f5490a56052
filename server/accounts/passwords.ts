import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import { limitTries } from './tries.ts';

const derive = promisify(scrypt) as (password: string, salt: Buffer, length: number) => Promise<Buffer>;

/** The stored form of a password. */
export interface PasswordHash {
  salt: Buffer;
  key: Buffer;
}

export async function hashPassword(password: string): Promise<PasswordHash> {
  const salt = randomBytes(16);
  return { salt, key: await derive(password, salt, 32) };
}

const newPasswords = limitTries(30, 10);

/**
 * Hashes a password that a user sets. Hashes are computed in the threads that also read files, so hundreds at once
 * would hold up the pages of all users.
 */
export function hashPasswordOf(userId: number, password: string) {
  newPasswords.take(String(userId));
  return hashPassword(password);
}

/**
 * Checked for accounts that do not exist or have no password, so that the response time does not tell whether
 * they exist.
 */
const nobody = await hashPassword(randomBytes(16).toString('hex'));

export async function passwordFits(password: string, { salt, key } = nobody) {
  return timingSafeEqual(await derive(password, salt, key.length), key);
}
