import { createServer, type RequestListener } from 'node:http';
import fastifyStatic from '@fastify/static';
import fastify from 'fastify';
import { accountArea } from './accounts/handlers.ts';
import { loginArea } from './accounts/login.ts';
import { openDesk } from './desk/desk.ts';
import { answerOperations } from './http/operations.ts';

const areas = [loginArea, accountArea];

/** The paths that the servers answer themselves; everything else is the app. */
const serverPaths = /^\/(servers|cdn|desk|h5)(\/|\?|$)/;

/**
 * All servers that the app talks to, and the app itself: either the built one, or, given a development server,
 * the sources as they are.
 */
export async function createApp(development?: RequestListener) {
  const app = fastify({
    serverFactory: (handler) =>
      createServer((request, response) =>
        development && !serverPaths.test(request.url ?? '')
          ? development(request, response)
          : handler(request, response),
      ),
  });

  // The app ends its content type with a semicolon, which strict parsers refuse.
  app.addHook('onRequest', async ({ headers }) => {
    headers['content-type'] = headers['content-type']?.replace(/;\s*$/, '');
  });

  answerOperations(app, areas);
  openDesk(
    app,
    areas.flatMap(({ panel }) => panel ?? []),
  );

  if (!development) {
    await app.register(fastifyStatic, { root: new URL('../dist', import.meta.url).pathname, maxAge: '1h' });
    app.setNotFoundHandler((request, reply) =>
      serverPaths.test(request.url) || request.method !== 'GET'
        ? reply.code(404).send({ code: 404, msg: '没有找到', data: null })
        : reply.header('cache-control', 'no-cache').sendFile('index.html'),
    );
  }
  return app;
}
