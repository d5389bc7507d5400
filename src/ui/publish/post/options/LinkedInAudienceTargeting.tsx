/*
 * Lists the audience of a LinkedIn post, one labelled row for each trait that is set. `valuesOf`
 * yields a list of texts for a trait, which is joined with commas only when the row is made. The
 * rows follow the order of `TARGETING_KEYS`.
 */
import { useIntl } from '@/i18n/useIntl';
import { LinkedInConstants } from '@/shared/constants/LinkedInConstants';
import type { LinkedInTargeting } from '@/shared/records/networkOptions';
import { deepMemo } from '@/ui/shared/deepMemo';
import { OptionFrame } from './OptionFrame';
import { presentNames } from './presentNames';
import { TargetingRow } from './TargetingRow';

/** Who is shown the post on LinkedIn. */
export const LinkedInAudienceTargeting = deepMemo(({ value }: { value: LinkedInTargeting }) => {
  const intl = useIntl();
  // Staff counts have no names, so each range is put into words by a message. The other traits
  // hold records, of which those without a name are dropped.
  const valuesOf = (key: (typeof LinkedInConstants.TARGETING_KEYS)[number]) =>
    key === 'staffCountRanges'
      ? value.staffCountRanges?.map((sizes) =>
          intl.formatMessage({ id: 'publish.postItem.linkedinAudienceTargeting.staffCountKey' }, { sizes }),
        )
      : value[key] && presentNames(value[key].map((item) => item?.name));
  return (
    <OptionFrame icon="target-audience" title={intl.formatMessage({ id: 'publish.audienceTargeting' })}>
      {LinkedInConstants.TARGETING_KEYS.map((key) => {
        const values = valuesOf(key);
        // A missing list stays null or undefined through `valuesOf`, and has to be caught before
        // `join`.
        if (!values) return null;
        const label = intl.formatMessage(
          { id: 'publish.postItem.linkedinAudienceTargeting.keys' },
          { type: key },
        );
        return <TargetingRow key={key} label={label} value={values.join(', ')} />;
      })}
    </OptionFrame>
  );
});
