import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Attachment } from '@/shared/records/attachment';
import { LinkButton } from '../buttons/LinkButton';
import { deepMemo } from '../deepMemo';
import { TlWebIcon } from '../icon/TlWebIcon';
import { Text } from '../Text';

export const LocationAttachment = deepMemo(({ attachment }: { attachment: Attachment }) => {
  const intl = useIntl();
  const { url, title, location } = attachment;
  return (
    <View>
      <View style={styles.row}>
        <TlWebIcon name="location-targeting" size={18} />
        <Text>{intl.formatMessage({ id: 'attachmentDisplay.sharedLocation' })}</Text>
      </View>
      {url ? <LinkButton url={url}>{title}</LinkButton> : null}
      {location?.address ? <Text>{location.address}</Text> : null}
    </View>
  );
});

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 4 } });
