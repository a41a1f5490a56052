/**
 * Our records name pictures and clips by their path on this server. The packaged app lies on no server, so whatever
 * leaves carries the host too: the one by which the app has found us.
 */
export const withHost = (json: string, host: string | undefined) =>
  json.replaceAll(/(?<!\\)"\/cdn\//g, () => `"http://${host}/cdn/`);
