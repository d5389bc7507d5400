/*
 * Checks four shared patterns against texts that they must accept and texts that they must refuse,
 * one table row for each pattern.
 */
import { CommonConstants } from './CommonConstants';

const { EMAIL_REGEX, HTTP_URL_PATTERN, PHONE_REGEX, URL_REGEX } = CommonConstants;

it.each<[string, RegExp, string[], string[]]>([
  [
    'an e-mail address',
    EMAIL_REGEX,
    ['ken.sato+inbox@example.co.jp', 'admin@intranet', "o'neil@example.com"],
    ['', 'a b@example.com', 'a@b@example.com', 'ken@-example.com', 'ken@example.com '],
  ],
  ['a phone number', PHONE_REGEX, ['', '+81 90-1234-5678'], ['(090) 1234', 'call me']],
  ['a remote address', HTTP_URL_PATTERN, ['HTTPS://example.com', 'http://a'], ['ftp://a.b', 'file:///a.mp4']],
  ['a text with an address', URL_REGEX, ['see example.com/a?b=c today'], ['localhost', 'no address']],
])('tells %s', (_what, pattern, good, bad) => {
  // What remains after the filter is printed on failure. Calling `test` repeatedly works because
  // none of these patterns has the `g` flag.
  expect(good.filter((text) => !pattern.test(text))).toEqual([]);
  expect(bad.filter((text) => pattern.test(text))).toEqual([]);
});
