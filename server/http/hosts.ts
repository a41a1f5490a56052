import type { IncomingHttpHeaders } from 'node:http';

const loopbackName = /^(localhost|127(\.\d{1,3}){3}|\[::1\])(:\d+)?$/;

/**
 * Tells whether a request to a loopback address was made for a user of this machine. A proxy also sends its requests
 * from here, but adds headers, or passes on the name by which its own client called it.
 */
export const isLocalRequest = ({ host = '', ...more }: IncomingHttpHeaders) =>
  loopbackName.test(host) && !Object.keys(more).some((name) => /^(x-)?forwarded(-|$)/.test(name));

/** The host by which the browser has found us, whatever a proxy in front of us calls us. */
export function hostOf(headers: IncomingHttpHeaders) {
  const [host = ''] = String(headers['x-forwarded-host'] ?? headers.host ?? '').split(',');
  return host.replaceAll(/[^\w.:[\]-]/g, '');
}

/** The beginning of our addresses, as the browser has to write them. */
export const originOf = (headers: IncomingHttpHeaders) =>
  `${/^https\b/.test(String(headers['x-forwarded-proto'])) ? 'https' : 'http'}://${hostOf(headers)}`;

/**
 * Our records name pictures, clips and web pages by their path on this server. The packaged app lies on no server, so
 * whatever leaves carries the host too.
 */
export const withHost = (json: string, origin: string) =>
  json.replaceAll(/(?<!\\)"(\/(?:cdn|h5)\/)/g, (_, path: string) => `"${origin}${path}`);

/** The address of one of our files as records name it, whatever host it has left with. */
export const withoutHost = (address: string) => address.replace(/^https?:\/\/[^/]*(?=\/cdn\/)/, '');
