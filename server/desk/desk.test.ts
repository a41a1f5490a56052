/*
 * Runs the desk in process through fastify's `inject`, so the tests need no open port. `desk`
 * builds a new app around a bell held in memory and returns the bell with two senders, so a test
 * can compare a reply with the state it left behind. Other tests build their own panels to check
 * separate choices and the origin that a panel receives. The counts of wrong passwords live in the
 * password module and not in the app, so they carry over from one test to the next. The last test
 * therefore guesses from sender addresses of its own.
 */
import fastify from 'fastify';
import { expect, test } from 'vitest';
import { Refusal } from '../http/handlers.ts';
import { address } from '../settings.ts';
import { ownChoice } from './choice.ts';
import { openDesk } from './desk.ts';
import { button, form, type Panel } from './panel.ts';

/**
 * With an empty password, access depends on `onLoopback` and on the headers of the request.
 */
const local = { onLoopback: true, password: '' };

/**
 * The panel's functions close over `bell`, so a test sees the effect of a request directly in the
 * returned object. A new bell for each call keeps the tests independent.
 */
function desk(access = local) {
  const bell = { on: false, tone: 'low', rings: 0 };
  const panel: Panel = {
    name: 'bell',
    title: 'Bell & <b>whistle</b>',
    lines: () => [`rings ${bell.rings}`, `tone ${bell.tone}`],
    // The desk asks `find` only when the address has a query. The undefined for other values of
    // `of` becomes a 404.
    find: ({ of }) => (of === 'tone' ? bell.tone : undefined),
    controls: {
      power: { label: 'Power', isOn: () => bell.on, turn: (on) => (bell.on = on) },
      ring: button('Ring', () => void bell.rings++),
      tune: form('Tune', { tone: { label: 'Tone', value: () => bell.tone } }, ({ tone }) => {
        // Throwing before the assignment keeps the old tone. An empty tone gets this far because
        // only a missing field is replaced by its current value.
        if (tone === '') throw new Refusal('A bell needs a tone.');
        bell.tone = tone;
      }),
    },
  };
  const app = fastify();
  openDesk(app, [panel], access);
  // The default host carries a port because the desk compares host and port with the `origin`
  // header. Headers of a test case come later in the spread and replace the default. An object as
  // payload is sent as JSON.
  const call = (
    method: 'GET' | 'POST',
    url: string,
    headers = {},
    payload?: object,
    remoteAddress?: string,
  ) => app.inject({ method, url, remoteAddress, headers: { host: '127.0.0.1:5173', ...headers }, payload });
  // Encodes the fields as a browser does for an HTML form, so these requests pass through the
  // desk's own body parser.
  const send = (url: string, fields: Record<string, string>) =>
    app.inject({
      method: 'POST',
      url,
      headers: { host: 'localhost', 'content-type': 'application/x-www-form-urlencoded' },
      payload: new URLSearchParams(fields).toString(),
    });
  return { bell, call, send };
}

test('switches, buttons and forms work from the page and from tests', async () => {
  const { bell, call, send } = desk();
  // The fragment brings the browser back to the panel whose control was pressed.
  expect((await send('/desk/bell/power', { on: 'true' })).headers.location).toBe('/desk#bell');
  expect(bell.on).toBe(true);
  // The value is text here too, since a switch turns on for the string "true" and off for anything
  // else.
  await call('POST', '/desk/bell/power', {}, { on: 'false' });
  await call('POST', '/desk/bell/ring');
  await send('/desk/bell/tune', { tone: '<high>' });
  await send('/desk/bell/tune', {}); // an empty form keeps the current tone
  expect(bell).toEqual({ on: false, tone: '<high>', rings: 1 });
  expect((await call('GET', '/desk/bell')).body).toBe('rings 1\ntone <high>');
  expect((await call('GET', '/desk/bell?of=tone')).body).toBe('<high>');
  expect((await call('GET', '/desk/bell?of=colour')).statusCode).toBe(404);

  // The field is present but empty, unlike the empty form above, so the handler receives '' and
  // refuses it.
  const refused = await send('/desk/bell/tune', { tone: '' });
  expect([refused.statusCode, refused.body]).toEqual([400, expect.stringContaining('A bell needs a tone.')]);
  const page = (await call('GET', '/desk')).body;
  // The title and the tone contain markup characters, which must reach the page as text both
  // between tags and inside an attribute.
  expect(page).toContain('Bell &amp; &lt;b&gt;whistle&lt;/b&gt;');
  expect(page).toContain('value="&lt;high&gt;"');
});

