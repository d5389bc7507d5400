export { AbstractAmplitudeService, AMPLITUDE_GROUP_TYPE } from '@/core/analytics/AmplitudeService';
export { AbstractSentryService } from '@/core/analytics/SentryService';
export { TrackingEventConstants } from '@/shared/constants/TrackingEventConstants';
