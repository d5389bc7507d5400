import { StyleSheet, View } from 'react-native';
import { ChoiceRow, type ChoiceRowProps } from './ChoiceRow';
import { TlWebIcon } from './icon/TlWebIcon';
import { useTheme } from './theme/useTheme';

interface CheckboxItemProps extends ChoiceRowProps {
  status: 'checked' | 'unchecked' | 'indeterminate';
  /** The look is the same on both systems. */
  mode?: 'android' | 'ios';
}

export const CheckboxItem = ({ status, mode: _sameOnBoth, ...rest }: CheckboxItemProps) => {
  const { colors } = useTheme();
  const isMarked = status !== 'unchecked';
  const color = rest.disabled
    ? colors.onSurfaceDisabled
    : isMarked
      ? colors.primary
      : colors.onSurfaceVariant;
  return (
    <ChoiceRow
      {...rest}
      role="checkbox"
      checked={status === 'indeterminate' ? 'mixed' : isMarked}
      mark={
        <View
          style={[
            styles.box,
            { borderColor: color },
            isMarked && [styles.marked, { backgroundColor: color }],
          ]}
        >
          {isMarked && (
            <TlWebIcon
              name={status === 'checked' ? 'check' : 'remove'}
              size={16}
              color={colors.surface}
              allowFontScaling={false}
            />
          )}
        </View>
      }
    />
  );
};

const styles = StyleSheet.create({
  box: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 4,
  },
  marked: { borderWidth: 0 },
});
