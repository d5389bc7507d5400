import { MobileApiService, PusherProvider, useAxios } from './mobileCoreIndex';
import { MobileStoreProvider, plannerPostsSelectors } from './mobileStoreIndex';
import { AbstractAmplitudeService, TrackingEventConstants } from './sharedUtilsIndex';

it.each([
  ['the roads to the service', [MobileApiService, PusherProvider, useAxios]],
  ['the store', [MobileStoreProvider, plannerPostsSelectors]],
  ['the shared helpers', [AbstractAmplitudeService, TrackingEventConstants]],
])('%s can be loaded where there is no phone', (_what, names) => {
  expect(names.every(Boolean)).toBe(true);
});
