/*
 * Tests the rules that $http applies to every call: tokens, encoding, messages, the loading mask
 * and expired logins. A stubbed fetch puts each request into a shared list, in the order of the
 * calls, and its promise stays pending until the test replies to it or loses it. A test therefore
 * makes its calls first, answers them by index, and then looks at the outcome, the toast, the mask
 * and the page on top.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { hideAllLoading, loadingTitle, loadingWhile } from '@/platform/overlays/loading.ts';
import { askModal } from '@/platform/overlays/modal.ts';
import { toastMessage } from '@/platform/overlays/toast.ts';
import { registerPages, relaunch, topPage } from '@/platform/pages/index.ts';
import { $http, isOutOfReach } from './http.ts';
import { stored } from './stored.ts';

const view = async () => ({ default: { render: () => null } });
registerPages([
  { path: 'pages/tabbar/home/index', view, tab: true },
  { path: 'pages/login/login', view },
]);
const home = 'pages/tabbar/home/index';
const login = 'pages/login/login';

interface Sent {
  url: string;
  method: string;
  headers: Record<string, string>;
  body?: string;
  reply: (body: unknown, status?: number) => void;
  lose: () => void;
}
/** Requests that the app has sent. Each test responds to them in place of the server. */
let sent: Sent[] = [];

beforeEach(async () => {
  localStorage.clear();
  sent = [];
  toastMessage.value = undefined;
  hideAllLoading();
  vi.stubGlobal(
    'fetch',
    (url: string, options: RequestInit) =>
      new Promise<Response>((resolve, reject) =>
        sent.push({
          ...(options as Sent),
          url: url.replace(location.origin, ''),
          // A string is sent as it is, so a test can answer with HTML where the app expects JSON.
          reply: (body, status = 200) =>
            resolve(new Response(typeof body === 'string' ? body : JSON.stringify(body), { status })),
          // fetch rejects with a TypeError when the network fails; an HTTP error status still
          // resolves.
          lose: () => reject(new TypeError('Failed to fetch')),
        }),
      ),
  );
  // An expired login is ignored while the login page is on top, so each test starts on another
  // page.
  await relaunch(`/${home}`);
});
afterEach(() => vi.unstubAllGlobals());

/** Waits until the app has handled a response. */
const settle = () => new Promise((resolve) => setTimeout(resolve));

/** The state of a call's promise for the page that made the call. */
async function endOf(call: Promise<unknown>) {
  // Both outcomes become plain values, so a call that fails does not reject the race below.
  const end = call.then(
    () => 'completes',
    () => 'fails',
  );
  // A call that never settles loses this race, so the test ends instead of hanging.
  return Promise.race([end, settle().then(() => 'stays open')]);
}

const trouble = '服务异常，请稍后重试';
const envelope = (code: number) => ({ code, msg: `message ${code}`, data: null });

// With code 401 the HTTP status decides the end: at 200 the caller gets the response, at 401 its
// promise stays open because its page closes. Both open the login page. Code 777 is not among the
// quiet codes, so its own message is shown, while HTML and HTTP errors give the general text.
test.each([
  [200, envelope(200), 'completes', undefined, home],
  [200, envelope(5001), 'completes', undefined, home],
  [200, envelope(239), 'completes', undefined, home],
  [200, envelope(402), 'completes', undefined, home],
  [200, envelope(429), 'completes', undefined, home],
  [200, envelope(500), 'completes', undefined, home],
  [200, envelope(777), 'completes', 'message 777', home],
  [200, envelope(401), 'completes', undefined, login],
  [401, envelope(401), 'stays open', undefined, login],
  [500, envelope(500), 'fails', trouble, home],
  [502, '<h1>Bad gateway</h1>', 'fails', trouble, home],
  [200, '<h1>Log in to the school network</h1>', 'fails', trouble, home],
])('status %i with %j %s', async (status, body, end, toasted, page) => {
  const call = $http.getConfigInfo();
  sent[0]!.reply(body, status);
  expect(await endOf(call)).toBe(end);
  expect(toastMessage.value?.text).toBe(toasted);
  expect(topPage.value?.path).toBe(page);
  expect(loadingTitle.value, 'the mask is removed').toBeUndefined();
});

test('an expired login removes the masks and questions of its page', async () => {
  const answer = askModal({ text: '是否继续?' });
  // This promise never settles after an HTTP 401, so the mask cannot depend on the end of the
  // call.
  void loadingWhile($http.getBanner());
  sent[0]!.reply(envelope(401), 401);
  expect(await answer).toBe(false);
  await settle();
  expect([topPage.value?.path, loadingTitle.value]).toEqual([login, undefined]);
});

test('a call also times out on phones, where requests cannot be aborted', async () => {
  vi.useFakeTimers();
  // The handler is attached before the clock moves, so the rejection is never unhandled. It turns
  // the failure into true if the request got no response.
  const end = $http.sendSmsCode({ phone: '13900000001' }).catch(isOutOfReach);
  // The stub ignores any abort signal and never replies, so only the app's own limit of 20 seconds
  // can end the call.
  await vi.advanceTimersByTimeAsync(20_000);
  vi.useRealTimers();
  expect([await end, toastMessage.value?.text]).toEqual([true, trouble]);
});

