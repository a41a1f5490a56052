import { networkInterfaces } from 'node:os';

const env = process.env;
const host = env.HOST || '127.0.0.1';

export const onLoopback = /^(127\.|localhost$|::1$)/.test(host);

/** From where demo accounts can be used. A server that other machines can reach offers them only on request. */
function reachOfDemo(): 'everywhere' | 'this machine' | 'nowhere' {
  if (env.DEMO) return env.DEMO === '1' ? 'everywhere' : 'nowhere';
  return onLoopback && !env.DESK_PASSWORD ? 'this machine' : 'nowhere';
}

export const settings = {
  host,
  port: Number(env.PORT || 5173),
  /** How much faster than real time the seconds of games run; tests raise it. */
  gameSpeed: Number(env.GAME_SPEED || 1),
  /** Game pages show developers what they send, and what the server says. */
  developerNotices: false,
  /** Opens the desk to other machines; without it the desk answers only on a server bound to loopback. */
  deskPassword: env.DESK_PASSWORD || '',
  /** The password of the demo accounts is public, so this setting decides whom it lets in. */
  demo: reachOfDemo(),
  /** The folder of the built app. */
  dist: env.DIST || 'dist',
  /** Who may use the speech recogniser; the app has the same pair in its settings. */
  speech: {
    appId: env.SPEECH_APP_ID || '1000000001',
    secretId: env.SPEECH_SECRET_ID || 'local-trials',
    secretKey: env.SPEECH_SECRET_KEY || 'for-local-trials-only',
  },
  /** The same for whoever has spoken answers judged. */
  evaluation: {
    appKey: env.VITE_AIEVAL_APP_KEY || '1000000000000001',
    secretKey: env.VITE_AIEVAL_SECRET_KEY || 'for-local-trials-only',
    tokenId: env.VITE_AIEVAL_TOKEN || 'local-trials',
  },
  /**
   * What the app must bring along when a scanned code asks it to log somebody in, for a final or to change the
   * account. The app is built with the same variables; without them codes log nobody in.
   */
  scanLoginPassword: env.VITE_SCAN_LOGIN_PASSWORD || '',
  accountSwitchCode: env.VITE_ACCOUNT_SWITCH_CODE || '',
  /** Where made sounds are kept: anybody may empty it. */
  cache: env.CACHE || '.cache',
  /** All that pupils have earned, chosen and uploaded. */
  data: env.DATA || 'data',
};

/**
 * The names under which a host is reached, with `localhost` last. One that stands for all addresses of this machine has
 * several, and only some of them may lead to the network of the phones.
 */
export function namesOf(name: string) {
  if (name !== '0.0.0.0' && name !== '::') return [name.includes(':') ? `[${name}]` : name];
  const found = Object.values(networkInterfaces()).flatMap((list) => list ?? []);
  const outer = found.filter(({ family, internal }) => family === 'IPv4' && !internal);
  return [...outer.map(({ address: own }) => own), 'localhost'];
}

/** Where browsers find the app. */
export const addresses = namesOf(host).map((name) => `http://${name}:${settings.port}`);

/** The address to which the server links. */
export const address = addresses[0]!;
