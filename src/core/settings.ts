import { roles, type Role } from '@contract/index.ts';
import { matchServerPath, matchServerPort } from '@contract/matches.ts';
import { roomServerPath, roomServerPort } from '@contract/rooms.ts';
import { isPhoneApp } from '@/platform/device.ts';

/**
 * The settings of a deployment, read from `VITE_…` variables when the app is built. Without them the app uses
 * the server that it was loaded from.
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
  /** The servers' base URLs in the order of their roles. Each ends with "/". */
  api: () => (Object.keys(roles) as Role[]).map((role) => bases[role]),
  /** The room server and the match server: host names without scheme or port. */
  webSocketIp: env.VITE_ROOM_SERVER ?? location.hostname,
  service_ip: env.VITE_MATCH_SERVER ?? location.hostname,
  /** The organiser's web pages. Routes are appended. */
  h5Link,
  darlWebUrl:
    env.VITE_DARL_WEB_URL ??
    `${h5Link}semiThirdRound?activityType=1&season=2025~2026&group=1&raceSchedule=2&phase=3`,
  /** Word sounds and shared pictures. */
  cdn: env.VITE_CDN ?? `${here}/cdn`,
  /** The URL of the organiser's picture strips of the mascot. Without them the app draws it. */
  mascotStrips: env.VITE_MASCOT_STRIPS as string | undefined,
  /** The registration number that the authorities have given the app. */
  filingNumber: env.VITE_FILING_NUMBER ?? '',
  /** The app's page in Apple's store. */
  appStore: env.VITE_APP_STORE ?? '',
  /** The id of the partner's mini-program for competition sign-ups. */
  signUpMiniProgram: env.VITE_SIGN_UP_MINI_PROGRAM ?? '',
  /**
   * The secrets with which scanned codes log a user in, for a final or to change the account. The server has
   * the same ones.
   */
  scanLoginPassword: env.VITE_SCAN_LOGIN_PASSWORD ?? '',
  accountSwitchCode: env.VITE_ACCOUNT_SWITCH_CODE ?? '',
  /** The service that turns short recordings into text, and our account there. */
  speech: {
    /** The URL for recognition while the user is speaking. The number of our account is appended. */
    live: env.VITE_SPEECH_LIVE ?? `${here.replace(/^http/, 'ws')}/servers/speech/asr/v2/`,
    appId: env.VITE_SPEECH_APP_ID ?? '1000000001',
    /** The ids of our word list and of our speech model at the service, if there are any. */
    hotWords: env.VITE_SPEECH_HOT_WORDS ?? '',
    customModel: env.VITE_SPEECH_CUSTOM_MODEL ?? '',
    endpoint: env.VITE_SPEECH_ENDPOINT ?? `${here}/servers/speech/`,
    secretId: env.VITE_SPEECH_SECRET_ID ?? 'local-trials',
    secretKey: env.VITE_SPEECH_SECRET_KEY ?? 'for-local-trials-only',
  },
  /** The service that judges spoken answers. Each recording has its own connection. */
  evaluation: {
    address: env.VITE_AIEVAL_SOCKET ?? `${here.replace(/^http/, 'ws')}/servers/aieval/ws`,
    token: env.VITE_AIEVAL_TOKEN ?? 'local-trials',
    user: 'pvphxz956',
  },
  aievalAppKey: env.VITE_AIEVAL_APP_KEY ?? '1000000000000001',
  aievalSecretKey: env.VITE_AIEVAL_SECRET_KEY ?? 'for-local-trials-only',
};

/**
 * Both servers have ports of their own, which browsers do not let https pages use. For these pages the same
 * service is on the port of the page. The phone app may use the own ports, although on Android its pages seem
 * to be loaded over https.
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

/** Word lists that pages pass to each other in memory, because they are too long for a page's parameters. */
export const $globalData = { wordListJson: '', planWordListData: '', trainWordListData: '' };

export { appVersion as $appVersion, appVersionCode as $appVersionCode } from '@contract/version.ts';
