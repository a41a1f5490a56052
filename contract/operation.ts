/** The servers that the app talks to; the number is the server's place in the list of base addresses. */
export const roles = { appApi: 0, appletsApi: 1, aievalApi: 2, aievalDownloadApi: 3, esportsApi: 4 } as const;
export type Role = keyof typeof roles;
export type Verb = 'GET' | 'POST' | 'DELETE';

/** Codes of replies that pages answer themselves: the server has too much to do, or it refuses and says why. */
export const busyCode = 429;
export const refusedCode = 402;

/** The envelope of every reply. Code 200 is success; otherwise `msg` is meant for the user. */
export type ApiResponse<Data = unknown, Extra = unknown> = { code: number; msg: string; data: Data } & Extra;

/**
 * One server operation. `Request` and `Reply` exist for the type checker only: app and server both derive
 * their signatures from them. A row without types cannot be called or answered until it gets them.
 * `Extra` names members that a reply carries beside `data`.
 */
export interface Operation<V extends Verb = Verb, Request = never, Reply = unknown, Extra = unknown> {
  verb: V;
  role: Role;
  path: string;
  /** Show the loading mask while the request runs. */
  loading: boolean;
  types?: { request: Request; reply: Reply; extra: Extra };
}

export const loading = true;

/** The row makers of one server. Rows that need no request data take `void` as their request type. */
export function rowsOf(role: Role) {
  const maker =
    <V extends Verb>(verb: V) =>
    <Request = never, Reply = unknown, Extra = unknown>(
      path: string,
      showLoading = false,
    ): Operation<V, Request, Reply, Extra> => ({ verb, role, path, loading: showLoading });
  return { get: maker('GET'), post: maker('POST'), remove: maker('DELETE') };
}
