import { GmbConstants } from '@/shared/constants/GmbConstants';
import type { GmbEvent, GmbExtras, GmbOffer } from '@/shared/records/networkOptions';
import type { PostContentOf } from '@/shared/records/publishPost';
import { dayjs } from '@/shared/utils/dayjs';
import { definedFields } from '@/shared/utils/presentFields';

const [STANDARD, OFFER, EVENT] = GmbConstants.GMB_TOPIC_TYPES;

export const GMB_EXTRAS_INITIAL_VALUE: GmbExtras = { topicType: STANDARD, cta: null };

/** Begins now, and lasts for a day. */
export const createGmbEvent = (): Required<GmbEvent> => {
  const now = dayjs();
  return { title: '', startDate: now.toISOString(), endDate: now.add(1, 'day').toISOString() };
};

/** An event that begins when the app was started: whoever composes gets one of their own. */
export const GMB_EXTRAS_EVENT_INNER_DEFAULT_VALUE = createGmbEvent();
export const GMB_EXTRAS_OFFER_INNER_DEFAULT_VALUE: GmbOffer = {};

export const isStandardTypePost = (topicType: string | null | undefined) => topicType === STANDARD;
export const isEventTypePost = (topicType: string | null | undefined) => topicType === EVENT;
export const isOfferTypePost = (topicType: string | null | undefined) => topicType === OFFER;

export const getGMBEventOuterToInner = (
  event: GmbEvent | null | undefined,
  first: GmbEvent = GMB_EXTRAS_EVENT_INNER_DEFAULT_VALUE,
): GmbEvent => event ?? { ...first };

export const getGMBOfferOuterToInner = (offer: GmbOffer | null | undefined): Required<GmbOffer> => ({
  couponCode: offer?.couponCode ?? null,
  redeemOnlineUrl: offer?.redeemOnlineUrl ?? null,
  termsConditions: offer?.termsConditions ?? null,
});

export const getGMBExtrasV1OuterToInner = (
  extras: GmbExtras | null | undefined,
  firstEvent: GmbEvent = GMB_EXTRAS_EVENT_INNER_DEFAULT_VALUE,
) => ({
  cta: extras?.cta || null,
  topicType: extras?.topicType || STANDARD,
  event: extras?.event || firstEvent,
  offer: extras?.offer || GMB_EXTRAS_OFFER_INNER_DEFAULT_VALUE,
});

/** An offer runs for as long as its event, and has no button. */
export const getGMBExtrasV1InnerToOuter = ({ topicType, cta, ...details }: GmbExtras): GmbExtras => {
  const event = details.event ?? undefined;
  if (isStandardTypePost(topicType)) return { topicType, cta };
  if (isEventTypePost(topicType)) return definedFields({ topicType, event, cta });
  return definedFields({ topicType, offer: details.offer ?? undefined, event });
};

/** A stored post's options, as the composer keeps them. */
export const extractGmbExtras = ({ gmbOptions }: PostContentOf<unknown>) => ({
  gmbExtras: gmbOptions ?? { ...GMB_EXTRAS_INITIAL_VALUE },
});
