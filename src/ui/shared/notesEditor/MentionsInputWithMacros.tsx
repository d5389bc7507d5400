import { StyleSheet, View } from 'react-native';
import type { Macro, MacroAction } from '@/shared/records/macro';
import { Divider } from '../Divider';
import { deepMemo } from '../deepMemo';
import { MacroActionBar } from '../macros/MacroActionBar';
import { MacrosBottomSheet } from '../macros/MacrosBottomSheet';
import { MentionField } from './MentionField';
import type { MentionsInputProps } from './MentionsInput';
import { SuggestionsList } from './SuggestionsList';
import { useMentionInput } from './useMentionInput';

interface MentionsInputWithMacrosProps extends MentionsInputProps {
  macros?: readonly Macro[];
  /** The actions that travel with the text. */
  macroActions?: readonly MacroAction[] | null;
  onSelectMacro?: (macro: Macro) => void;
  /** Receives the remaining actions. */
  onRemoveMacroActions?: (actions: MacroAction[]) => void;
}

const NO_MACROS: readonly Macro[] = [];

/** The text field for mentions, with saved replies and their actions. */
export const MentionsInputWithMacros = deepMemo(
  ({
    value,
    onChangeText,
    users,
    groups,
    onlineMembers,
    sendButton,
    macros = NO_MACROS,
    macroActions,
    onSelectMacro,
    onRemoveMacroActions,
    ...rest
  }: MentionsInputWithMacrosProps) => {
    const { content, keyword, onSelect, inputProps } = useMentionInput({
      value,
      onChangeText,
      users,
      groups,
    });
    return (
      <View style={styles.column}>
        <SuggestionsList
          keyword={keyword}
          onSelect={onSelect}
          users={users}
          groups={groups}
          onlineMembers={onlineMembers}
        />
        <MentionField {...rest} {...inputProps} content={content} />
        {macroActions && macroActions.length > 0 && (
          <>
            <Divider />
            <MacroActionBar
              value={macroActions}
              onRemoveAllActions={() => onRemoveMacroActions?.([])}
              onRemoveAction={(type) =>
                onRemoveMacroActions?.(macroActions.filter((action) => action.type !== type))
              }
            />
            <Divider />
          </>
        )}
        <View style={styles.row}>
          <View style={styles.macros}>
            {macros.length > 0 && <MacrosBottomSheet macros={macros} onSelectedMacro={onSelectMacro} />}
          </View>
          {sendButton}
        </View>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  column: { minHeight: 180 },
  row: { flexDirection: 'row', alignItems: 'center', padding: 4 },
  macros: { flex: 1, alignItems: 'flex-start' },
});
