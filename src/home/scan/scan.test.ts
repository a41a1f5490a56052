/*
 * Runs the scanner through a mounted page stack, from the tap on a button to the page that ends up
 * on top. `answer` scripts the server, `scan` sets the text that the mocked camera returns and
 * taps the button, and the tests then read `place()`, the toast and the recorded `calls`. Replies
 * have to be set before the scan that uses them. `app` and `calls` are shared and renewed before
 * each test. The timers are fake, so a delay passes only when a test advances them.
 */
import { mount, type VueWrapper } from '@vue/test-utils';
import { createPinia, setActivePinia } from 'pinia';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { OperationName } from '@contract/index.ts';
import type { UserInfo } from '@contract/records/user.ts';
import { $http } from '@/core/http.ts';
import { stored } from '@/core/stored.ts';
import { permissions } from '@/platform/bridges/permissions.ts';
import { scanner } from '@/platform/bridges/scanner/scanner.ts';
import { openModals } from '@/platform/overlays/modal.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import PageStack from '@/platform/pages/PageStack.vue';
import { goBack, registerPages, relaunch, topPage } from '@/platform/pages/index.ts';
import CodeScanner from './CodeScanner.vue';
import { enterRevival } from './codeLogin.ts';

/**
 * A minimal page that stands for the home or login page. It handles the `revival` event itself,
 * since the scanner passes revival codes on to its page.
 */
const host = (place: 'home' | 'login') => async () => ({
  default: {
    components: { CodeScanner },
    setup: () => ({ place, enterRevival }),
    template: `<button @click="$refs.scanner.checkAuth()">scan</button>
      <CodeScanner ref="scanner" :place="place" @revival="enterRevival" />`,
  },
});
const view = async () => ({ default: { render: () => null } });
const eventCard = 'pages/esports/integrala_game_exam_info';
const revivalPage = 'pages/resurrection/resurrection';
const finals = 'pages/esports/integrala_games/final/';
registerPages([
  { path: 'pages/tabbar/home/index', view: host('home'), tab: true },
  { path: 'pages/login/login', view: host('login') },
  ...[
    eventCard,
    revivalPage,
    `${finals}beforeEnter`,
    `${finals}beforeEnterSchool`,
    'pages/tabbar/home/autoLoginView',
    'pages/esports/integrala_game_level_school',
  ].map((path) => ({ path, view })),
]);

let app: VueWrapper;
let calls: string[] = [];

const http = $http as unknown as Record<string, () => Promise<unknown>>;

/** Each operation returns its responses in turn and repeats the last one. */
function answer(replies: Partial<Record<OperationName, [code: number, data?: unknown][]>>) {
  for (const [name, list] of Object.entries(replies)) {
    vi.spyOn(http, name).mockImplementation(async () => {
      calls.push(name);
      // `shift` uses up the caller's list until one reply is left. With `[[429], [200]]` the first
      // call gets 429 and all later ones get 200. A reply without data gets null.
      const [code, data = null] = list.length > 1 ? list.shift()! : list[0]!;
      return { code, msg: `${name} ${code}`, data };
    });
  }
}

/**
 * Advancing by 0 ms lets pending promises and due timers run without moving the clock, so it uses
 * up none of the retry delay.
 */
const settle = () => vi.advanceTimersByTimeAsync(0);
const button = (text: string) =>
  app
    .findAll('.page:not([style*="none"]) button')
    .find((one) => one.text().includes(text))!
    .trigger('click');
async function scan(text = '') {
  vi.mocked(scanner.scan).mockResolvedValue(text);
  await button('scan');
  await settle();
}
const place = () => [topPage.value?.path, { ...topPage.value?.query }];

