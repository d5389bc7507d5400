import { getSsoDestination } from './ssoNavigation';

it.each([
  ['the next page of the identity provider', 'https://login.example/step2?back=tallowmere://x', 'webView'],
  ['the return with the token', 'tallowmere://token_login?tokenId=t', 'app'],
  ['another app', 'intent://scan/#Intent;scheme=zxing;end', 'nowhere'],
  ['a scheme that only begins like the own one', 'tallowmere-evil://token_login', 'nowhere'],
  ['a file of the device', 'file:///data/data/com.tallowmere/databases', 'nowhere'],
  ['a script', 'javascript:alert(1)', 'nowhere'],
])('%s', (_what, url, destination) => expect(getSsoDestination(url, 'tallowmere://')).toBe(destination));
