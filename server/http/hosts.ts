import type { IncomingHttpHeaders } from 'node:http';

const loopbackName = /^(localhost|127(\.\d{1,3}){3}|\[::1\])(:\d+)?$/;

/**
 * Whether a request to a loopback address comes from a user of this machine. The requests of a proxy also come
 * from this machine, but they have extra headers, or the host name that the proxy's client has used.
 */
export const isLocalRequest = ({ host = '', ...more }: IncomingHttpHeaders) =>
  loopbackName.test(host) && !Object.keys(more).some((name) => /^(x-)?forwarded(-|$)/.test(name));

/** The host name that the browser has used, even if a proxy calls this server by another name. */
export function hostOf(headers: IncomingHttpHeaders) {
  const [host = ''] = String(headers['x-forwarded-host'] ?? headers.host ?? '').split(',');
  return host.replaceAll(/[^\w.:[\]-]/g, '');
}

/** The origin of our URLs, as the browser sees it. */
export const originOf = (headers: IncomingHttpHeaders) =>
  `${/^https\b/.test(String(headers['x-forwarded-proto'])) ? 'https' : 'http'}://${hostOf(headers)}`;

/**
 * Records store the paths of pictures, clips and web pages on this server. The phone app is not loaded from a
 * server, so all responses need the host too.
 */
export const withHost = (json: string, origin: string) =>
  json.replaceAll(/(?<!\\)"(\/(?:cdn|h5)\/)/g, (_, path: string) => `"${origin}${path}`);

/** The stored path of one of our files, without the host that was added to a response. */
export const withoutHost = (address: string) => address.replace(/^https?:\/\/[^/]*(?=\/cdn\/)/, '');
