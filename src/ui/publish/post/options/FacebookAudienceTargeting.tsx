/*
 * Lists the audience of a Facebook post, one labelled row for each trait that is set.
 * `TARGETING_KEYS` gives the order of the rows, `textOf` turns a trait into text, and a trait
 * without a value gets no row.
 */
import { useIntl } from '@/i18n/useIntl';
import { FacebookConstants } from '@/shared/constants/FacebookConstants';
import type { FacebookTargeting } from '@/shared/records/networkOptions';
import { deepMemo } from '@/ui/shared/deepMemo';
import { OptionFrame } from './OptionFrame';
import { presentNames } from './presentNames';
import { TargetingRow } from './TargetingRow';

/** Who is shown the post on Facebook. */
export const FacebookAudienceTargeting = deepMemo(({ value }: { value: FacebookTargeting }) => {
  const intl = useIntl();
  // The minimum age is a single number with a message of its own, and 0 counts as not set. The
  // other traits are lists of records: names 'Paris', null and 'Rome' become "Paris, Rome".
  const textOf = (key: (typeof FacebookConstants.TARGETING_KEYS)[number]) => {
    if (key !== 'ageMin') return value[key] && presentNames(value[key].map((item) => item?.name)).join(', ');
    return value.ageMin
      ? intl.formatMessage(
          { id: 'publish.postItem.facebookAudienceTargeting.ageMinKey' },
          { age: value.ageMin },
        )
      : undefined;
  };
  return (
    <OptionFrame icon="target-audience" title={intl.formatMessage({ id: 'publish.audienceTargeting' })}>
      {FacebookConstants.TARGETING_KEYS.map((key) => {
        const text = textOf(key);
        // Both are tested because a missing list comes back from `textOf` just as it was, null or
        // undefined.
        if (text === undefined || text === null) return null;
        const label = intl.formatMessage(
          { id: 'publish.postItem.facebookAudienceTargeting.keys' },
          { type: key },
        );
        return <TargetingRow key={key} label={label} value={text} />;
      })}
    </OptionFrame>
  );
});
