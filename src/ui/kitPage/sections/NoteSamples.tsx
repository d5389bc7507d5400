/*
 * Shows note editing and note display with fixed texts, so that mentions, markdown, attachments
 * and folding can be tried by hand or by a test. Two editors write into the shared drafts store
 * under separate record ids, and the text read back from the store is printed below them. The list
 * and conversation samples build their records through one helper that fills in whatever a sample
 * leaves out. Presses and deletions end up in local state, which is printed under a testID.
 */
import { useState } from 'react';
import { timer } from 'rxjs';
import { drafts } from '@/core/drafts/drafts';
import { useDraft } from '@/core/drafts/useDraft';
import type { Macro, MacroAction } from '@/shared/records/macro';
import type { Story } from '@/shared/records/story';
import { TransparentOverlay } from '@/ui/shared/media/TransparentOverlay';
import { CommentItem } from '@/ui/shared/notes/CommentItem';
import { NotesText } from '@/ui/shared/notes/NotesText';
import { TextWithMentions } from '@/ui/shared/notes/TextWithMentions';
import { NoteDraftEditor } from '@/ui/shared/notesEditor/NoteDraftEditor';
import { Text } from '@/ui/shared/Text';
import { Sample, Samples } from '../Samples';
import { GROUPS, MEMBERS, ONLINE } from '../sampleWorkspace';

/**
 * The same mention stands here twice, next to a bare link, a list, and HTML, picture and script
 * link syntax.
 */
const MARKDOWN = `Please **call** {u1} and {u1} today.
See https://example.com/refunds

- one
- two

<b>no markup</b> ![no picture](https://example.com/pixel.png) [no script](javascript:alert(1))`;
/**
 * One entry per occurrence, in the order of the text: {u1} appears twice in MARKDOWN, so it is
 * listed twice. No offset is given, so an entry is tied to its place by text and order alone. The
 * name holds quotes and angle brackets, which have to come out as plain characters.
 */
const MARKDOWN_TAGS = [
  { length: 4, text: '{u1}', displayText: 'Ann "A" <Smith>' },
  { length: 4, text: '{u1}', displayText: 'Ann "A" <Smith>' },
];
/**
 * The link runs straight into Japanese letters with no space between, and {u3} directly follows a
 * full stop, so neither can be found by looking for spaces.
 */
const JAPANESE = '詳しくはhttps://example.com/aをご覧ください。{u3}さん、確認をお願いします。';
/**
 * 46 characters repeated 12 times give 552, the long text for the folding sample.
 */
const LONG_TEXT = 'The tea arrived cold, and the cup was broken. '.repeat(12);

/**
 * The spread comes last, so a key that is passed wins even when it is null or empty: actor: null
 * removes the author and text: '' leaves only the attachments. Replacing text alone keeps
 * MARKDOWN_TAGS. The time is taken at the call, so a note made during a render is four hours old
 * at that render.
 */
const note = (story: Partial<Story>): Story => ({
  id: 'note',
  type: 'commentAdded',
  actor: { id: 'a1', name: 'Ann Smith', userId: 'u1' },
  createdAt: new Date(Date.now() - 4 * 3600 * 1000).toISOString(),
  text: MARKDOWN,
  textTags: MARKDOWN_TAGS,
  ...story,
});
/**
 * The picture travels inside its own address and needs no network. Encoding is required because
 * the # of the fill colour would otherwise begin the fragment and cut the SVG short.
 */
const photo = {
  type: 'photo',
  media: {
    imageSrc: `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" width="300" height="200"><rect width="300" height="200" fill="#4989f5"/></svg>')}`,
  },
};

/**
 * One macro with actions and one without, as actions may be left out.
 */
