import type { RevivalScanParams } from '@contract/records/codes.ts';
import { readAddress, readJson, type Params } from '@/platform/pages/index.ts';

export interface Invitation {
  /** `free` also registers the pupil for the event and checks the pupil in. */
  kind: 'signIn' | 'free';
  inviteNo: string;
  pointCode: string;
  channelKey: string;
}

/** Logs a pupil in on this device and opens the pupil's final. */
export interface FinalLogin {
  kind: 'login';
  phone: string;
  final: { match_id: string; event_id: string };
  isSeries: boolean;
  ticket: string;
}

export type ScannedCode =
  | { kind: 'revival'; params: RevivalScanParams }
  | { kind: 'pen'; serial: string }
  | Invitation
  | { kind: 'referee'; isSeries: boolean; final: Params }
  | FinalLogin
  | { kind: 'organisation'; token: string }
  /** An invitation without its number. */
  | { kind: 'incomplete' }
  /** A code of the app that needs no action. */
  | { kind: 'idle' }
  | { kind: 'foreign' };

/** Each code of the app contains one of these marks. All other texts are foreign. */
const ourMarks = [
  'qrcode',
  'inviteNo',
  'ryjfsAnswer?',
  'refereeScan?',
  'refereeScanSeries?',
  'registration?arg=code',
  'login_phone',
  'scene',
];

type Reader = (text: string) => ScannedCode;

const idle: ScannedCode = { kind: 'idle' };
const after = (text: string, pattern: RegExp) => pattern.exec(text)?.[1] ?? '';

const readRevival: Reader = (text) => {
  const fields = text.split('#EN#')[1]!.split(',');
  if (fields.length < 4) return idle;
  const [userName, phone, level, reviveRound, ticket] = fields.map((field) => field.trim());
  return {
    kind: 'revival',
    params: { userName: userName!, phone: phone!, level: level!, reviveRound: reviveRound!, ticket },
  };
};

const readSignIn: Reader = (text) => {
  const inviteNo = after(text, /inviteNo=([^&]*)/);
  const pointCode = after(text, /pointCode=([^&\s]*)/);
  if (!inviteNo || !pointCode) return { kind: 'incomplete' };
  return { kind: 'signIn', inviteNo, pointCode, channelKey: '' };
};

/** Passes on only the parameters that the entry page of a final knows. A scanned link may contain others. */
const readReferee =
  (isSeries: boolean): Reader =>
  (text) => {
    const { query } = readAddress(`?${text.split('?')[1]}`);
    const { match_id, event_id, match_type, group_id, device_no, session_token } = query;
    const final = { match_id, event_id, match_type, group_id, device_no };
    return { kind: 'referee', isSeries, final: isSeries ? { ...final, session_token } : final };
  };

/** Reads codes that are JSON records. A broken record needs no action. */
const record =
  (read: (field: (key: string) => string) => ScannedCode): Reader =>
  (text) => {
    const fields = readJson<Record<string, unknown> | null>(text);
    return fields ? read((key) => String(fields[key] ?? '')) : idle;
  };

/** The first reader whose mark is in the text reads it. */
const readers: [mark: string, read: Reader][] = [
  ['qrcode?loginCodeStr=', (text) => ({ kind: 'pen', serial: after(text, /\?loginCodeStr=([^?&#\s]*)/) })],
  ['registration?arg=code', readSignIn],
  [
    '"inviteNo":"',
    record((field) => ({
      kind: 'free',
      inviteNo: field('inviteNo'),
      pointCode: field('pointCode'),
      channelKey: field('channelKey'),
    })),
  ],
  ['refereeScan?', readReferee(false)],
  ['refereeScanSeries?', readReferee(true)],
  [
    'login_phone',
    record((field) => ({
      kind: 'login',
      phone: field('login_phone'),
      final: { match_id: field('match_id'), event_id: field('event_id') },
      isSeries: field('series') !== '',
      ticket: field('ticket'),
    })),
  ],
  [
    'scene',
    record((field) =>
      field('scene') === 'match_org' ? { kind: 'organisation', token: field('token') } : idle,
    ),
  ],
];

/** Finds the action that a scanned text asks for. */
export function readCode(text: string, marks = ourMarks): ScannedCode {
  if (text.includes('#EN#')) return readRevival(text);
  if (!marks.some((mark) => text.includes(mark))) return { kind: 'foreign' };
  return readers.find(([mark]) => text.includes(mark))?.[1](text) ?? idle;
}
