import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useIntl } from '@/i18n/useIntl';
import { showAlert } from '@/platform/alert';

/** Asks before a screen with unsaved changes is left. */
export const useCanDeactivatePage = (isDirty: boolean, onDiscard?: () => void) => {
  const navigation = useNavigation();
  const { formatMessage } = useIntl();
  usePreventRemove(isDirty, ({ data }) =>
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
            onDiscard?.();
            // The very action that was held back: the screen knows it and lets it pass.
            navigation.dispatch(data.action);
          },
        },
      ],
    }),
  );
};
