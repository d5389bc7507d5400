import { useState } from 'react';
import {
  createGmbEvent,
  GMB_EXTRAS_INITIAL_VALUE,
  getGMBExtrasV1InnerToOuter,
  getGMBExtrasV1OuterToInner,
  isOfferTypePost,
  isStandardTypePost,
} from '@/shared/compose/networks/gmb';
import type { GmbExtras } from '@/shared/records/networkOptions';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Blocks } from '../../controls/Blocks';
import { useBlockForm } from '../../controls/useBlockForm';
import { Cta } from './Cta';
import { TopicEvent } from './TopicEvent';
import { TopicOffer } from './TopicOffer';
import { TopicType } from './TopicType';

interface Props {
  value?: GmbExtras | null;
  onChange: (value: GmbExtras) => void;
  disabled?: boolean;
  /** Decides which buttons the post can have. */
  hasLink?: boolean;
}

type Inner = ReturnType<typeof getGMBExtrasV1OuterToInner>;

/** What Google Business Profile wants to know of a post. */
export const Gmb = deepMemo(({ value, onChange, disabled, hasLink = false }: Props) => {
  const [defaults] = useState(() => getGMBExtrasV1OuterToInner(GMB_EXTRAS_INITIAL_VALUE, createGmbEvent()));
  const { values, field } = useBlockForm<GmbExtras | null | undefined, Inner>({
    value,
    onChange: onChange as (value: GmbExtras | null | undefined) => void,
    disabled,
    defaultValues: defaults,
    outerToInner: (extras) => getGMBExtrasV1OuterToInner(extras, defaults.event),
    innerToOuter: getGMBExtrasV1InnerToOuter,
  });
  const { topicType } = values;
  const isOffer = isOfferTypePost(topicType);
  return (
    <Blocks>
      <TopicType {...field('topicType')} />
      {!isOffer && <Cta {...field('cta')} hasLink={hasLink} />}
      {!isStandardTypePost(topicType) && <TopicEvent {...field('event')} />}
      {isOffer && <TopicOffer {...field('offer')} />}
    </Blocks>
  );
});
