import { ApiConfig } from './ApiConfig';
import { HttpApiService } from './HttpApiService';

const service = new HttpApiService(new ApiConfig('d.example', 'api'));

it.each([
  ['a missing slash', 'v1/spaces/{spaceId}', { spaceId: 12 }, '/v1/spaces/12'],
  ['a second placeholder of one name stays', '/a/{id}/b/{id}', { id: 7 }, '/a/7/b/{id}'],
  ['ordinary ids stay as they are', '/a/{id}', { id: 'conv_1-a:b.c' }, '/a/conv_1-a:b.c'],
  [
    'an id never leaves its segment',
    '/a/{id}',
    { id: '../posts/p1/approve?x=%2f#' },
    '/a/..%2Fposts%2Fp1%2Fapprove%3Fx=%252f%23',
  ],
  ['nor by the trimming of a URL', '/a/{id}', { id: '.. ' }, '/a/..%20'],
  ['a value is neither a pattern nor filled again', '/a/{x}/{y}', { x: '$&{y}', y: 'b' }, '/a/$&{y}/b'],
])('%s', (_why, template, params, path) =>
  expect(service.getUrl(template, params)).toBe(`//api.d.example${path}`),
);

it('refuses an id that means another folder', () => {
  expect(() => service.getUrl('/a/{id}/b', { id: '..' })).toThrow();
});

it.each([
  ['another prefix', new ApiConfig('d.example', 'api'), 'api-stage', '//api-stage.d.example/x'],
  ['a fixed origin', new ApiConfig('d.example', 'api', '//o.example'), 'api-stage', '//o.example/x'],
  ['a service on this machine', new ApiConfig('localhost:8000', 'api'), undefined, '//localhost:8000/x'],
])('takes the origin from %s', (_why, config, prefix, url) =>
  expect(new HttpApiService(config).getUrl('/x', undefined, prefix)).toBe(url),
);
