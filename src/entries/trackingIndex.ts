export { AbstractAmplitudeService, AMPLITUDE_GROUP_TYPE } from '@/core/analytics/AbstractAmplitudeService';
export { AbstractSentryService } from '@/core/analytics/AbstractSentryService';
export { TrackingEventConstants } from '@/shared/constants/TrackingEventConstants';
