import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { ConversationParticipant } from '@/shared/records/conversation';
import { containsTerm } from '@/shared/utils/searchItems';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import { Touchable } from '@/ui/shared/Touchable';
import { ContactAvatar } from './ContactAvatar';

export interface ContactAppbarSelectProps {
  participants: readonly ConversationParticipant[];
  selectedParticipant?: ConversationParticipant;
  onSelectedParticpant: (contactId: string) => void;
}

interface ContactItemProps {
  participant?: ConversationParticipant;
  /** What a screen reader says in the place of a name. */
  label: string;
  onPress: () => void;
}

export const ContactItem = ({ participant, label, onPress }: ContactItemProps) => (
  <Touchable onPress={onPress} accessibilityLabel={participant?.name || label} style={styles.trigger}>
    <ContactAvatar showNameInline name={participant?.name ?? ''} picture={participant?.picture} />
    <TlWebIcon name="chevron-down" size={20} />
  </Touchable>
);

const toId = ({ id }: ConversationParticipant) => id;

const isNamedLike = ({ name }: ConversationParticipant, text: string) => containsTerm(name, text);

/** Turns to another customer of the same conversation. */
export const ContactAppbarSelect = deepMemo(
  ({ participants, selectedParticipant, onSelectedParticpant }: ContactAppbarSelectProps) => {
    const { formatMessage } = useIntl();
    const title = formatMessage({ id: 'engage.contactDetail.chooseContact' });
    return (
      <SelectBottomSheet
        mode="custom"
        base={({ onPress }) => (
          <ContactItem participant={selectedParticipant} label={title} onPress={onPress} />
        )}
        bottomSheetTitle={title}
        typeahead
        typeaheadPlaceholder={formatMessage({ id: 'engage.contactDetail.searchContact' })}
        typeaheadSearchFn={isNamedLike}
        items={participants}
        itemKeyExtractor={toId}
        selectedItem={selectedParticipant}
        renderItemLabel={({ name, picture }) => (
          <ContactAvatar showNameInline name={name} picture={picture} />
        )}
        onItemPress={({ id }) => onSelectedParticpant(id)}
      />
    );
  },
);

const styles = StyleSheet.create({
  trigger: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 48, flexShrink: 1, minWidth: 0 },
});
