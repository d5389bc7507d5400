import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { PageIcon as PageIconRecord } from '@/shared/records/pageIcon';
import { createPageIconColor } from '@/shared/utils/pageIcon';
import { deepMemo } from '../deepMemo';
import { PageIcon } from '../icon/PageIcon';
import { SelectBottomSheet } from '../selectList/SelectBottomSheet';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { ColorGrid } from './ColorGrid';

interface Props {
  value: PageIconRecord;
  /** Receives an icon of type "color". */
  onChange: (icon: PageIconRecord) => void;
  title?: string;
  helperText?: string;
  base?: (props: { onPress: () => void }) => ReactNode;
}

/** Turns a picked colour into a page icon. */
export const ColorSelect = deepMemo(({ value, onChange, title, helperText, base }: Props) => {
  const intl = useIntl();
  const color = value?.type === 'color' ? value.color : undefined;
  const sheetTitle = title ?? intl.formatMessage({ id: 'colorSelect.sheetTitle' });
  const renderTrigger = ({ onPress }: { onPress: () => void }) => (
    <Touchable accessibilityLabel={sheetTitle} onPress={onPress} style={styles.trigger}>
      <PageIcon icon={createPageIconColor(color ?? '')} size={24} />
    </Touchable>
  );
  return (
    <SelectBottomSheet
      mode="custom"
      base={base ?? renderTrigger}
      bottomSheetTitle={sheetTitle}
      renderBottomSheet={({ dismiss }: { dismiss: () => void }) => (
        <>
          {helperText ? (
            <Text variant="titleMedium" style={styles.helper}>
              {helperText}
            </Text>
          ) : null}
          <ColorGrid
            value={color}
            onChange={(name) => {
              if (name !== color) onChange(createPageIconColor(name));
              dismiss();
            }}
          />
        </>
      )}
    />
  );
});

const styles = StyleSheet.create({
  trigger: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 8 },
  helper: { paddingHorizontal: 16, paddingBottom: 16, textAlign: 'center' },
});
