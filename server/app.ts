import { createServer, type RequestListener } from 'node:http';
import { join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';
import fastifyStatic from '@fastify/static';
import fastify from 'fastify';
import { roomServerPath } from '../contract/rooms.ts';
import { matchServerPath } from '../contract/matches.ts';
import { addressArea } from './accounts/addresses.ts';
import { accountArea } from './accounts/handlers.ts';
import { loginArea } from './accounts/login.ts';
import { teacherArea } from './accounts/teachers.ts';
import { assessmentArea } from './assessment/handlers.ts';
import { scenePictureRoutes } from './assessment/pictures.ts';
import { characterRoutes } from './characters/clips.ts';
import { codeArea } from './codes/handlers.ts';
import { matchServer } from './competition/channel.ts';
import { competitionAreas } from './competition/index.ts';
import { openDesk } from './desk/desk.ts';
import { faceArea } from './faces/handlers.ts';
import { rulePictureRoutes } from './games/rulePictures.ts';
import { finalsArea } from './finals/handlers.ts';
import { gameArea } from './games/handlers.ts';
import { historyArea } from './history/handlers.ts';
import { homeArea } from './home/handlers.ts';
import { originOf, withHost } from './http/hosts.ts';
import { answerOperations } from './http/operations.ts';
import { openLines } from './http/sockets.ts';
import { learningArea } from './learning/handlers.ts';
import { levelArea } from './levels/handlers.ts';
import { medalRoutes } from './levels/medals.ts';
import { libraryArea } from './library/handlers.ts';
import { placeArea } from './places/handlers.ts';
import { roomServer } from './rooms/server.ts';
import { roomArea } from './rooms/handlers.ts';
import { badgeRoutes } from './plans/badges.ts';
import { planArea } from './plans/handlers.ts';
import { settings } from './settings.ts';
import { payRoutes } from './shop/company.ts';
import { shopArea } from './shop/handlers.ts';
import { evaluate } from './speech/evaluation.ts';
import { recogniseLive } from './speech/live.ts';
import { openRecogniser } from './speech/recogniser.ts';
import { apart, saved } from './store/index.ts';
import { talkClipRoutes } from './talk/clips.ts';
import { talkArea } from './talk/handlers.ts';
import { trainingArea } from './training/handlers.ts';
import { recordingArea } from './uploads/recordings.ts';
import { openUploads } from './uploads/uploads.ts';
import { voiceRoutes } from './voice/routes.ts';
import { lettersPanel } from './web/letters.ts';
import { openWebPages } from './web/web.ts';
import { pictureRoutes } from './words/pictures.ts';

export const areas = [
  ...competitionAreas,
  finalsArea,
  loginArea,
  accountArea,
  addressArea,
  teacherArea,
  faceArea,
  homeArea,
  codeArea,
  gameArea,
  libraryArea,
  planArea,
  roomArea,
  placeArea,
  levelArea,
  historyArea,
  shopArea,
  recordingArea,
  trainingArea,
  learningArea,
  assessmentArea,
  talkArea,
];

/** Paths that the server handles. All others belong to the app. */
const serverPaths = /^\/(servers|cdn|desk|h5)(\/|\?|$)/;

const pack = promisify(gzip);

/** Maximum size of the headers, in bytes. GET requests can contain lists of words in their URL. */
const longestHead = 256 * 1024;

/**
 * The HTTP server with all operations and the app: the built one, or the source files if there is a development
 * server.
 */
export async function createApp(development?: RequestListener) {
  const app = fastify({
    trustProxy: 'loopback', // a proxy on this machine sends the client's address in a header
    serverFactory: (handler) =>
      createServer({ maxHeaderSize: longestHead }, (request, response) =>
        development && !serverPaths.test(request.url ?? '')
          ? development(request, response)
          : handler(request, response),
      ),
  });

  // The app's content type ends with a semicolon, which strict parsers refuse.
  app.addHook('onRequest', async ({ headers }) => {
    headers['content-type'] = headers['content-type']?.replace(/;\s*$/, '');
  });

  // A response is sent only after its data is on the disk, so that it survives a crash of the server.
  app.addHook('preHandler', (_request, _reply, done) => apart(done));
  app.addHook('onSend', async (_, reply, payload) => {
    const isKept = await saved().then(
      () => true,
      () => false, // the store has logged the reason
    );
    if (isKept) return payload;
    reply.code(500).removeHeader('content-length').type('application/json');
    return JSON.stringify({ code: 500, msg: '暂时无法保存，请稍后重试', data: null });
  });
  app.addHook('onSend', async ({ url, headers }, _, payload) =>
    typeof payload === 'string' && url.startsWith('/servers/')
      ? withHost(payload, originOf(headers))
      : payload,
  );
  // The response with a whole word library is long, and some schools have slow connections.
  app.addHook('onSend', async ({ headers }, reply, payload) => {
    const isLong = typeof payload === 'string' && payload.length > 20_000;
    if (!isLong || !headers['accept-encoding']?.includes('gzip')) return payload;
    reply.headers({ 'content-encoding': 'gzip', vary: 'accept-encoding' });
    return pack(payload);
  });

  answerOperations(app, areas);
  await openUploads(app);
  await app.register(payRoutes);
  await app.register(voiceRoutes);
  await app.register(characterRoutes);
  await app.register(pictureRoutes);
  await app.register(rulePictureRoutes);
  await app.register(badgeRoutes);
  await app.register(medalRoutes);
  await app.register(scenePictureRoutes);
  await app.register(talkClipRoutes);
  await openRecogniser(app);
  app.addHook(
    'preClose',
    openLines(app.server, {
      '/servers/aieval/ws': evaluate,
      [`/servers/speech/asr/v2/${settings.speech.appId}`]: recogniseLive,
      [roomServerPath]: roomServer.join,
      [matchServerPath]: matchServer.join,
    }),
  );
  await openWebPages(app);
  openDesk(app, [...areas.flatMap(({ panel }) => panel ?? []), lettersPanel]);

  /** Pictures of the organisers, whose paths are in the records. */
  await app.register(fastifyStatic, {
    root: new URL('cdn', import.meta.url),
    prefix: '/cdn/',
    decorateReply: false,
    maxAge: '1d',
  });

  if (!development) {
    const dist = resolve(settings.dist);
    await app.register(fastifyStatic, {
      root: dist,
      cacheControl: false,
      preCompressed: true,
      // Built files have a hash in their names and can be cached for ever. The page that names them must not be
      // cached.
      setHeaders: (reply, path) =>
        reply.setHeader(
          'cache-control',
          path.startsWith(join(dist, 'assets')) ? 'max-age=31536000, immutable' : 'no-cache',
        ),
    });
    app.setNotFoundHandler((request, reply) =>
      serverPaths.test(request.url) || request.method !== 'GET'
        ? reply.code(404).send({ code: 404, msg: '没有找到', data: null })
        : reply.sendFile('index.html'),
    );
  }
  return app;
}
