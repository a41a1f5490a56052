/*
 * Serves the operations of the contract through one wildcard route. At start, `routesOf` builds a
 * table from verb and path to a handler, and later each request looks up its key there. `answer`
 * then finds the account, checks the login, runs the guard and the handler, and wraps the outcome
 * in an envelope. The result is mostly told by the envelope's `code`; the HTTP status is changed
 * just for unexpected errors.
 */
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { operations, type OperationName, type Role } from '../../contract/index.ts';
import { accountOf, type Account } from '../accounts/accounts.ts';
import { Refusal, WithExtra, type Area, type Origin } from './handlers.ts';
import { isLocalRequest } from './hosts.ts';
import { textOf } from './query.ts';

/** The paths of the server roles. The app's settings add the paths of operations to them. */
const prefixes: Partial<Record<Role, string>> = {
  appApi: '/servers/app/',
  appletsApi: '/servers/applets/',
  esportsApi: '/servers/esports/',
};

type AnyHandler = (data: unknown, user: Account | undefined, origin: Origin) => unknown;
interface Route {
  names: string[];
  handler?: AnyHandler;
  guard?: () => void;
  needsUser?: boolean;
}

/** Some operations share a verb and a path, so a route has one handler and may have several names. */
function routesOf(areas: Area[]) {
  const routes = new Map<string, Route>();
  const keyOf = (name: OperationName) => {
    const { verb, role, path } = operations[name];
    return `${verb} ${prefixes[role]}${path.split('?')[0]}`;
  };
  for (const name of Object.keys(operations) as OperationName[]) {
    const key = keyOf(name);
    // Operations with the same key add their names to one route. This loop has to finish before
    // handlers are attached, since it replaces the route object.
    routes.set(key, { names: [...(routes.get(key)?.names ?? []), name] });
  }
  for (const { visitors = {}, users = {}, guard } of areas) {
    for (const [handlers, needsUser] of [[visitors, false] as const, [users, true] as const]) {
      for (const [name, handler] of Object.entries(handlers)) {
        // A shared route takes its handler under any one of its names; a second one stops the
        // start.
        const route = routes.get(keyOf(name as OperationName))!;
        if (route.handler) throw new Error(`${route.names.join(' and ')}: there are two handlers`);
        Object.assign(route, { handler, needsUser, guard });
      }
    }
  }
  return routes;
}

/**
 * `extra` is spread first, so it cannot replace `code`, `msg` or `data`.
 */
const envelope = (code: number, msg: string, data: unknown = null, extra = {}) => ({
  ...extra,
  code,
  msg,
  data,
});

async function answer(
  route: Route | undefined,
  key: string,
  request: FastifyRequest,
  response: FastifyReply,
) {
  if (!route?.handler) {
    console.error(`${route?.names.join(' or ') ?? key} has no handler yet.`);
    return envelope(501, '该功能暂未开放');
  }
  const { ip: sender, headers } = request;
  const { authorization: token } = headers;
  const user = accountOf(token);
  if (route.needsUser && !user) return envelope(401, '请先登录');
  // `Object` turns a missing body into an empty record, so handlers can destructure it.
  const sent = Object(request.method === 'GET' ? request.query : request.body) as Record<string, unknown>;
  const data = request.method === 'GET' ? textOf(sent) : sent;
  try {
    // The guard runs inside the `try`, so its `Refusal` becomes an ordinary envelope. The `await`
    // below does the same for handlers that reject later.
    route.guard?.();
    const reply = await route.handler(data, user, { sender, isLocal: isLocalRequest(headers), token });
    return reply instanceof WithExtra
      ? envelope(200, '', reply.data, reply.extra as object)
      : envelope(200, '', reply ?? null);
  } catch (problem) {
    if (problem instanceof Refusal) return envelope(problem.code, problem.message, problem.data);
    console.error(`${route.names[0]} failed:`, problem);
    response.code(500); // the app shows a message only for this status
    return envelope(500, '服务异常，请稍后重试');
  }
}

export function answerOperations(server: FastifyInstance, areas: Area[]) {
  const routes = routesOf(areas);
  server.route({
    method: ['GET', 'POST', 'DELETE'],
    url: '/servers/*',
    handler: async (request, response) => {
      const key = `${request.method} ${request.url.split('?')[0]}`;
      return answer(routes.get(key), key, request, response);
    },
  });
}
