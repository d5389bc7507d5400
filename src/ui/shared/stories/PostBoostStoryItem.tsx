import { View } from 'react-native';
import { type AppIntl, useIntl } from '@/i18n/useIntl';
import { openExternalUrl } from '@/platform/links';
import type { Story } from '@/shared/records/story';
import { currencyFractionDigits, getPrice } from '@/shared/utils/currencies';
import { isNonNullable } from '@/shared/utils/isId';
import { deepMemo } from '../deepMemo';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';
import { StoryHeader } from './StoryHeader';
import { EntityStoryStyles } from './storyLook';
import { TitledLine } from './TitledLine';

type Boost = NonNullable<Story['postBoosted']>;

/** Empty without an amount, or in a currency whose minor unit is unknown. */
const formatBudget = (intl: AppIntl, { lifetimeBudget, currency }: Boost) =>
  !isNonNullable(lifetimeBudget) || !currency || currencyFractionDigits(currency) === undefined
    ? ''
    : intl.formatNumber(getPrice(lifetimeBudget, currency), { style: 'currency', currency });

const formatEnd = (intl: AppIntl, { endTime }: Boost) =>
  endTime && !Number.isNaN(Date.parse(endTime)) ? intl.formatDate(endTime) : '';

/** Who boosted a post, with budget and end, or why it failed. */
export const PostBoostStoryItem = deepMemo(
  ({ value, isFailed = false }: { value: Story; isFailed?: boolean }) => {
    const intl = useIntl();
    const { colors } = useTheme();
    const boost = value.postBoosted ?? {};
    return (
      <View style={EntityStoryStyles.content}>
        <StoryHeader value={value} />
        {isFailed ? (
          <Text variant="bodySmall" style={EntityStoryStyles.medium}>
            {value.postBoostFailed?.failureReason}
          </Text>
        ) : (
          <>
            <TitledLine
              title={intl.formatMessage({ id: 'entityStories.postBoost.totalBudget' })}
              text={formatBudget(intl, boost)}
            />
            <TitledLine
              title={intl.formatMessage({ id: 'entityStories.postBoost.endDate' })}
              text={formatEnd(intl, boost)}
            />
            {boost.adsManagerUrl && (
              <Text
                variant="bodySmall"
                accessibilityRole="link"
                onPress={() => openExternalUrl(boost.adsManagerUrl)}
                style={{ color: colors.primary, paddingVertical: 14 }}
              >
                {intl.formatMessage({ id: 'entityStories.postBoost.adsManagerLink' })}
              </Text>
            )}
          </>
        )}
      </View>
    );
  },
);
