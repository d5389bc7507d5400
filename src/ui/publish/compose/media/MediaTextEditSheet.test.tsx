import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { Subject } from 'rxjs';
import { ApiContainerContext } from '@/api/http/ApiContainerProvider';
import { MediaTexts } from '@/core/drafts/MediaTexts';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import type { MediaEntity } from '@/shared/records/media';
import { PaperProviderWrapper } from '@/ui/shared/theme/PaperProviderWrapper';
import { MediaTextEditSheet } from './MediaTextEditSheet';

jest.mock('@/ui/shared/sheet/BottomSheet');

it('whoever opens a text again while it is being saved can write on, and loses no word', () => {
  jest.useFakeTimers();
  const media = { id: 'm', altText: '' } as MediaEntity;
  const answer$ = new Subject<MediaEntity>();
  const container = { get: () => ({ updateItem: () => answer$ }) } as never;
  const store = createStore(() => ({ medias: { revision: 0 } }));
  const sheet = { spaceId: 's', media, type: 'editAltText', texts: new MediaTexts('m') } as const;
  const onSave = jest.fn();
  const dismiss = jest.fn();
  /** Each opening draws a new editor. */
  const draw = (opening: number) => (
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>
        <ApiContainerContext.Provider value={container}>
          <Provider store={store}>
            <MediaTextEditSheet key={opening} {...sheet} onSave={onSave} dismiss={dismiss} />
          </Provider>
        </ApiContainerContext.Provider>
      </PaperProviderWrapper>
    </TranslateMessageProvider>
  );
  const field = () => screen.getByLabelText('Add alternate text');
  const open = (opening: number) => {
    if (opening === 1) render(draw(opening));
    else screen.rerender(draw(opening));
    fireEvent.press(screen.getByText('Edit Alt text'));
  };

  open(1);
  fireEvent.changeText(field(), 'A cup');
  fireEvent.press(screen.getByText('Save'));
  open(2);
  fireEvent.changeText(field(), 'A cup of tea');
  act(() => answer$.next({ ...media, altText: 'A cup' }));
  expect(onSave).toHaveBeenCalledTimes(1);
  expect(dismiss).not.toHaveBeenCalled();
  open(3);
  expect(field().props.defaultValue).toBe('A cup of tea');
  jest.useRealTimers();
});
