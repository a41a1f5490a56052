import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';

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

/**
 * Checked for accounts that do not exist or have no password, so that the response time does not tell whether
 * they exist.
 */
const nobody = await hashPassword(randomBytes(16).toString('hex'));

export async function passwordFits(password: string, { salt, key } = nobody) {
  return timingSafeEqual(await derive(password, salt, key.length), key);
}
