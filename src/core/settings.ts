import { roles, type Role } from '@contract/index.ts';
import { matchServerPath, matchServerPort } from '@contract/matches.ts';
import { roomServerPath, roomServerPort } from '@contract/rooms.ts';
import { isPhoneApp } from '@/platform/device.ts';

/**
 * Everything that a deployment may set, read from `VITE_…` variables when the app is built. Without them the app
 * talks to the server that it was loaded from.
 */
const env = import.meta.env;
const here = location.origin;

const h5Link: string = env.VITE_H5_LINK ?? `${here}/h5/#/`;

const bases: Record<Role, string> = {
  appApi: env.VITE_APP_API ?? `${here}/servers/app/`,
  appletsApi: env.VITE_APPLETS_API ?? `${here}/servers/applets/`,
  aievalApi: env.VITE_AIEVAL_API ?? `${here}/servers/aieval/`,
  aievalDownloadApi: env.VITE_AIEVAL_DOWNLOAD_API ?? `${here}/servers/aieval-download/`,
  esportsApi: env.VITE_ESPORTS_API ?? `${here}/servers/esports/`,
};

export const $config = {
  /** The servers' base addresses in the order of their roles; each ends with "/". */
  api: () => (Object.keys(roles) as Role[]).map((role) => bases[role]),
  /** The room server and the match server: addresses without scheme or port. */
  webSocketIp: env.VITE_ROOM_SERVER ?? location.hostname,
  service_ip: env.VITE_MATCH_SERVER ?? location.hostname,
  /** The maker's web pages; routes are appended. */
  h5Link,
  darlWebUrl:
    env.VITE_DARL_WEB_URL ??
    `${h5Link}semiThirdRound?activityType=1&season=2025~2026&group=1&raceSchedule=2&phase=3`,
  /** Word sounds and shared pictures. */
  cdn: env.VITE_CDN ?? `${here}/cdn`,
  /** Where the organiser keeps picture strips of the mascot; without them the app draws it. */
  mascotStrips: env.VITE_MASCOT_STRIPS as string | undefined,
  /** Under which the authorities know the app. */
  filingNumber: env.VITE_FILING_NUMBER ?? '',
  /** The app's page in Apple's store. */
  appStore: env.VITE_APP_STORE ?? '',
  /** The id of the partner's mini-program for competition sign-ups. */
  signUpMiniProgram: env.VITE_SIGN_UP_MINI_PROGRAM ?? '',
  /** What scanned codes need to log somebody in, for a final or to change the account; the server has the same. */
  scanLoginPassword: env.VITE_SCAN_LOGIN_PASSWORD ?? '',
  accountSwitchCode: env.VITE_ACCOUNT_SWITCH_CODE ?? '',
  /** The service that turns short recordings into text, and our account there. */
  speech: {
    /** The same for somebody who is still speaking; the number of our account follows. */
    live: env.VITE_SPEECH_LIVE ?? `${here.replace(/^http/, 'ws')}/servers/speech/asr/v2/`,
    appId: env.VITE_SPEECH_APP_ID ?? '1000000001',
    /** The words and the manner of speaking that the service has learnt for us, if it has. */
    hotWords: env.VITE_SPEECH_HOT_WORDS ?? '',
    customModel: env.VITE_SPEECH_CUSTOM_MODEL ?? '',
    endpoint: env.VITE_SPEECH_ENDPOINT ?? `${here}/servers/speech/`,
    secretId: env.VITE_SPEECH_SECRET_ID ?? 'local-trials',
    secretKey: env.VITE_SPEECH_SECRET_KEY ?? 'for-local-trials-only',
  },
  /** The service that judges how somebody speaks, over a connection of its own for each take. */
  evaluation: {
    address: env.VITE_AIEVAL_SOCKET ?? `${here.replace(/^http/, 'ws')}/servers/aieval/ws`,
    token: env.VITE_AIEVAL_TOKEN ?? 'local-trials',
    user: 'pvphxz956',
  },
  aievalAppKey: env.VITE_AIEVAL_APP_KEY ?? '1000000000000001',
  aievalSecretKey: env.VITE_AIEVAL_SECRET_KEY ?? 'for-local-trials-only',
};

/**
 * Both have a port of their own. Browsers let no page that came over https go there: it finds the same on the port that
 * it came from. Packages may, though Android has them believe that they came over https.
 */
const socketServer = (host: string, port: number, path: string) =>
  location.protocol === 'https:' && !isPhoneApp() ? `wss://${location.host}${path}` : `ws://${host}:${port}`;

export const $sockets = {
  rooms: socketServer($config.webSocketIp, roomServerPort, roomServerPath),
  matches: socketServer($config.service_ip, matchServerPort, matchServerPath),
};

export const $statusCode = {
  activityType: 1,
  activityMorvType: 2,
  activityVoskType: 3,
  aievalAppKey: $config.aievalAppKey,
  aievalSecretKey: $config.aievalSecretKey,
};

/** Word lists that pages hand to one another in memory, being too long for an address. */
export const $globalData = { wordListJson: '', planWordListData: '', trainWordListData: '' };

export { appVersion as $appVersion, appVersionCode as $appVersionCode } from '@contract/version.ts';
