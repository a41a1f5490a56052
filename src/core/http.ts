import {
  busyCode,
  operations,
  profileCode,
  refusedCode,
  roles,
  type ApiResponse,
  type Operation,
  type OperationName,
  type RequestOf,
  type ResponseOf,
  type Role,
} from '@contract/index.ts';
import { showLoading } from '@/platform/overlays/loading.ts';
import { toast } from '@/platform/overlays/toast.ts';
import { relaunch, topPage } from '@/platform/pages/index.ts';
import { request, type RequestFailure } from '@/platform/request.ts';
import { $config } from './settings.ts';
import { stored } from './stored.ts';

export const troubleText = '服务异常，请稍后重试';
const timeout = 20_000;

/**
 * Codes that pages handle themselves, or that need no message. For all other codes the server's message is
 * shown.
 */
const quietCodes = new Set([200, 500, 5001, 239, 5010, refusedCode, profileCode, busyCode]);

function tokenFor(role: Role) {
  if (role === 'appApi' || role === 'esportsApi') return stored.get('TOKEN_QM');
  return role === 'appletsApi' ? stored.get('TOKEN_EN') : undefined;
}

function headersFor({ verb, role }: Operation, token: string | undefined): Record<string, string> {
  return {
    'content-type': verb === 'POST' ? 'application/json;' : 'application/json',
    ...(token && { Authorization: token }),
    ...(token && role === 'appletsApi' && { Terminal: 'WECHAT_APP' }),
  };
}

const loginPage = 'pages/login/login';
let leaving = false;

/**
 * Opens the login page once for all calls that fail with the same login. True if this closes the calling page.
 * False for a late response to an earlier login, and for calls of the login page itself.
 */
function loginGone(role: Role, token: string | undefined) {
  if (tokenFor(role) !== token || topPage.value?.path === loginPage) return false;
  if (!leaving) {
    leaving = true;
    void relaunch(`/${loginPage}`).finally(() => (leaving = false));
  }
  return true;
}

/**
 * Failures whose message the user has already seen. The app's error handler ignores them, so pages need no
 * `catch`.
 */
const told = new WeakSet<object>();
export const wasTold = (failure: unknown) =>
  typeof failure === 'object' && failure !== null && told.has(failure);

let isQuiet = false;

/**
 * Requests that start while `work` runs show neither a mask nor a message, because the app repeats them by
 * itself and the user may be busy with something else.
 */
export function quietly<Result>(work: () => Result): Result {
  isQuiet = true;
  try {
    return work();
  } finally {
    isQuiet = false;
  }
}

/**
 * Sends an operation. Resolves to every valid response, whatever its code. If the server cannot be reached or
 * fails, it shows a message and rejects.
 */
async function send(operation: Operation, data: Record<string, unknown> = {}): Promise<ApiResponse> {
  const { role, verb, path, loading } = operation;
  const token = tokenFor(role);
  const tell = isQuiet ? () => undefined : toast;
  const hideLoading = loading && !isQuiet ? showLoading() : undefined;
  try {
    const { status, body } = await request({
      url: $config.api()[roles[role]] + path,
      method: verb,
      headers: headersFor(operation, token),
      data,
      timeout,
    }).finally(hideLoading);
    // A response without our envelope comes from another server, such as the login page of a school's network.
    const response = typeof body === 'object' ? (body as ApiResponse | null) : null;
    if (response?.code === 401) {
      const pageCloses = loginGone(role, token);
      return status !== 200 && pageCloses ? await new Promise<never>(() => undefined) : response;
    }
    if (status !== 200 || !response) throw body;
    if (!quietCodes.has(response.code)) tell(response.msg);
    return response;
  } catch (problem) {
    tell(troubleText);
    const failure = typeof problem === 'object' && problem ? problem : { errMsg: String(problem) };
    told.add(failure);
    throw failure;
  }
}

type Http = { [Name in OperationName]: (data: RequestOf<Name>) => Promise<ResponseOf<Name>> };

/** All server operations by name, such as `$http.getUserInfo()`. */
export const $http = Object.fromEntries(
  Object.entries(operations).map(([name, operation]) => [
    name,
    (data?: Record<string, unknown>) => send(operation as Operation, data),
  ]),
) as unknown as Http;

/** True if a request got no response. */
export const isOutOfReach = (failure: unknown) =>
  String((failure as RequestFailure | undefined)?.errMsg).includes('request:fail');
