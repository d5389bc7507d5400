import { MobileApiService, PusherProvider, useAxios } from './mobileCoreIndex';

it('the roads to the service can be loaded where there is no phone', () => {
  expect([MobileApiService, PusherProvider, useAxios].every(Boolean)).toBe(true);
});
