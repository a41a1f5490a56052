/*
 * Pins down which action `readCode` derives from a scanned text, first with the default marks and
 * then with those of the login page. Each row of the table pairs a text with its whole result, so
 * cut-off and unknown texts are covered beside the regular ones. The result depends only on the
 * text and the marks, so the rows need no set-up.
 */
import { expect, test } from 'vitest';
import { readCode } from './readCode.ts';
import { profiles } from './profiles.ts';

const revival = { userName: '林小雨', phone: '13900000001', level: '小学组', reviveRound: '2' };
const free = { inviteNo: 'YQ302', pointCode: 'XY2302', channelKey: 'k' };
const idle = { kind: 'idle' };

test.each([
  ['13:00 #EN# 林小雨 ,13900000001 , 小学组,2 #EN# x', { kind: 'revival', params: revival }],
  ['#EN#林小雨,13900000001,小学组,2,t1', { kind: 'revival', params: { ...revival, ticket: 't1' } }],
  ['#EN#林小雨,13900000001,小学组', idle],
  ['https://a.example/qrcode?loginCodeStr=PEN-1&admin=1', { kind: 'pen', serial: 'PEN-1' }],
  [
    'https://a.example/registration?arg=code&pointCode=XY2302 &inviteNo=YQ302',
    { kind: 'signIn', inviteNo: 'YQ302', pointCode: 'XY2302', channelKey: '' },
  ],
  ['https://a.example/registration?arg=code&inviteNo=YQ302', { kind: 'incomplete' }],
  [JSON.stringify(free), { kind: 'free', ...free }],
  ['{"inviteNo":"YQ302', idle],
  [
    'https://a.example/refereeScan?match_id=4&event_id=3&match_type=ryjfs&group_id=1&device_no=A%201&role=referee?x=1',
    {
      kind: 'referee',
      isSeries: false,
      final: { match_id: '4', event_id: '3', match_type: 'ryjfs', group_id: '1', device_no: 'A 1' },
    },
  ],
  [
    'refereeScanSeries?match_id=4&event_id=3&match_type=wzzbs&session_token=s',
    {
      kind: 'referee',
      isSeries: true,
      final: { match_id: '4', event_id: '3', match_type: 'wzzbs', session_token: 's' },
    },
  ],
  [
    '{"login_phone":13900000001,"match_id":4,"event_id":3,"series":"","ticket":"t1"}',
    {
      kind: 'login',
      phone: '13900000001',
      final: { match_id: '4', event_id: '3' },
      isSeries: false,
      ticket: 't1',
    },
  ],
  ['{"scene":"match_org","token":"o1"}', { kind: 'organisation', token: 'o1' }],
  ['{"scene":"other"}', idle],
  ['https://a.example/ryjfsAnswer?a=1', idle],
  ['https://a.example/', { kind: 'foreign' }],
])('%s', (text, code) => {
  // `toEqual` skips undefined properties. A revival code with four fields yields `ticket:
  // undefined`, so a strict comparison would fail.
  expect(readCode(text)).toEqual(code);
});

test('the login page reads invitations, pens and revival codes only', () => {
  const kind = (text: string) => readCode(text, profiles.login.marks).kind;
  // No login mark occurs in this text. It is accepted because `readCode` looks for `#EN#` before
  // it compares the marks.
  expect(kind('#EN#a,b,c,1')).toBe('revival');
  expect(kind(JSON.stringify(free))).toBe('free');
  // `scene` is a default mark but not a login mark, so this text is turned away before a reader
  // sees it.
  expect(kind('{"scene":"match_org"}')).toBe('foreign');
  expect(kind('refereeScan?match_id=4')).toBe('foreign');
});
