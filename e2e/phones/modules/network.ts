// Requests and sockets, over Node.js's own. Both systems call them in their own way.
import http from 'node:http';
import https from 'node:https';
import { WebSocket } from 'ws';

type Body = { string?: string; base64?: string; blob?: { blobId: string }; formData?: Part[]; uri?: string };
type Part = { headers: Record<string, string>; string?: string; uri?: string };
type Query = {
  method: string;
  url: string;
  headers: Record<string, string>;
  data?: Body;
  responseType: string;
  isIncremental: boolean;
  timeout: number;
};
type Tell = (event: string, data: unknown) => void;

/** What the app sent, and whether it was answered. */
export type Sent = Query & { id: number };

type Hooks = {
  tell: Tell;
  isIos: boolean;
  /** Without a network nothing leaves the phone. */
  isOnline: () => boolean;
  readFile: (uri: string) => Buffer;
};

export const createNetworking = ({ tell, isIos, isOnline, readFile }: Hooks) => {
  const running = new Map<number, http.ClientRequest | undefined>();
  let last = 0;

  const toBytes = ({ string, base64, formData, uri }: Body, boundary: string) => {
    if (formData) {
      const parts = formData.flatMap(({ headers, string: text, uri: file }) => [
        `--${boundary}\r\n${Object.entries(headers)
          .map(([name, value]) => `${name}: ${value}\r\n`)
          .join('')}\r\n`,
        text ?? readFile(file ?? ''),
        '\r\n',
      ]);
      return Buffer.concat([...parts, `--${boundary}--\r\n`].map((part) => Buffer.from(part as string)));
    }
    if (uri !== undefined) return readFile(uri);
    if (base64 !== undefined) return Buffer.from(base64, 'base64');
    return string === undefined ? undefined : Buffer.from(string);
  };

  const send = (id: number, { method, url, headers, data, responseType, isIncremental, timeout }: Query) => {
    const finish = (error: string | null, isTimeout = false) => {
      if (running.delete(id)) tell('didCompleteNetworkResponse', [id, error, isTimeout]);
    };
    running.set(id, undefined);
    if (!isOnline()) {
      setImmediate(finish, 'The Internet connection appears to be offline.');
      return;
    }
    const boundary = `phone-${id}`;
    const body = toBytes(data ?? {}, boundary);
    const all: Record<string, string | number> = { ...headers };
    if (data?.formData) {
      for (const name of Object.keys(all)) if (/^content-type$/i.test(name)) delete all[name];
      all['content-type'] = `multipart/form-data; boundary=${boundary}`;
    }
    if (body) all['content-length'] = body.length;
    const isText = responseType === 'text';
    const request = (url.startsWith('https:') ? https : http).request(
      url,
      { method, headers: all },
      (answer) => {
        const known = Object.fromEntries(
          Object.entries(answer.headers).map(([name, value]) => [name, String(value)]),
        );
        tell('didReceiveNetworkResponse', [id, answer.statusCode, known, url]);
        const chunks: Buffer[] = [];
        const total = Number(answer.headers['content-length'] ?? -1);
        let loaded = 0;
        answer.on('data', (chunk: Buffer) => {
          loaded += chunk.length;
          chunks.push(chunk);
          if (!isIncremental) return;
          if (isText) tell('didReceiveNetworkIncrementalData', [id, chunk.toString(), loaded, total]);
          else tell('didReceiveNetworkDataProgress', [id, loaded, total]);
        });
        answer.on('end', () => {
          const bytes = Buffer.concat(chunks);
          if (!isText || !isIncremental)
            tell('didReceiveNetworkData', [id, bytes.toString(isText ? 'utf8' : 'base64')]);
          finish(null);
        });
        answer.on('error', ({ message }) => finish(message));
      },
    );
    running.set(id, request);
    if (timeout) {
      request.setTimeout(timeout, () => {
        finish('timeout', true);
        request.destroy();
      });
    }
    request.on('error', ({ message }) => finish(message));
    if (body) tell('didSendNetworkData', [id, body.length, body.length]);
    request.end(body);
  };

  type IosQuery = Omit<Query, 'isIncremental'> & { incrementalUpdates: boolean };
  const sendOnIos = (
    { incrementalUpdates: isIncremental, ...query }: IosQuery,
    answer: (id: number) => void,
  ) => {
    const id = ++last;
    answer(id);
    setImmediate(send, id, { ...query, isIncremental });
  };
  type Headers = [name: string, value: string][];
  type AndroidBody = Omit<Body, 'formData'> & { formData?: (Omit<Part, 'headers'> & { headers: Headers })[] };
  const sendOnAndroid = (
    ...[method, url, id, headers, data, responseType, isIncremental, timeout]: [
      ...[method: string, url: string, id: number, headers: Headers, data?: AndroidBody],
      ...[responseType: string, isIncremental: boolean, timeout: number],
    ]
  ) =>
    send(id, {
      method,
      url,
      headers: Object.fromEntries(headers),
      data: {
        ...data,
        formData: data?.formData?.map((part) => ({ ...part, headers: Object.fromEntries(part.headers) })),
      },
      responseType,
      isIncremental,
      timeout,
    });

  return {
    isWaiting: () => running.size > 0,
    module: {
      sendRequest: isIos ? sendOnIos : sendOnAndroid,
      abortRequest: (id: number) => {
        const request = running.get(id);
        running.delete(id);
        request?.destroy();
      },
      clearCookies: (answer: (hadSome: boolean) => void) => answer(false),
    },
    /** The network goes: whatever is on its way breaks. */
    cut: () => {
      for (const request of running.values()) request?.destroy(new Error('The network connection was lost.'));
    },
    end: () => {
      const requests = [...running.values()];
      running.clear();
      for (const request of requests) request?.on('error', () => {}).destroy();
    },
  };
};

export const createSockets = ({ tell, isOnline }: Pick<Hooks, 'tell' | 'isOnline'>) => {
  const sockets = new Map<number, WebSocket>();
  const end = () => {
    for (const socket of sockets.values()) socket.terminate();
  };
  return {
    module: {
      connect: (
        url: string,
        protocols: string[] | null,
        options: { headers?: Record<string, string> },
        id: number,
      ) => {
        if (!isOnline()) {
          setImmediate(tell, 'websocketFailed', {
            id,
            message: 'The Internet connection appears to be offline.',
          });
          return;
        }
        const socket = new WebSocket(url, protocols ?? [], { headers: options?.headers });
        sockets.set(id, socket);
        socket.on('open', () => tell('websocketOpen', { id, protocol: socket.protocol }));
        socket.on('message', (data: Buffer, isBinary) =>
          tell('websocketMessage', {
            id,
            type: isBinary ? 'binary' : 'text',
            data: data.toString(isBinary ? 'base64' : 'utf8'),
          }),
        );
        socket.on('error', ({ message }) => tell('websocketFailed', { id, message }));
        socket.on('close', (code, reason) => {
          if (sockets.delete(id)) tell('websocketClosed', { id, code, reason: String(reason) });
        });
      },
      send: (text: string, id: number) => sockets.get(id)?.send(text),
      sendBinary: (text: string, id: number) => sockets.get(id)?.send(Buffer.from(text, 'base64')),
      ping: (id: number) => sockets.get(id)?.ping(),
      close: (code: number, reason: string, id: number) => sockets.get(id)?.close(code, reason),
    },
    cut: end,
    end: () => {
      for (const socket of sockets.values()) socket.removeAllListeners().on('error', () => {});
      end();
      sockets.clear();
    },
  };
};
