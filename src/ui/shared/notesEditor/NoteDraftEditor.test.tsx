import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Subject } from 'rxjs';
import { drafts } from '@/core/drafts/drafts';
import { TranslateMessageProvider } from '@/i18n/TranslateMessageProvider';
import { PaperProviderWrapper } from '../theme/PaperProviderWrapper';
import { NoteDraftEditor } from './NoteDraftEditor';

const show = (editor: React.ReactElement) =>
  render(
    <TranslateMessageProvider locale="en">
      <PaperProviderWrapper dark={false}>{editor}</PaperProviderWrapper>
    </TranslateMessageProvider>,
  );
const pressSend = async () => {
  await act(async () => fireEvent.press(await screen.findByLabelText('Send now')));
};

it('takes a word that the keyboard adds after "send" for a part of the note that was sent', async () => {
  const draft = drafts.of('contact', 'note');
  draft.write({ text: 'Call ba', medias: [] });
  const answers: Subject<string>[] = [];
  const send = (text: string) => {
    answers.push(new Subject());
    draft.deliver(text, answers.at(-1)!).subscribe({ error: () => {} });
  };
  show(<NoteDraftEditor recordId="contact" onSubmit={({ story }) => send(story.text)} />);
  const sendThenFinishWord = async () => {
    await pressSend();
    // The field is closed to the member by then, but not to the keyboard.
    await act(async () => screen.getByLabelText(/^Start typing/).props.onChangeText('Call back'));
  };

  await sendThenFinishWord();
  await act(async () => answers[0].error(new Error('refused')));
  expect(draft.value?.text).toBe('Call back');

  await act(async () => draft.write({ text: 'Call ba', medias: [] }));
  await sendThenFinishWord();
  await act(async () => {
    answers[1].next('stored');
    answers[1].complete();
  });
  expect(draft.value?.text).toBe('');
});

it('sends nothing for a press on an empty note, unless it carries the actions of a macro', async () => {
  const send = jest.fn();
  const draft = drafts.of('conversation', 'note');
  draft.write({ text: ' \n', medias: [] });
  show(<NoteDraftEditor recordId="conversation" canUseMacro onSubmit={send} />);
  await pressSend();
  expect(send).not.toHaveBeenCalled();

  const macro = { id: 'close', actions: [{ type: 'conversationState' }] };
  await act(async () => draft.write({ text: '', medias: [], macro }));
  await pressSend();
  expect(send).toHaveBeenCalledTimes(1);
});
