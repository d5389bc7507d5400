import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { deepMemo } from '../deepMemo';
import type { PlainTextInputProps } from '../textInput/PlainTextInput';
import { MentionField } from './MentionField';
import { SuggestionsList, type SuggestionsListProps } from './SuggestionsList';
import { useMentionInput } from './useMentionInput';

export interface MentionsInputProps
  extends Omit<PlainTextInputProps, 'ref'>,
    Pick<SuggestionsListProps, 'users' | 'groups' | 'onlineMembers'> {
  /** With mentions as "{id}", as everything that `onChangeText` reports. */
  value?: string;
  sendButton?: ReactNode;
}

/** A text field in which members and groups can be mentioned. */
export const MentionsInput = deepMemo(
  ({ value, onChangeText, users, groups, onlineMembers, sendButton, ...rest }: MentionsInputProps) => {
    const { content, keyword, onSelect, inputProps } = useMentionInput({
      value,
      onChangeText,
      users,
      groups,
    });
    return (
      <View>
        <SuggestionsList
          keyword={keyword}
          onSelect={onSelect}
          users={users}
          groups={groups}
          onlineMembers={onlineMembers}
        />
        <View style={styles.row}>
          <MentionField {...rest} {...inputProps} content={content} containerStyle={styles.field} />
          {sendButton}
        </View>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', padding: 4 },
  field: { minHeight: 52, maxHeight: 100 },
});
