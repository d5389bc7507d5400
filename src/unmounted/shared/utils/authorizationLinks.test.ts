import { authorizeProfile, canAuthorizeExternally, getSharedLinkExternalURL } from './authorizationLinks';

it.each([
  ['facebook', 'fb_page', 'facebook_authorize'],
  ['instagram', 'fb_ig_business', 'instagram_facebook_login_authorize'],
  ['gmb', 'gmb_location', 'google_my_business_authorize'],
  ['facebook', 'fb_ad_account', 'facebook_ad_account_authorize'],
] as const)('authorizes a channel of %s (%s) at %s', (network, type, path) => {
  expect(authorizeProfile('https://api.example', 's1', network, type)).toBe(
    `https://api.example/v1/spaces/s1/${path}`,
  );
});

it('keeps ids in their segment and hosts in the domain', () => {
  expect(authorizeProfile('https://api.example', '../me?x=', 'line')).toBe(
    'https://api.example/v1/spaces/..%2Fme%3Fx%3D/line_authorize',
  );
  expect(getSharedLinkExternalURL('team', 'app.example', '.evil.example/x')).toBe(
    'https://team.app.example/.evil.example/x',
  );
  expect(() => getSharedLinkExternalURL('evil.example/x', 'app.example', '/')).toThrow();
});

it('knows which networks outsiders may connect', () => {
  expect(['bluesky', 'trustpilot', 'whatsapp', 'facebook'].map(canAuthorizeExternally)).toEqual([
    false,
    false,
    true,
    true,
  ]);
});