const MACROS: Macro[] = [
  {
    id: 'm1',
    name: 'Thanks',
    body: 'Thank you, {{first_name}}!',
    actions: [{ type: 'conversationClose' }, { type: 'tagAdd' }],
  },
  { id: 'm2', name: 'Only text', body: 'We are on it.' },
];
const Editor = ({ isMacroActions }: { isMacroActions?: boolean }) => {
  // Both editors are on the page together, so they need different ids; with one id they would
  // share a draft. The id is also the testID of the text below.
  const recordId = isMacroActions ? 'macro-note' : 'note';
  const draft = drafts.of(recordId, 'note');
  // The initializer is used for its effect, and its result is dropped. It runs at mount, before
  // useDraft reads the same draft in this render, and writes the sample text only if the draft has
  // no value, so an existing draft is kept.
  useState(() => draft.value ?? draft.write({ text: 'Hi {u1}, ask {g1} about {u9}. ', medias: [] }));
  const { value } = useDraft(recordId, 'note');
  // Stays undefined until the first change and may become null; both print as an empty line. The
  // two actions of 'Thanks' would print as "conversationClose tagAdd".
  const [actions, setActions] = useState<MacroAction[] | null>();
  return (
    <>
      <NoteDraftEditor
        recordId={recordId}
        onChange={({ macroActions }) => setActions(macroActions)}
        onSubmit={({ story }) => draft.deliver(story.text, timer(3000))}
        isMacroActions={isMacroActions}
        macros={MACROS}
        participant={{ name: 'Mary Major' }}
        users={MEMBERS}
        groups={GROUPS}
        onlineMembers={ONLINE}
      />
      <Text testID={recordId}>{value?.text ?? ''}</Text>
      {isMacroActions && (
        <Text testID="macro-actions">{actions?.map(({ type }) => type).join(' ') ?? ''}</Text>
      )}
    </>
  );
};

export const NoteSamples = () => {
  const [deleted, setDeleted] = useState(0);
  const [tag, setTag] = useState('');
  // The offsets in the plain text sample count whole characters, not UTF-16 units: with the emoji
  // as one, Ann starts at 6 and order at 20, while string indexes would give 7 and 21. The second
  // tag also replaces the word "order" by a longer display text.
  return (
    <Samples>
      <Sample title="Editor">
        <Editor />
      </Sample>
      <Sample title="Editor with macros">
        <Editor isMacroActions />
      </Sample>
      <Sample title="Notes in a list; a long press deletes">
        <CommentItem value={note({})} onDelete={() => setDeleted((count) => count + 1)} />
        <Text testID="deleted">{`Deleted: ${deleted}`}</Text>
        <CommentItem
          value={note({ external: true, text: 'From outside', actor: { id: 'a', name: 'Guest' } })}
        />
        <CommentItem value={note({ actor: null, text: 'Nobody wrote this', attachments: [photo] })} />
      </Sample>
      <Sample title="Notes in a conversation">
        <CommentItem widthConstrained value={note({ text: 'Short' })} />
        <CommentItem widthConstrained value={note({ external: true })} />
        <CommentItem widthConstrained value={note({ text: '', attachments: [photo, photo] })} />
      </Sample>
      <Sample title="Formatted text">
        <NotesText
          text={JAPANESE}
          textTags={[{ length: 4, text: '{u3}', displayText: '山田 健' }]}
          onTagPress={({ data }) => setTag(data.displayText ?? '')}
        />
        <Text testID="pressed-tag">{tag}</Text>
      </Sample>
      <Sample title="Plain text with tags; folded">
        <TextWithMentions
          text="😀 Ask Ann about the order."
          textTags={[
            { offset: 6, length: 3, text: 'Ann', link: 'https://example.com/ann' },
            { offset: 20, length: 5, displayText: 'ORDER 7' },
          ]}
        />
        <TextWithMentions text={LONG_TEXT} />
      </Sample>
      <Sample title="Controls over a picture">
        <TransparentOverlay style={{ padding: 12 }}>
          <Text>Uploading, 40 %</Text>
        </TransparentOverlay>
      </Sample>
    </Samples>
  );
};
