import { AbstractAmplitudeService, AbstractSentryService, TrackingEventConstants } from './sharedUtilsIndex';

it('the shared helpers can be loaded where there is no phone', () => {
  expect([AbstractAmplitudeService, AbstractSentryService, TrackingEventConstants].every(Boolean)).toBe(true);
});
