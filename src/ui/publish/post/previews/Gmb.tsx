/*
 * Draws a business post with its optional event, offer and button. `getGMBOptions` takes these
 * three from the content, and each is then drawn if present, around the same profile, media and
 * text parts that other previews use. The event stands above the text, the offer and the button
 * below it.
 */
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { GmbEvent, GmbOffer } from '@/shared/records/networkOptions';
import { getGMBOptions } from '@/shared/utils/posts/postContent';
import { LinkButton } from '@/ui/shared/buttons/LinkButton';
import { PicturedButton } from '@/ui/shared/buttons/PicturedButton';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { PostAttachments } from '../PostAttachments';
import { ContentText } from './ContentText';
import { PreviewContainer } from './PreviewContainer';
import { ProfileRow } from './ProfileRow';
import type { PreviewProps } from './previewPost';
import { SnHeader } from './SnHeader';

/**
 * `Date.parse` gives NaN for an empty string, so null, undefined and unreadable text all fail
 * alike. `Event` depends on this, as its dates are formatted without further checks.
 */
const isDate = (date: string | null | undefined): date is string => !Number.isNaN(Date.parse(date ?? ''));

const Event = ({ title, startDate, endDate }: GmbEvent) => {
  const intl = useIntl();
  // Filtering before joining keeps the separator away from a missing date: with a start alone, the
  // line is that date and time and nothing more. With neither, the string is empty and the line is
  // left out.
  const times = [startDate, endDate]
    .filter(isDate)
    .map((date) => `${intl.formatDate(date)} ${intl.formatTime(date)}`)
    .join(' -  ');
  return (
    <View>
      {title ? <Text variant="bodyLarge">{title}</Text> : null}
      {times ? <Text variant="bodySmall">{times}</Text> : null}
    </View>
  );
};

/**
 * Link, code and terms are independent, and each is left out when empty. The label of the code or
 * the terms goes with its value, so no label stands alone.
 */
const Offer = ({ redeemOnlineUrl, couponCode, termsConditions }: GmbOffer) => {
  const intl = useIntl();
  const { colors } = useTheme();
  return (
    <>
      {redeemOnlineUrl ? (
        <LinkButton url={redeemOnlineUrl}>
          {intl.formatMessage({ id: 'publish.postPreview.gmb.redeemOnline' })}
        </LinkButton>
      ) : null}
      {couponCode ? (
        <View style={[styles.coupon, { backgroundColor: colors.secondaryContainer }]}>
          <Text>{intl.formatMessage({ id: 'publish.postPreview.gmb.showCodeAtShop' })}</Text>
          <Text variant="titleMedium">{couponCode}</Text>
        </View>
      ) : null}
      {termsConditions ? (
        <View>
          <Text>{intl.formatMessage({ id: 'publish.postPreview.gmb.termsConditions' })}</Text>
          <Text>{termsConditions}</Text>
        </View>
      ) : null}
    </>
  );
};

export const Gmb = deepMemo(({ value, onMediaPreviewOpen }: PreviewProps) => {
  const intl = useIntl();
  // The two fallbacks let a post without content or without options pass as one with nothing set.
  // An offer is drawn only together with an event, whereas the button needs `cta` alone.
  const { event, offer, cta } = getGMBOptions(value.content ?? {}) ?? {};
  return (
    <PreviewContainer>
      <SnHeader socialNetwork={value.channel?.network} />
      <ProfileRow channel={value.channel} size={28} />
      <PostAttachments attachments={value.content?.attachments} onMediaPreviewOpen={onMediaPreviewOpen} />
      {event && <Event {...event} />}
      <ContentText value={value} />
      {event && offer && <Offer {...offer} />}
      {cta ? (
        <PicturedButton isContained>
          {intl.formatMessage({ id: 'publish.postPreview.gmb.cta' }, { type: cta })}
        </PicturedButton>
      ) : null}
    </PreviewContainer>
  );
});

const styles = StyleSheet.create({ coupon: { padding: 12, borderRadius: 8 } });