beforeEach(async () => {
  vi.useFakeTimers();
  localStorage.clear();
  setActivePinia(createPinia());
  calls = [];
  toastMessage.value = undefined;
  stored.set('TOKEN_QM', 'a');
  stored.set('notFirstInScan', '1');
  // Spying on the same method again can return the existing spy with its old calls, so the count
  // is reset for the tests that count scans.
  vi.spyOn(scanner, 'scan').mockClear();
  vi.spyOn(permissions, 'state').mockResolvedValue('granted');
  vi.spyOn(permissions, 'ask').mockResolvedValue('denied');
  vi.spyOn(permissions, 'openSettings').mockResolvedValue();
  app = mount(PageStack, { attachTo: document.body });
  await relaunch('/pages/tabbar/home/index');
  await settle();
});
afterEach(() => {
  app.unmount();
  vi.useRealTimers();
});

const invitation = 'registration?arg=code&inviteNo=YQ302&pointCode=XY2302';
/**
 * Has to be compact JSON: the reader looks for `"inviteNo":"`, and a space after the colon would
 * break that mark.
 */
const freeInvitation = '{"inviteNo":"YQ302","pointCode":"XY2302","channelKey":"k"}';
const found = { event_info: { id: 302 } };

test('the app explains once why it needs the camera, and again after a refusal', async () => {
  stored.remove('notFirstInScan');
  await scan();
  expect(scanner.scan).not.toHaveBeenCalled();
  await button('同意');
  await settle();
  expect(scanner.scan).toHaveBeenCalledTimes(1);
  await scan();
  expect(scanner.scan).toHaveBeenCalledTimes(2);

  // The explanation is accepted by now, so a denied permission alone stops this scan: the count
  // stays at 2.
  vi.mocked(permissions.state).mockResolvedValue('denied');
  await scan();
  await button('我知道了');
  await settle();
  expect(permissions.openSettings).toHaveBeenCalledTimes(1);
  expect(scanner.scan).toHaveBeenCalledTimes(2);
});

test('on the login page the first tap only shows the explanation, and unsupported codes are rejected', async () => {
  await relaunch('/pages/login/login');
  await settle();
  stored.remove('notFirstInScan');
  await scan();
  await button('同意');
  await settle();
  expect(scanner.scan).not.toHaveBeenCalled();
  // This code opens a page from home, but the marks of the login profile do not include `scene`,
  // so here it counts as foreign.
  await scan('{"scene":"match_org"}');
  expect(toastMessage.value).toEqual({ text: '此码无效', icon: 'error' });
});

test.each([
  ['qrcode?loginCodeStr=PEN1', ['pages/tabbar/home/autoLoginView', { content: 'PEN1' }]],
  ['refereeScan?match_id=4&x=1', [`${finals}beforeEnter`, { match_id: '4' }]],
  [
    '{"scene":"match_org","token":"o"}',
    ['pages/esports/integrala_game_level_school', { scene: 'match_org', token: 'o' }],
  ],
])('%s opens its page', async (text, target) => {
  await scan(text);
  expect(place()).toEqual(target);
});

// The event lookup replies with id 302 and the point requests with 1. Expecting 302 in both rows
// shows that the invitation's event wins over the one of the point code.
test.each([
  ['a member', [200, { event_id: 1 }], ['checkUserGroup'], ['302']],
  ['a newcomer', [200, null], ['addPointUser'], ['302']],
] as const)('an invitation takes %s to the event', async (_, member, steps, [event_id]) => {
  answer({
    ajax_event_and_product_info: [[200, found]],
    checkPointUser: [[...member]],
    checkUserGroup: [[200]],
    addPointUser: [[200, { event_id: 1 }]],
  });
  await scan(invitation);
  expect(calls).toEqual(['ajax_event_and_product_info', 'checkPointUser', ...steps]);
  expect(place()).toEqual([eventCard, { event_id }]);
});

test('the event card stays closed when the server refuses', async () => {
  // The first lookup succeeds without data, which ends in the general message. The second finds
  // the event and gets as far as the group check, whose own message is shown.
  answer({
    ajax_event_and_product_info: [[200], [200, found]],
    checkPointUser: [[200, { event_id: 1 }]],
    checkUserGroup: [[400]],
  });
  await scan(invitation);
  expect(toastMessage.value?.text).toBe('识别失败，请重试');
  await scan(invitation);
  expect(toastMessage.value?.text).toBe('checkUserGroup 400');
  expect(topPage.value?.path).toBe('pages/tabbar/home/index');
});