test('two people at the desk have separate choices', async () => {
  const rung: unknown[] = [];
  const panel: Panel = {
    name: 'bells',
    title: 'Bells',
    controls: {
      choose: form(
        'Choose',
        { bell: { label: 'Bell' } },
        ({ bell }) => void (ownChoice().match = Number(bell)),
      ),
      ring: button('Ring', () => void rung.push(ownChoice().match)),
    },
  };
  const app = fastify();
  openDesk(app, [panel], local);
  // Returns the `name=value` part of the new cookie without its attributes, ready to be sent back.
  // Only the presses of `choose` use the result.
  const press = async (control: string, payload: object, cookie = '') => {
    const headers = { host: 'localhost', cookie };
    const reply = await app.inject({ method: 'POST', url: `/desk/bells/${control}`, headers, payload });
    return String(reply.headers['set-cookie']).split(';')[0]!;
  };
  // Neither press sends a cookie, so the desk treats them as two browsers.
  const [one, other] = [await press('choose', { bell: '7' }), await press('choose', { bell: '8' })];
  // The first browser rings again after the second one. A choice shared by both would give 8 at
  // the end instead of 7.
  for (const cookie of [one, other, one]) await press('ring', {}, cookie);
  expect(rung).toEqual([7, 8, 7]);
});

test.each([
  [
    'the name that a proxy passes on',
    { host: 'school.example', 'x-forwarded-proto': 'https' },
    'https://school.example',
  ],
  ['the address for phones, when the desk is open on the server itself', { host: 'localhost:5173' }, address],
])('addresses in codes begin with %s, and links are paths', async (_, headers, origin) => {
  // `find` returns the origin it was given, which makes that value visible in a reply. The line
  // holds a path below `/pages/`, which the page turns into a link.
  const panel: Panel = {
    name: 'bell',
    title: 'Bells',
    lines: () => ['hall /pages/hall?id=1'],
    find: (_query, found) => found,
  };
  const app = fastify();
  openDesk(app, [panel], { onLoopback: false, password: 'se:cret' });
  // The password is needed because this desk does not count as local. `inject` sends a GET when no
  // method is given.
  const look = async (url: string) =>
    (await app.inject({ url, headers: { ...headers, ...password('se:cret') } })).body;
  expect(await look('/desk/bell?code=1')).toBe(origin);
  expect(await look('/desk')).toContain('<a href="/pages/hall?id=1"');
});

/**
 * The tests above use this constant inside callbacks, which run after the module has loaded. The
 * table below calls it during loading, so it must stay beneath this declaration. The user name
 * `me` plays no part in the check.
 */
const password = (text: string) => ({
  authorization: `Basic ${Buffer.from(`me:${text}`).toString('base64')}`,
});
/**
 * The colon in the password checks that the credentials are cut at the first colon only:
 * "me:se:cret" must give "se:cret", not "se".
 */
const guarded = { onLoopback: false, password: 'se:cret' };

