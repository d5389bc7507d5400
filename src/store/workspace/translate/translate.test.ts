import { ApiError } from '@/api/http/ApiError';
import { createTestWorkspace } from '@/store/root/workspaceForTests';
import { appSettingsActions } from '@/unmounted/store/appSettings/actions';
import { translateActions } from './actions';
import { translateEpicBindings, translateSelectors } from './slice';

const SEND = 'TranslateApiService.getTranslateByText';
const { translate } = translateActions;

// Names that every record inherits are texts like any other.
it.each(['こんにちは', '', 'constructor', '__proto__'])('asks once for the text "%s"', (text) => {
  const { dispatch, answer, refuse, read, sentCount } = createTestWorkspace({
    translate: translateEpicBindings,
  });
  dispatch(translate(text));
  refuse(SEND, new ApiError(new Error('offline')));
  dispatch(translate(text), translate(text));
  answer(SEND, { translatedText: 'first' });
  answer(SEND, { translatedText: 'late' });
  dispatch(translate(text), translate(`${text} `));
  expect(sentCount(SEND)).toBe(4);
  expect(read(translateSelectors.itemById(text))?.response.translatedText).toBe('first');

  dispatch(appSettingsActions.updateLanguage('ja'));
  expect(read(translateSelectors.empty)).toBe(true);
});
