import { describe, expect, test } from 'vitest';
import type { BannerItem } from '@contract/records/home.ts';
import { bannerTarget } from './banner.ts';
import { readInvitation } from './invitation.ts';

test.each([
  ['/pages/games/index', { kind: 'games' }],
  ['https://example.org/pages/show?a=1', { kind: 'web', url: 'https://example.org/pages/show?a=1' }],
  [
    '/pages/esports/integrala_index?type=zdj',
    { kind: 'page', address: '/pages/esports/integrala_index?type=zdj' },
  ],
  ['javascript:location="http://example.org/pages/"', undefined],
  ['//example.org/pages/games/index', undefined],
  ['', undefined],
])('a banner with the address %j leads to %j', (url, target) => {
  expect(bannerTarget({ url } as BannerItem)).toEqual(target);
});

describe('an invitation on the clipboard', () => {
  const invitation = {
    gameMode: '拼词竞技|联机模式',
    h5: 1,
    path: 'pages/games/pcjj/game_pcjj_find_room',
    gameInfo: { id: 1, name: '拼词竞技' },
    roomNum: 88,
  };

  test('leads into its room', () => {
    expect(readInvitation(JSON.stringify({ ...invitation, h5: '1' }))).toEqual({
      address: '/pages/games/pcjj/game_pcjj_find_room',
      params: { game_mode: '拼词竞技|联机模式', game_info: invitation.gameInfo, h5: 1, roomNum: 88 },
    });
  });

  test.each([
    ['other text', 'see you at 8'],
    ['text that only mentions it', 'gameMode is great'],
    ['another page', JSON.stringify({ ...invitation, path: 'pages/login/login' })],
    [
      'the room list of another game',
      JSON.stringify({ ...invitation, path: 'pages/games/pcjj/game_jspc_find_room' }),
    ],
    ['no sign of the web page', JSON.stringify({ ...invitation, h5: 0 })],
  ])('is not taken from %s', (_, text) => {
    expect(readInvitation(text)).toBeUndefined();
  });
});
