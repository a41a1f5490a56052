/*
 * Ends TLS on a free port and repeats what arrives as plain http to the server behind it. Ordinary
 * requests and replies are streamed through, while a WebSocket handshake is answered by hand and
 * the two sockets are then joined. Both routes build the outgoing request with the same function.
 * The proxy closes when the test finishes, so it must be started within a test.
 */
import { execFileSync } from 'node:child_process';
import { once } from 'node:events';
import { request as ask, type IncomingMessage } from 'node:http';
import { createServer } from 'node:https';
import type { AddressInfo } from 'node:net';
import type { Duplex } from 'node:stream';
import { onTestFinished } from 'vitest';

/** A key and a self-signed certificate. The browser must be told to accept it. */
const makeCertificate = () =>
  execFileSync(
    'openssl',
    'req -x509 -newkey rsa:2048 -nodes -days 2 -subj /CN=school -keyout - -out -'.split(' '),
    { stdio: ['ignore', 'pipe', 'ignore'] },
  );

/** Starts an https proxy in front of a server, as a school may have one. Returns its address. */
export async function httpsProxy(server: string) {
  const { hostname, host } = new URL(server);
  const pem = makeCertificate();
  const pass = (message: IncomingMessage) => {
    // The later host replaces the browser's own, which survives only in x-forwarded-host.
    const headers = {
      ...message.headers,
      host,
      'x-forwarded-host': message.headers.host,
      'x-forwarded-proto': 'https',
    };
    const { method, url: path } = message;
    return ask({ host: hostname, port: new URL(server).port, method, path, headers });
  };
  const proxy = createServer({ key: pem, cert: pem }, (message, reply) => {
    const passed = pass(message).on('response', (answer) => {
      reply.writeHead(answer.statusCode!, answer.headers);
      answer.pipe(reply);
    });
    passed.on('error', () => reply.destroy());
    message.pipe(passed);
  });
  proxy.on('upgrade', (message: IncomingMessage, socket: Duplex, head: Buffer) => {
    const passed = pass(message).on('upgrade', (answer, inner, first) => {
      // rawHeaders alternates names and values, so odd indexes end a line: 'Upgrade', 'websocket'
      // becomes "Upgrade: websocket" and a line break.
      const lines = answer.rawHeaders.map((text, index) => text + (index % 2 ? '\r\n' : ': ')).join('');
      socket.write(`HTTP/1.1 101 Switching Protocols\r\n${lines}\r\n`);
      // Bytes that came along with either handshake are no longer in the streams, so they are
      // written before the pipes start.
      socket.write(first);
      inner.write(head);
      inner.pipe(socket).pipe(inner);
      for (const end of [inner, socket])
        end.on('error', () => [inner, socket].forEach((one) => one.destroy()));
    });
    passed.on('error', () => socket.destroy()).end();
  });
  proxy.listen(0, hostname);
  await once(proxy, 'listening');
  onTestFinished(() => {
    proxy.closeAllConnections();
    proxy.close();
  });
  return `https://${hostname}:${(proxy.address() as AddressInfo).port}`;
}
