import { networkInterfaces } from 'node:os';

const env = process.env;
const host = env.HOST || '127.0.0.1';

export const onLoopback = /^(127\.|localhost$|::1$)/.test(host);

/** Where the demo accounts can be used. A server that other machines can reach has them only if DEMO is 1. */
function reachOfDemo(): 'everywhere' | 'this machine' | 'nowhere' {
  if (env.DEMO) return env.DEMO === '1' ? 'everywhere' : 'nowhere';
  return onLoopback && !env.DESK_PASSWORD ? 'this machine' : 'nowhere';
}

export const settings = {
  host,
  port: Number(env.PORT || 5173),
  /** How many times faster than real time games run. Tests use higher values. */
  gameSpeed: Number(env.GAME_SPEED || 1),
  /** Game pages show developers the messages that they send and receive. */
  developerNotices: false,
  /**
   * Opens the desk to other machines. Without a password, the desk only works on a server bound to loopback.
   */
  deskPassword: env.DESK_PASSWORD || '',
  /** Where the demo accounts can be used. Their password is public. */
  demo: reachOfDemo(),
  /** The folder of the built app. */
  dist: env.DIST || 'dist',
  /** The credentials for the speech recogniser. The app's settings have the same ones. */
  speech: {
    appId: env.SPEECH_APP_ID || '1000000001',
    secretId: env.SPEECH_SECRET_ID || 'local-trials',
    secretKey: env.SPEECH_SECRET_KEY || 'for-local-trials-only',
  },
  /** The credentials for the service that judges spoken answers. */
  evaluation: {
    appKey: env.VITE_AIEVAL_APP_KEY || '1000000000000001',
    secretKey: env.VITE_AIEVAL_SECRET_KEY || 'for-local-trials-only',
    tokenId: env.VITE_AIEVAL_TOKEN || 'local-trials',
  },
  /**
   * The secrets with which a scanned code logs a user in, for a final or to change the account. The app is
   * built with the same variables. Without them, such codes are refused.
   */
  scanLoginPassword: env.VITE_SCAN_LOGIN_PASSWORD || '',
  accountSwitchCode: env.VITE_ACCOUNT_SWITCH_CODE || '',
  /** The folder of generated sounds. It can be deleted at any time. */
  cache: env.CACHE || '.cache',
  /** The folder of all records and uploads. */
  data: env.DATA || 'data',
};

/**
 * The names of a host in URLs, with `localhost` last. A host that stands for all addresses of this machine has
 * several names, and phones can reach only some of them.
 */
export function namesOf(name: string) {
  if (name !== '0.0.0.0' && name !== '::') return [name.includes(':') ? `[${name}]` : name];
  const found = Object.values(networkInterfaces()).flatMap((list) => list ?? []);
  const outer = found.filter(({ family, internal }) => family === 'IPv4' && !internal);
  return [...outer.map(({ address: own }) => own), 'localhost'];
}

/** The URLs of the app. */
export const addresses = namesOf(host).map((name) => `http://${name}:${settings.port}`);

/** The URL for links to this server. */
export const address = addresses[0]!;
