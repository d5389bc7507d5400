import type { Service } from './server';

const HEADERS = {
  'tl-mobile-app': 'true',
  'app-version-name': '1.0.0',
  'app-version-code': '1',
  'device-id': 'test',
  'system-name': 'test',
  'accept-language': 'en',
  'x-wick-contract': '2',
};

/** Sends a request as the app would. */
export const askService = async (
  { port }: Service,
  request: string,
  body?: unknown,
  more: Record<string, string> = {},
) => {
  const [method, path] = request.split(' ');
  const answer = await fetch(`http://localhost:${port}${path}`, {
    method,
    headers: { ...HEADERS, ...(body ? { 'content-type': 'application/json' } : {}), ...more },
    body: body ? JSON.stringify(body) : undefined,
  });
  return { status: answer.status, body: await answer.json() };
};
