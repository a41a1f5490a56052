/** The servers that the app talks to; the number is the server's place in the list of base addresses. */
export const roles = { appApi: 0, appletsApi: 1, aievalApi: 2, aievalDownloadApi: 3, esportsApi: 4 } as const;
export type Role = keyof typeof roles;
export type Verb = 'GET' | 'POST' | 'DELETE';

/** Codes that pages handle themselves: the server is overloaded, or it refuses and `msg` says why. */
export const busyCode = 429;
export const refusedCode = 402;
/** Like `refusedCode`, for a user who has to complete the profile first. Pages open the profile. */
export const profileCode = 428;

/** The envelope of every response. Code 200 is success; with other codes, `msg` is a text for the user. */
export type ApiResponse<Data = unknown, Extra = unknown> = { code: number; msg: string; data: Data } & Extra;

/**
 * One server operation. `Request` and `Reply` exist only for the type checker: app and server derive their signatures
 * from them. An operation without types can be neither called nor handled. `Extra` names members that a response has
 * beside `data`.
 */
export interface Operation<V extends Verb = Verb, Request = never, Reply = unknown, Extra = unknown> {
  verb: V;
  role: Role;
  path: string;
  /** Whether the app shows the loading mask while the request runs. */
  loading: boolean;
  types?: { request: Request; reply: Reply; extra: Extra };
}

export const loading = true;

/** The functions that make the rows of one server. Without request data, `Request` is `void`. */
export function rowsOf(role: Role) {
  const maker =
    <V extends Verb>(verb: V) =>
    <Request = never, Reply = unknown, Extra = unknown>(
      path: string,
      showLoading = false,
    ): Operation<V, Request, Reply, Extra> => ({ verb, role, path, loading: showLoading });
  return { get: maker('GET'), post: maker('POST'), remove: maker('DELETE') };
}
