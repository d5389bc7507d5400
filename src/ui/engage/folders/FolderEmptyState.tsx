import { StyleSheet, View, type ViewProps } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { CommonConstants } from '@/shared/constants/CommonConstants';
import { LinkButton } from '@/ui/shared/buttons/LinkButton';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Text } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props extends ViewProps {
  type?: 'engage_create_views';
}

/** Says that folders are set up on the web, and leads to how. */
export const FolderEmptyState = deepMemo(({ type, style, ...rest }: Props) => {
  const { colors } = useTheme();
  const { formatMessage } = useIntl();
  return (
    <View {...rest} style={[styles.column, style]}>
      <Text variant="bodySmall" style={{ color: colors.secondary }}>
        {formatMessage({
          id:
            type === 'engage_create_views'
              ? 'engage.folderGroup.emptyState.createView'
              : 'engage.folderGroup.emptyState.text',
        })}
      </Text>
      <LinkButton variant="bodySmall" url={CommonConstants.HC_URL}>
        {formatMessage({ id: 'knowMore' })}
      </LinkButton>
    </View>
  );
});

const styles = StyleSheet.create({
  column: { alignItems: 'flex-start', paddingHorizontal: 28, paddingVertical: 8 },
});
