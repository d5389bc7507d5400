import { useBottomSheetInternal } from '@gorhom/bottom-sheet';
import type { BlurEvent, FocusEvent, TextInputProps } from 'react-native';

type FocusHandlers = Pick<TextInputProps, 'onFocus' | 'onBlur'>;

/** Tells the sheet around a text input, if there is one, to keep above the keyboard. */
export const useSheetKeyboard = ({ onFocus, onBlur }: FocusHandlers): FocusHandlers => {
  const sheet = useBottomSheetInternal(true);
  if (!sheet) return { onFocus, onBlur };
  const { animatedKeyboardState } = sheet;
  return {
    onFocus: (event: FocusEvent) => {
      const target = event.nativeEvent.target;
      animatedKeyboardState.set((state) => ({ ...state, target }));
      onFocus?.(event);
    },
    onBlur: (event: BlurEvent) => {
      const target = event.nativeEvent.target;
      // Another input of the sheet may have taken the keyboard over.
      if (animatedKeyboardState.get().target === target) {
        animatedKeyboardState.set((state) => ({ ...state, target: undefined }));
      }
      onBlur?.(event);
    },
  };
};
