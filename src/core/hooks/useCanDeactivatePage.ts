import { useNavigation, usePreventRemove } from '@/core/hooks/page';
import { useIntl } from '@/i18n/useIntl';
import { showAlert } from '@/platform/alert';
import { useIsPageInFront } from './useIsPageInFront';

/** Asks before a screen with unsaved changes is left. */
export const useCanDeactivatePage = (isDirty: boolean, onDiscard?: () => void) => {
  const navigation = useNavigation();
  const { formatMessage } = useIntl();
  const isInFront = useIsPageInFront();
  usePreventRemove(isDirty, ({ data }) => {
    // A page can be asked to go from behind another one.
    const wasInFront = isInFront();
    showAlert({
      title: formatMessage({ id: 'canDeactivatePage.alert.title' }),
      message: formatMessage({ id: 'canDeactivatePage.alert.description' }),
      cancelable: true,
      buttons: [
        { text: formatMessage({ id: 'canDeactivatePage.alert.cancel' }), style: 'cancel' },
        {
          text: formatMessage({ id: 'canDeactivatePage.alert.discard' }),
          style: 'destructive',
          onPress: () => {
            // A save ended while the question stood there, and closed the screen: now the one below would go.
            if (wasInFront && !isInFront()) return;
            onDiscard?.();
            // The very action that was held back: the screen knows it and lets it pass.
            navigation.dispatch(data.action);
          },
        },
      ],
    });
  });
};
