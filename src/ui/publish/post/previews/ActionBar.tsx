import { View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { Text } from '@/ui/shared/Text';
import { previewStyles } from './previewStyles';

const ACTIONS = [
  { action: 'like', place: previewStyles.start },
  { action: 'comment', place: previewStyles.center },
  { action: 'share', place: previewStyles.end },
] as const;

/** What a network's readers can do with a post; `glyphs` is how the names of its pictures begin. */
export const ActionBar = deepMemo(({ glyphs }: { glyphs: 'fb' | 'li' }) => {
  const intl = useIntl();
  return (
    <View style={previewStyles.actions}>
      {ACTIONS.map(({ action, place }) => (
        <View key={action} style={[previewStyles.action, place]}>
          {/* Large letters need the room. */}
          <TlWebIcon name={`${glyphs}-${action}`} size={16} allowFontScaling={false} />
          <Text variant="bodySmall" numberOfLines={1} style={previewStyles.name}>
            {intl.formatMessage({ id: `publish.postPreview.${action}` })}
          </Text>
        </View>
      ))}
    </View>
  );
});
