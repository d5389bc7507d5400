import { isSecureUrl } from './isSecureUrl';

it.each([
  ['https', 'https://a.example/x', 'tallowmere.example', true],
  ['a secure socket', 'wss://a.example', 'tallowmere.example', true],
  ['plain http', 'http://api.tallowmere.example/x', 'tallowmere.example', false],
  ['this machine, when the service runs here', 'http://localhost:9000/x', 'localhost:8000', true],
  ['this machine, when the service runs elsewhere', 'http://localhost:9000/x', 'tallowmere.example', false],
  ['another host beside a local service', 'ws://a.example/x', 'localhost:8000', false],
  ['user info that looks like the host', 'http://localhost:80@a.example/', 'localhost:8000', false],
  ['a backslash', 'https:\\\\a.example', 'tallowmere.example', false],
  ['no address', undefined, 'tallowmere.example', false],
])('%s', (_why, url, baseDomain, isSecure) => expect(isSecureUrl(url, baseDomain)).toBe(isSecure));
