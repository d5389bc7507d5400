import { type RefObject, useEffect } from 'react';
import type { ScrollView } from 'react-native';
import { useNavigation } from '@/core/hooks/page';

/** Every list of the toolkit. */
interface List {
  getScrollResponder: () => unknown;
}

/**
 * Leads to the top of a list in a drawer when the tab that shows it is pressed again. The toolkit's own hook does so only
 * on the drawer's first screen, and a new folder can take that place.
 */
export const useTopOnTabPress = (list: RefObject<List | null>) => {
  const navigation = useNavigation();
  useEffect(
    () =>
      navigation.getParent()?.addListener('tabPress' as never, () => {
        const view = list.current?.getScrollResponder() as ScrollView | undefined;
        if (navigation.isFocused()) view?.scrollTo({ y: 0, animated: true });
      }),
    [list, navigation],
  );
};