// Each row holds the access settings, the extra headers and the expected status. The origin is
// checked before the password, so the last row gets 403 although its password is right.
test.each([
  ['its own page', local, { origin: 'http://127.0.0.1:5173' }, 303],
  ['another site', local, { origin: 'http://evil.example' }, 403],
  ['a page of another server on this machine', local, { origin: 'http://127.0.0.1:8080' }, 403],
  ['a sandboxed page', local, { origin: 'null' }, 403],
  [
    'a foreign name for our address',
    local,
    { host: 'evil.example:5173', origin: 'http://evil.example:5173' },
    403,
  ],
  ['a name that looks like an address', local, { host: '127.0.0.1.evil.example' }, 403],
  ['a user of another machine, through a proxy', local, { 'x-forwarded-for': '10.0.0.1' }, 403],
  ['any user, while the server accepts other machines', { onLoopback: false, password: '' }, {}, 403],
  ['a user without the password', guarded, {}, 401],
  ['a user with a wrong password', guarded, password('se'), 401],
  ['a user with the password', guarded, { host: 'school.example', ...password('se:cret') }, 303],
  [
    'another site that uses the password of the browser',
    guarded,
    { origin: 'http://evil.example', ...password('se:cret') },
    403,
  ],
])('a press by %s', async (_, access, headers, status) => {
  const { bell, call } = desk(access);
  expect((await call('POST', '/desk/bell/ring', headers)).statusCode).toBe(status);
  // The status alone would not show that the handler was skipped, so the number of rings is
  // compared too.
  expect(bell.rings).toBe(status === 303 ? 1 : 0);
});

test('after twenty wrong passwords only a browser that already knows the password gets in', async () => {
  const { call } = desk(guarded);
  // The sender's address matters because wrong passwords are counted by address until a browser
  // has a valid cookie.
  const look = (headers: object, address = '10.0.0.1') =>
    call('GET', '/desk/bell', headers, undefined, address);
  // Sends the requests one after another, since each answer depends on the tries used before it.
  const codesOf = async (headers: object[]) => {
    const codes = [];
    for (const one of headers) codes.push((await look(one)).statusCode);
    return codes;
  };
  const right = password('se:cret');
  const [cookie] = String((await look(right)).headers['set-cookie']).split(';');

  // An open page keeps sending the old password after the password has changed.
  expect(new Set(await codesOf(Array.from({ length: 30 }, () => password('earlier'))))).toEqual(
    new Set([401]),
  );
  // A request without a password is not a guess and uses up no try, so it gets 401 however often
  // it comes.
  expect(new Set(await codesOf(Array.from({ length: 30 }, () => ({}))))).toEqual(new Set([401]));
  // The password "earlier" has used one of the twenty tries, although it was sent thirty times.
  // Guesses 0 to 18 use the other nineteen and get 401, then guesses 19 and 20 get 429.
  const guesses = Array.from({ length: 21 }, (_, index) => password(`guess ${index}`));
  expect((await codesOf(guesses)).slice(-3)).toEqual([401, 429, 429]);

  // The right password does not help an address without tries, because the tries are checked
  // before the password is accepted.
  expect((await look(right)).statusCode).toBe(429);
  expect((await look(right, '10.0.0.2')).statusCode).toBe(200);
  // The cookie gives the browser its own count, so the spent address no longer matters. No new
  // cookie is set because this one is still valid.
  const known = await look({ ...right, cookie });
  expect([known.statusCode, known.headers['set-cookie']]).toEqual([200, undefined]);
  expect((await look({ cookie })).statusCode, 'the cookie alone').toBe(401);
  // The extra character breaks the signature, so the request is counted under its address again,
  // which has no tries left.
  expect((await look({ ...right, cookie: `${cookie}x` })).statusCode, 'a forged cookie').toBe(429);
  // A stolen cookie gives no more attempts than a new address.
  const stolen = Array.from({ length: 22 }, (_, index) => ({ ...password(`other ${index}`), cookie }));
  // These guesses count against the browser named in the cookie. The first twenty use up its tries
  // and the last two get 429.
  expect((await codesOf(stolen)).at(-1)).toBe(429);
});