test('a call without a response shows a message and fails', async () => {
  const call = $http.getConfigInfo();
  sent[0]!.lose();
  const failure = await call.catch((reason: unknown) => reason);
  expect([isOutOfReach(failure), toastMessage.value?.text, loadingTitle.value]).toEqual([
    true,
    trouble,
    undefined,
  ]);
});

const qm = { Authorization: 'qm' };
const en = { Authorization: 'en', Terminal: 'WECHAT_APP' };

// The stored value is the end of the key in lower case, such as "qm" for TOKEN_QM. TOKEN_DV is
// stored in the first row, yet no server may receive it.
test.each([
  [['TOKEN_QM', 'TOKEN_EN', 'TOKEN_DV'], { app: qm, esports: qm, applets: en }],
  [['TOKEN_QM'], { app: qm, esports: qm, applets: {} }],
  [['TOKEN_EN'], { app: {}, esports: {}, applets: en }],
  [[], { app: {}, esports: {}, applets: {} }],
] as const)('with %j stored each server gets its own token', (keys, expected) => {
  for (const key of keys) stored.set(key, key.slice(-2).toLowerCase());
  void $http.getBanner();
  void $http.getMyEventEntry();
  void $http.zinPlanList();
  const json = { 'content-type': 'application/json' };
  for (const { url, headers } of sent) {
    // "/servers/applets/…" splits into an empty string, "servers" and "applets", so index 2 names
    // the server.
    const server = url.split('/')[2] as keyof typeof expected;
    // The content type differs by verb, so it is overwritten on both sides and only the other
    // headers count.
    expect({ ...headers, ...json }, server).toEqual({ ...expected[server], ...json });
  }
});

test('the data of a GET request is sent in the URL, and all other data in the body', () => {
  // Operations without types cannot be called yet, but they are sent like all others.
  const call = $http as unknown as Record<string, (data?: object) => Promise<unknown>>;
  // The undefined field must not appear in the URL, not even as text.
  void call.getClassroomList!({ page: 2, none: undefined });
  void call.deleteZinPlan!({ id: 7 });
  void $http.sendSmsCode({ phone: '13900000001' });
  expect(sent.map(({ method, url, body, headers }) => [method, url, body, headers['content-type']])).toEqual([
    [
      'GET',
      '/servers/applets/common/videoThesaurus/videos?code=Etymology_Course&page=2',
      undefined,
      'application/json',
    ],
    ['DELETE', '/servers/applets/zinPlan/delete', '{"id":7}', 'application/json'],
    ['POST', '/servers/app/common/get_phone_code', '{"phone":"13900000001"}', 'application/json;'],
  ]);
});

test('the loading mask stays until the last response, and only for calls that show it', async () => {
  void $http.getBanner();
  expect(loadingTitle.value).toBeUndefined();
  void $http.getConfigInfo();
  void $http.getGameList();
  expect(loadingTitle.value).toBe('加载中...');
  // Index 0 is the banner call, which shows no mask. Of the two calls that do, this ends the
  // first, and the mask must wait for the second.
  sent[1]!.reply(envelope(200));
  await settle();
  expect(loadingTitle.value).toBe('加载中...');
  sent[2]!.reply(envelope(200));
  await settle();
  expect(loadingTitle.value).toBeUndefined();
});

test('calls that fail together open the login page once', async () => {
  stored.set('TOKEN_QM', 'old');
  const calls = [$http.getUserInfo(), $http.getBanner(), $http.getGameList()];
  // Both replies have HTTP status 200, so the calls complete and can be awaited. The second finds
  // the login page already opening and does not open it again.
  sent[0]!.reply(envelope(401));
  sent[1]!.reply(envelope(401));
  await Promise.all(calls.slice(0, 2));
  await settle();
  const page = topPage.value!;
  expect(page.path).toBe(login);
  sent[2]!.reply(envelope(401)); // the user may be typing by now
  await settle();
  // Compares the page object and not its path, because a second relaunch would open another page
  // with the same path.
  expect(topPage.value).toBe(page);
});

test.each([200, 401])(
  'a late 401 of an earlier login, status %i, does not end the new one',
  async (status) => {
    stored.set('TOKEN_QM', 'old');
    const call = $http.getUserInfo();
    // The call keeps the token it was sent with. Its 401 then no longer matches the stored token,
    // so the page stays, and the caller gets the response even with HTTP status 401.
    stored.set('TOKEN_QM', 'new');
    sent[0]!.reply(envelope(401), status);
    expect(await call).toMatchObject({ code: 401 });
    await settle();
    expect([topPage.value?.path, stored.get('TOKEN_QM')]).toEqual([home, 'new']);
  },
);

test('the login page gets a response with code 401, or its buttons would wait for ever', async () => {
  await relaunch(`/${login}`);
  const page = topPage.value;
  const call = $http.appLogin({ phone: '13900000001', login_type: 'password', password: 'honey' });
  sent[0]!.reply(envelope(401), 401);
  // On any other page this reply would leave the promise open, as the table above shows.
  expect(await endOf(call)).toBe('completes');
  expect(topPage.value).toBe(page);
});
