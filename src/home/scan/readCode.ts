import type { RevivalScanParams } from '@contract/records/codes.ts';
import { readAddress, readJson, type Params } from '@/platform/pages/index.ts';

export interface Invitation {
  /** A free one also signs the pupil up and checks him in. */
  kind: 'signIn' | 'free';
  inviteNo: string;
  pointCode: string;
  channelKey: string;
}

/** Lets a pupil log in on this device and takes him straight to his final. */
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
  /** An invitation that lacks a number. */
  | { kind: 'incomplete' }
  /** One of ours, but there is nothing to do for it. */
  | { kind: 'idle' }
  | { kind: 'foreign' };

/** What our codes contain; any other text belongs to somebody else. */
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

/** Hands on what the entry page of a final knows, and nothing else that a link may carry. */
const readReferee =
  (isSeries: boolean): Reader =>
  (text) => {
    const { query } = readAddress(`?${text.split('?')[1]}`);
    const { match_id, event_id, match_type, group_id, device_no, session_token } = query;
    const final = { match_id, event_id, match_type, group_id, device_no };
    return { kind: 'referee', isSeries, final: isSeries ? { ...final, session_token } : final };
  };

/** For codes that are JSON records; broken ones are let pass. */
const record =
  (read: (field: (key: string) => string) => ScannedCode): Reader =>
  (text) => {
    const fields = readJson<Record<string, unknown> | null>(text);
    return fields ? read((key) => String(fields[key] ?? '')) : idle;
  };

/** The first that fits wins. */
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

/** Tells what a scanned text asks for. */
export function readCode(text: string, marks = ourMarks): ScannedCode {
  if (text.includes('#EN#')) return readRevival(text);
  if (!marks.some((mark) => text.includes(mark))) return { kind: 'foreign' };
  return readers.find(([mark]) => text.includes(mark))?.[1](text) ?? idle;
}
