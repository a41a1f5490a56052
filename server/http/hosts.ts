import type { IncomingHttpHeaders } from 'node:http';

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
