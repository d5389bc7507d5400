import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { ProjectSection } from '@/shared/records/project';
import { deepMemo } from '@/ui/shared/deepMemo';
import { PageIcon } from '@/ui/shared/icon/PageIcon';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import { Text } from '@/ui/shared/Text';
import { Touchable } from '@/ui/shared/Touchable';

interface Props {
  boardTitle: string;
  sections: readonly ProjectSection[];
  currentSectionId?: string;
  onSectionChange: (section: ProjectSection) => void;
}

const toId = ({ id }: ProjectSection) => id;
const toName = ({ name }: ProjectSection) => name;
const toIcon = ({ icon }: ProjectSection) => icon;

/** The name of a project and, below it, the open section, which leads to the others. */
export const BoardAppbarTitle = deepMemo(
  ({ boardTitle, sections, currentSectionId, onSectionChange }: Props) => {
    const { formatMessage } = useIntl();
    const title = formatMessage({ id: 'publish.planner.sectionsSelect.title' });
    const current = sections.find(({ id }) => id === currentSectionId);
    return (
      <SelectBottomSheet<ProjectSection>
        mode="custom"
        base={({ onPress }) => (
          <View>
            <Text variant="titleMedium" numberOfLines={1} accessibilityRole="header">
              {boardTitle}
            </Text>
            <Touchable
              accessibilityLabel={current?.name ? `${title}: ${current.name}` : title}
              hitSlop={TOUCH_ROOM}
              onPress={onPress}
              style={styles.section}
            >
              <PageIcon icon={current?.icon} size={12} />
              {current && (
                <Text variant="bodySmall" numberOfLines={1} selectable={false} style={styles.name}>
                  {current.name}
                </Text>
              )}
              <TlWebIcon name="chevron-down" size={12} />
            </Touchable>
          </View>
        )}
        bottomSheetTitle={title}
        items={sections}
        itemKeyExtractor={toId}
        isItemSelected={({ id }) => id === currentSectionId}
        renderItemLabel={toName}
        pageIconExtractor={toIcon}
        onItemPress={onSectionChange}
      />
    );
  },
);

/** The row is lower than a finger; the bar around it has room. */
const TOUCH_ROOM = { top: 12, bottom: 12, left: 8, right: 8 };

const styles = StyleSheet.create({
  section: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 4, maxWidth: '100%' },
  name: { flexShrink: 1 },
});
