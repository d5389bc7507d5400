import { render } from '@testing-library/react-native';
import { AxiosError, AxiosHeaders } from 'axios';
import { FileUploaderApiService } from '@/api/mediaServices';
import { AppVersionReportApiService, MobileFileUploaderApiService } from '@/api/mobileServices';
import { type Auth, AuthContext, SESSION_ENDED } from '@/core/auth/AuthProvider';
import type { ApiContainer } from './ApiContainer';
import { ApiContainerProvider, useApiContainer } from './ApiContainerProvider';
import { AxiosProvider } from './AxiosProvider';
import { buildApiHeaders } from './apiHeaders';
import { HttpApiService } from './HttpApiService';
import { createHttpClient } from './httpClient';

jest.mock('./httpClient', () => ({ createHttpClient: jest.fn(() => ({})) }));

const logout = jest.fn();
let token: string | undefined;
let containers: ApiContainer[] = [];

const Reader = () => {
  containers.push(useApiContainer());
  return null;
};

const tree = () => (
  <AuthContext.Provider
    value={{ authState: { accessToken: token }, getAccessToken: () => token, logout } as unknown as Auth}
  >
    <AxiosProvider>
      <ApiContainerProvider>
        <Reader />
      </ApiContainerProvider>
    </AxiosProvider>
  </AuthContext.Provider>
);

const refusal = (url: string, authorization: string, body: object = { title: 'No' }, status = 401) => {
  const config = { url, headers: new AxiosHeaders({ Authorization: authorization }) };
  const response = { status, data: body, config, headers: {}, statusText: '' };
  return new AxiosError('No', '', config, {}, response);
};

beforeEach(() => {
  containers = [];
  logout.mockClear();
  jest.mocked(createHttpClient).mockClear();
});

it('keeps client and container until the access token changes', () => {
  token = 'a';
  const { rerender } = render(tree());
  rerender(tree());
  token = 'b';
  rerender(tree());
  expect(containers[1]).toBe(containers[0]);
  expect(containers[2]).not.toBe(containers[0]);

  const [container] = containers;
  expect(container.get(FileUploaderApiService)).toBeInstanceOf(MobileFileUploaderApiService);
  expect(container.get(AppVersionReportApiService)).toBe(container.get(AppVersionReportApiService));
  expect(container.get(HttpApiService)).not.toBe(container.get(HttpApiService));
});

it('signs out only when the service refuses the token that is still in use', () => {
  token = 'a';
  const { rerender } = render(tree());
  const { watch } = jest.mocked(createHttpClient).mock.calls[0][0];
  const api = 'https://api.tallowmere.example';
  const refuse = (path: string, authorization: string, body?: object, status?: number) =>
    watch?.(api + path).onEnded({ refusal: refusal(api + path, authorization, body, status) });

  const beforeTheCode = watch?.(`${api}/v1/spaces`);
  refuse('/v1/me', 'Bearer a', { type: 'TFARequired' });
  refuse('/v1/spaces', 'Bearer a');
  watch?.(`${api}/v1/me`).onEnded({ isAnswered: true });
  beforeTheCode?.onEnded({ refusal: refusal(`${api}/v1/spaces`, 'Bearer a') });
  refuse('/v1/me', 'Bearer a', {}, 403);
  refuse('/user_tfa_verify', 'Bearer a');
  refuse('/v1/me', 'Bearer provisional');
  expect(logout).not.toHaveBeenCalled();
  refuse('/v1/spaces', 'Bearer a');
  expect(logout.mock.calls).toEqual([[SESSION_ENDED]]);

  token = 'b';
  rerender(tree());
  refuse('/v1/me', 'Bearer a');
  expect(logout).toHaveBeenCalledTimes(1);

  // Whoever signs out need not be told that their session is over.
  token = 'a';
  watch?.(`${api}/logout`);
  refuse('/v1/spaces', 'Bearer a');
  expect(logout).toHaveBeenLastCalledWith(undefined);
});

it.each([
  ['the API', 'https://API.d.example/v1/me', 'd.example', true],
  ['the domain itself, whatever its port', 'https://d.example:444/x', 'd.example', true],
  ['a service on this machine', 'http://localhost:8000/x', 'localhost:8000', true],
  ['the API in the clear', 'http://api.d.example/picture', 'd.example', false],
  ['a host that only ends alike', 'https://xd.example/x', 'd.example', false],
  ['a host that only begins alike', 'https://api.d.example.evil.example/x', 'd.example', false],
  ['user info that looks like the API', 'https://api.d.example@evil.example/x', 'd.example', false],
  ['an unset domain', 'https://api.d.example/x', '', false],
])('tells whether the token may go to %s', (_why, url, baseDomain, hasToken) => {
  const headers = buildApiHeaders(url, { baseDomain, languageTag: 'ja', accessToken: 'a' });
  expect(headers['Accept-Language']).toBe('ja');
  expect([headers.Authorization, headers['X-Wick-Contract']]).toEqual(
    hasToken ? ['Bearer a', '2'] : [undefined, undefined],
  );
});
