// To be imported first: what surrounds a page that is opened without its widgets, so that `around` can play the member.
jest.mock('@/platform/deviceFacts', () => ({
  deviceFacts: { versionName: '1', buildNumber: '1', modelId: 'test', systemName: 'test' },
}));
jest.mock('@/platform/alert', () => ({
  showAlert: (alert: never) => {
    jest.requireActual('./around').around.alert = alert;
  },
}));
jest.mock('@/ui/shared/feedback/useSnackbar', () => {
  const { useCallback } = jest.requireActual('react');
  const { around } = jest.requireActual('./around');
  return {
    SnackbarDuration: {},
    useSnackbar: (text: string) => [null, useCallback(() => around.messages.push(text), [text])],
  };
});
jest.mock('@react-navigation/native', () => {
  const { around } = jest.requireActual('./around');
  const leave = () => {
    around.isLeft = true;
  };
  const navigation = {
    getState: () => ({ routes: [{ key: 'composer' }] }),
    isFocused: () => true,
    canGoBack: () => true,
    goBack: leave,
    dispatch: leave,
  };
  return {
    CommonActions: { navigate: () => ({}) },
    useRoute: () => ({ key: 'composer', params: around.params }),
    useNavigation: () => navigation,
    useIsFocused: () => true,
    usePreventRemove: (isHeld: boolean, onLeave: (event: object) => void) => {
      around.onLeave = isHeld ? () => onLeave({ data: { action: {} } }) : undefined;
    },
  };
});
