/*
 * Serves the admin page and the addresses of its panels below `/desk`. A hook checks each request
 * before its route runs and ends it there if access is refused. A GET returns the page, its script
 * or the text of one panel. A POST runs one control and then redirects to the page, or returns the
 * page with the reason when the control throws a `Refusal`. The page and the presses run inside
 * `withOwnChoice`, so that panels can use the choice of the browser that asks.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { Refusal } from '../http/handlers.ts';
import { isLocalRequest, originOf } from '../http/hosts.ts';
import { address, onLoopback, settings } from '../settings.ts';
import { apart } from '../store/index.ts';
import { withOwnChoice } from './choice.ts';
import { refusalAtDesk, type DeskSettings } from './guard.ts';
import { deskPage, liveScript } from './page.ts';
import type { Control, Panel } from './panel.ts';
import { newBrowserCookie } from './password.ts';

type Input = Record<string, string | undefined>;

/**
 * A form handler gets exactly the fields that its form declares, and other input is dropped. With
 * a current tone of "low", a body without `tone` gives "low", while an empty `tone` stays empty
 * because `??` replaces only missing values.
 */
function press(control: Control, input: Input) {
  if ('isOn' in control) return control.turn(input.on === 'true');
  const fields = Object.entries(control.fields);
  return control.press(
    Object.fromEntries(fields.map(([name, { value }]) => [name, input[name] ?? value?.() ?? ''])),
  );
}

/**
 * The origin at which phones find the app. It is the host name in the request, unless that name works only on this
 * machine.
 */
const originFor = ({ headers }: FastifyRequest) => (isLocalRequest(headers) ? address : originOf(headers));

/**
 * The desk, the server's admin page at `/desk`, has one panel for each area. Each panel and each button also has its
 * own address, for tests.
 */
export function openDesk(
  app: FastifyInstance,
  panels: Panel[],
  access: DeskSettings = { onLoopback, password: settings.deskPassword },
) {
  // Registering a plugin keeps the hook, the body parser and the prefix inside the desk, so the
  // other routes of the app are not affected.
  void app.register(
    async (desk) => {
      // This hook runs before the body is parsed, so the body of a refused request is not read
      // into an object.
      desk.addHook('onRequest', async ({ headers, ip }, reply) => {
        // The headers are set before the access check so that refusals carry them too. The policy
        // allows scripts from this server but none inside the page, which is why `live.js` has its
        // own route.
        reply.headers({
          'cache-control': 'no-store',
          'x-content-type-options': 'nosniff',
          'content-security-policy':
            "default-src 'none'; style-src 'unsafe-inline'; script-src 'self'; connect-src 'self'; " +
            "form-action 'self'; frame-ancestors 'none'",
        });
        const refusal = refusalAtDesk(headers, access, ip);
        if (!refusal) {
          // Without a password there is nothing to remember, and the empty string skips the
          // cookie.
          const cookie = access.password && newBrowserCookie(headers, access.password);
          if (cookie) reply.header('set-cookie', cookie);
          return undefined;
        }
        // This header makes a browser ask for the password. The other refusals leave it out,
        // because entering a password at that moment would not help.
        if (refusal.code === 401) reply.header('www-authenticate', 'Basic realm="desk", charset="UTF-8"');
        return reply.code(refusal.code).send(refusal.reason);
      });

      // Fastify does not parse HTML forms by itself. If a field is repeated, its last value
      // counts.
      desk.addContentTypeParser(
        'application/x-www-form-urlencoded',
        { parseAs: 'string' },
        async (_request: unknown, body: string) => Object.fromEntries(new URLSearchParams(body)),
      );

      // Some panels write records when they are read. `apart` lets the page load even if the disk is full.
      desk.get('/', async (request, reply) => {
        const page = await withOwnChoice(request, reply, () =>
          apart(() => deskPage(panels, originFor(request))),
        );
        return reply.type('text/html').send(page);
      });
      desk.get('/live.js', (_, reply) => reply.type('text/javascript').send(liveScript));

      for (const panel of panels) {
        const { name, lines, find, controls, more, pages } = panel;
        // Registering these pages inside the desk gives them its hook, and so the same access
        // check.
        if (pages) void desk.register(async (own) => pages(own), { prefix: `/${name}/` });
        desk.get(`/${name}`, (request, reply) => {
          const query = request.query as Input;
          // Without a query the lines are returned. No lines at all is still a 200 with empty
          // text, while a panel without `lines` gives 404.
          const asked = find && Object.keys(query).length > 0;
          const text = asked ? find(query, originFor(request)) : lines?.().join('\n');
          return reply.code(text === undefined ? 404 : 200).send(text ?? 'Nothing found.');
        });
        // Both groups share one set of addresses, so a key must not occur in both: the control in
        // `more` would replace the other one here.
        for (const [key, control] of Object.entries({ ...controls, ...more })) {
          desk.post(`/${name}/${key}`, async (request, reply) => {
            const refusal = await withOwnChoice(request, reply, async () => {
              try {
                await press(control, (request.body ?? {}) as Input);
              } catch (problem) {
                // A refusal is an expected outcome and becomes a message on the page. Any other
                // error goes on to fastify's error handling.
                if (problem instanceof Refusal) return deskPage(panels, originFor(request), problem.message);
                throw problem;
              }
              return undefined;
            });
            // Status 303 makes the browser load the page with a GET, so reloading it does not
            // repeat the press.
            return refusal
              ? reply.code(400).type('text/html').send(refusal)
              : reply.redirect(`/desk#${name}`, 303);
          });
        }
      }
    },
    { prefix: '/desk' },
  );
}
