import { useCallback, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { SnackbarDuration, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { useBottomSheetListContentContainerStyle } from '@/ui/shared/selectList/bottomSheetListStyles';
import { SelectBase } from '@/ui/shared/selectList/SelectBase';
import { SelectFlatList } from '@/ui/shared/selectList/SelectFlatList';
import { BottomSheet } from '@/ui/shared/sheet/BottomSheet';
import { BottomSheetTextInput } from '@/ui/shared/sheet/BottomSheetTextInput';
import { useBottomSheet } from '@/ui/shared/sheet/useBottomSheet';
import type { TextInputHandle } from '@/ui/shared/textInput/PlainTextInput';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  title: string;
  placeholder: string;
  value: readonly string[] | null | undefined;
  onChange: (items: string[]) => void;
  disabled?: boolean;
  error?: boolean;
  /** What is added for a written text; nothing for an empty one. */
  toItem?: (written: string) => string;
  /** Only Return adds an item, not closing the sheet: half a name may be somebody else's. */
  needsReturn?: boolean;
}

const withoutSpace = (written: string) => written.trim();

const NONE: string[] = [];
const SNAP_POINTS = ['90%'];

/** A field for names or words that the member writes, one after another; the latest stands first. */
export const WrittenItemsSelect = deepMemo(
  ({
    title,
    placeholder,
    value,
    onChange,
    disabled,
    error,
    toItem = withoutSpace,
    needsReturn = false,
  }: Props) => {
    const { formatList, formatMessage } = useIntl();
    const { colors } = useTheme();
    const [, tell] = useSnackbarV2({ duration: SnackbarDuration.LONG });
    const { ref, present } = useBottomSheet();
    const contentContainerStyle = useBottomSheetListContentContainerStyle();
    const items = value ?? NONE;
    // A sheet is drawn some keystrokes late: Return counts for what was written and added by then.
    const input = useRef<TextInputHandle>(null);
    const unfinished = useRef('');
    const [left, setLeft] = useState('');
    const latest = useRef(items);
    latest.current = items;

    const change = useCallback(
      (next: string[]) => {
        latest.current = next;
        onChange(next);
      },
      [onChange],
    );
    const add = () => {
      const item = toItem(unfinished.current);
      if (!item) return;
      unfinished.current = '';
      input.current?.clear();
      change([...new Set([item, ...latest.current])]);
    };
    /** It waits in the field, and the member hears that it does not count yet. */
    const leaveUnfinished = () => {
      const item = toItem(unfinished.current);
      setLeft(unfinished.current);
      if (item) tell(formatMessage({ id: 'compose.unfinishedItem' }, { item }));
    };
    const remove = useCallback(
      (removed: string) => {
        change(latest.current.filter((item) => item !== removed));
      },
      [change],
    );
    return (
      <>
        <SelectBase
          label={title}
          value={formatList(items, { type: 'conjunction' })}
          placeholder={placeholder}
          numberOfLines={2}
          error={error}
          disabled={disabled}
          onPress={present}
          style={styles.field}
        />
        <BottomSheet
          ref={ref}
          title={title}
          snapPoints={SNAP_POINTS}
          contentHeight={false}
          // Nobody looks for a last word that was written and is not there.
          onDismiss={needsReturn ? leaveUnfinished : add}
        >
          <View style={styles.column}>
            <View style={[styles.input, { backgroundColor: colors.surfaceContainerHigh }]}>
              <BottomSheetTextInput
                placeholder={placeholder}
                ref={input}
                value={left}
                onChangeText={(text) => {
                  unfinished.current = text;
                }}
                onSubmitEditing={add}
                submitBehavior="submit"
                returnKeyType="send"
                clearButtonMode="while-editing"
                autoCorrect={false}
                autoCapitalize="none"
              />
            </View>
            <SelectFlatList
              data={items}
              disabled={disabled}
              itemChecked={() => true}
              onChange={remove}
              keyExtractor={(_item: string, index: number) => String(index)}
              renderItem={({ item, isChecked, onPress }) => ({
                title: item,
                isChecked,
                accessibilityLabel: `${formatMessage({ id: 'delete' })}, ${item}`,
                right: ({ color }) => <TlWebIcon name="delete" color={color} />,
                disabled,
                onPress,
              })}
              contentContainerStyle={contentContainerStyle}
            />
          </View>
        </BottomSheet>
      </>
    );
  },
);

const styles = StyleSheet.create({
  field: { marginHorizontal: 16 },
  column: { flex: 1 },
  input: { marginHorizontal: 16, marginBottom: 8, paddingHorizontal: 16, borderRadius: 24 },
});
