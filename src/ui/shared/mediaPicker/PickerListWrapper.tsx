import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FormattedMessage } from '@/i18n/FormattedMessage';
import { useSafeAreaInsets } from '@/platform/safeArea';
import { Button } from '../buttons/Button';
import { deepMemo } from '../deepMemo';
import type { PickedMedia } from './PickedMedia';

/** What each source's list is given: the choice that is held for it. */
export interface PickerListProps {
  value?: PickedMedia;
  onChange: (picked?: PickedMedia) => void;
}

interface Props {
  render: (choice: PickerListProps) => ReactNode;
  onSelect: (picked: PickedMedia) => void;
}

/** Holds the member's choice until they confirm it. */
export const PickerListWrapper = deepMemo(({ render, onSelect }: Props) => {
  const { bottom } = useSafeAreaInsets();
  const [value, onChange] = useState<PickedMedia>();
  // While the sheet closes, the button can be tapped a second time.
  const isHandedOver = useRef(false);
  const select = (picked: PickedMedia) => {
    if (isHandedOver.current) return;
    isHandedOver.current = true;
    onSelect(picked);
  };
  return (
    <View style={[styles.column, { paddingBottom: bottom + 8 }]}>
      <View style={styles.list}>{render({ value, onChange })}</View>
      {value && (
        <Button mode="contained-tonal" onPress={() => select(value)} style={styles.button}>
          <FormattedMessage id="select" />
        </Button>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  column: { flex: 1, paddingHorizontal: 16 },
  list: { flex: 1, minHeight: 0 },
  button: { marginTop: 8 },
});