test('after a "busy" response the user has to wait before starting a free invitation again', async () => {
  answer({
    ajax_event_and_product_info: [[200, found]],
    checkPointUser: [[200, { event_id: 1 }]],
    ajax_free_baoming_and_qiandao: [[429], [200, { event_id: 302 }]],
  });
  await scan(freeInvitation);
  // A copy, because `calls` keeps growing. The early tap must add nothing, and the later one must
  // repeat the whole sequence, not just the busy request.
  const once = [...calls];
  await button('稍后重试');
  expect(calls).toEqual(once);
  await vi.advanceTimersByTimeAsync(5000);
  await button('稍后重试');
  await settle();
  expect(calls).toEqual([...once, ...once]);
  expect(place()).toEqual([eventCard, { event_id: '302' }]);
});

test('a school final does not send the next ordinary final to the school page', async () => {
  answer({
    qrcodeLogin: [[200, { token: 'b' }]],
    getUserInfo: [[200, { id: 2, username: '小雨', info_completed: 1 } as UserInfo]],
  });
  const code = { login_phone: '13900000002', match_id: 4, event_id: 3 };
  const query = { match_id: '4', event_id: '3', match_type: 'wzzbs' };
  // The school final comes first, so a value remembered from it would show up in the second scan,
  // whose record has no `series`.
  await scan(JSON.stringify({ ...code, series: 1 }));
  expect(place()).toEqual([`${finals}beforeEnterSchool`, query]);
  await goBack();
  await settle();
  await scan(JSON.stringify(code));
  expect(place()).toEqual([`${finals}beforeEnter`, query]);
});

test("a revival code of another pupil continues after the new user's record has loaded", async () => {
  stored.set('USER_INFO', { id: 1 } as UserInfo);
  stored.set('isFirstIn', '1');
  answer({
    ajax_free_baoming_and_qiandao_at_step2: [[403], [200, { event_id: 303, point_id: 'XY2303' }]],
    qrcodeLogin: [[200, { token: 'b' }]],
    addPointUser: [[200, { event_id: 303 }]],
  });
  let arrive!: (reply: object) => void;
  // Replaced directly and not through `answer`, so that the reply can be held back. For the same
  // reason this request does not appear in `calls`.
  vi.spyOn($http, 'getUserInfo').mockReturnValue(new Promise((resolve) => (arrive = resolve as never)));

  await scan('#EN#陈子涵,13900000002,小学组,2,t1#EN#');
  expect(openModals[0]).toMatchObject({
    text: '与当前登录帐号不匹配，是否需要切换至13900000002',
    confirm: '是',
    cancel: '否',
  });
  openModals[0]!.answer(true);
  // A full second passes without a further request, which shows that the flow waits for the user's
  // record and not for a timer.
  await vi.advanceTimersByTimeAsync(1000);
  expect(stored.get('USER_INFO'), 'nothing of the previous user').toBeUndefined();
  expect(stored.get('isFirstIn'), 'consent belongs to the device').toBe('1');
  expect(calls).toEqual(['ajax_free_baoming_and_qiandao_at_step2', 'qrcodeLogin']);

  arrive({ code: 200, msg: '', data: { id: 2, username: '陈子涵', info_completed: 1 } });
  await settle();
  expect(calls.slice(2)).toEqual(['ajax_free_baoming_and_qiandao_at_step2', 'addPointUser']);
  expect(place()).toEqual([eventCard, { event_id: '303' }]);
  // The revival page lies beneath the event card, with the round from the fourth field of the
  // code.
  await goBack();
  expect(place()).toEqual([revivalPage, { event_id: '303', reviveRound: '2' }]);
});
