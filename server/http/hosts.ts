/**
 * Our records name pictures and clips by their path on this server. The packaged app lies on no server, so whatever
 * leaves carries the host too: the one by which the app has found us.
 */
export const withHost = (json: string, host: string | undefined) =>
  json.replaceAll(/(?<!\\)"\/cdn\//g, () => `"http://${host}/cdn/`);

/** The address of one of our files as records name it, whatever host it has left with. */
export const withoutHost = (address: string) => address.replace(/^https?:\/\/[^/]*(?=\/cdn\/)/, '');
