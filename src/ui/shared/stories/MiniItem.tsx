import { StyleSheet, View } from 'react-native';
import type { Member } from '@/shared/records/member';
import type { Story } from '@/shared/records/story';
import { deepMemo } from '../deepMemo';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';
import { StoryHeader } from './StoryHeader';
import { EntityStoryStyles } from './storyLook';
import { getChangeText } from './storyValues';

/** Who changed a record, and each changed field before and after. */
export const MiniItem = deepMemo(({ value, users = [] }: { value: Story; users?: readonly Member[] }) => {
  const { colors } = useTheme();
  return (
    <View style={EntityStoryStyles.content}>
      <StoryHeader value={value} />
      {value.changes?.map((change, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a story's changes never change
        <View key={index} style={styles.change}>
          <Text variant="bodySmall" style={EntityStoryStyles.medium}>
            {change.label || change.fieldName}
          </Text>
          {change.fieldName !== 'media' && (
            <View style={styles.values}>
              <View style={[styles.line, { backgroundColor: colors.outlineVariant }]} />
              <View style={styles.texts}>
                <Text variant="bodySmall">{getChangeText(change.previousValue, change, users)}</Text>
                <Text variant="bodySmall" style={{ color: colors.success }}>
                  {getChangeText(change.newValue, change, users)}
                </Text>
              </View>
            </View>
          )}
        </View>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  change: { marginLeft: 16, gap: 4 },
  values: { flexDirection: 'row', gap: 4 },
  line: { width: 1 },
  texts: { flex: 1 },
});
