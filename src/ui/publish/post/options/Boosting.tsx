import { type AppIntl, useIntl } from '@/i18n/useIntl';
import type { PostBoost } from '@/shared/records/networkOptions';
import { getLifetimeBudget } from '@/shared/utils/posts/postContent';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { OptionFrame } from './OptionFrame';

// Formatting money without a code of this form throws.
const CURRENCY_CODE = /^[a-z]{3}$/i;

const formatBudget = (intl: AppIntl, boost: PostBoost) => {
  const budget = getLifetimeBudget(boost);
  const currency = boost.currency ?? '';
  return CURRENCY_CODE.test(currency)
    ? intl.formatNumber(budget, { style: 'currency', currency })
    : intl.formatNumber(budget);
};

/** How long a post is advertised, and for how much. */
export const Boosting = deepMemo(({ value }: { value: PostBoost }) => {
  const intl = useIntl();
  // The service may send an empty record for a post that is not advertised.
  if (Object.keys(value).length === 0) return null;
  return (
    <OptionFrame icon="boost-post" title={intl.formatMessage({ id: 'publish.postItem.boostPost.title' })}>
      <Text>
        {intl.formatMessage(
          { id: 'publish.postItem.boostPost.details' },
          { day: value.days ?? 0, budget: formatBudget(intl, value) },
        )}
      </Text>
    </OptionFrame>
  );
});
