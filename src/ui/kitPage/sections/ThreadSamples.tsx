/*
 * Shows messages and a note as a thread draws them, and separately the actions that a message
 * offers. Nothing is really carried out: callbacks are made by one shared hook that writes their
 * name and arguments into a line of text at the top. Both pages use the same channels, tags and
 * macros, while the messages come from the thread entries.
 */
import { useCallback, useMemo, useState } from 'react';
import type { Macro } from '@/shared/records/macro';
import { MessageActions } from '@/ui/engage/messageActions/MessageActions';
import { MessageListItem, type ThreadItemProps } from '@/ui/engage/thread/MessageListItem';
import { Text } from '@/ui/shared/Text';
import { Sample, Samples } from '../Samples';
import { CHANNELS, MEMBERS, TAGS } from '../sampleWorkspace';
import { ACTION_SAMPLES, SAMPLE_MESSAGES, SAMPLE_NOTE } from './threadEntries';

/**
 * The icon is read with optional chaining, so an empty member list gives no icon instead of an
 * error.
 */
const createdBy = { id: 'u1', name: 'Ann Smith', icon: MEMBERS[0]?.user.icon };
/**
 * The first macro has actions and an author, the second neither, so both shapes reach the
 * components.
 */
const MACROS: Macro[] = [
  {
    id: 'm1',
    name: 'Thank and close',
    body: 'Thank you, {{first_name}}!',
    actions: [{ type: 'conversationState' }, { type: 'tagAdd', actionData: { tagAdd: ['t1', 't2'] } }],
    createdBy,
  },
  { id: 'm2', name: 'Only text', body: 'We are on it.' },
];

/** What was reported last stands at the top, for eyes and journeys. */
const useReport = () => {
  const [report, setReport] = useState('');
  // Takes a name first and returns the callback, which accepts any arguments: reportAs('copy')
  // called with "Hi" shows copy ["Hi"]. The arguments must be serializable as JSON. The empty
  // dependency list is enough because setReport never changes, and it keeps reportAs stable for
  // useMemo below.
  const reportAs = useCallback(
    (name: string) =>
      (...args: unknown[]) =>
        setReport(`${name} ${JSON.stringify(args)}`),
    [],
  );
  // The element is handed back for the caller to place; a report is state of the caller's hook, so
  // it renders that whole page again.
  return { reportAs, shown: <Text testID="reported">{report}</Text> };
};

/** Every look of a message; a long press opens its actions. */
export const ThreadSamples = () => {
  const { reportAs, shown } = useReport();
  // Made once per mount, as reportAs is stable. A report therefore renders the page again with the
  // same callbacks, and memoized items need not follow.
  const props = useMemo<ThreadItemProps>(
    () => ({
      profiles: CHANNELS,
      tags: TAGS,
      macros: MACROS,
      onMediaPreviewOpen: reportAs('media'),
      onMessageAction: reportAs('action'),
      onTranslate: reportAs('translate'),
      onSentimentChange: reportAs('sentiment'),
      onTagsUpdate: reportAs('tags'),
      onSelectMacroActions: reportAs('macro'),
      onCopyText: reportAs('copy'),
      onDeleteStory: reportAs('note'),
    }),
    [reportAs],
  );
  // Titles serve as keys, so they must differ among the sample messages. The note goes through the
  // same component and props as a message.
  return (
    <Samples>
      {shown}
      {SAMPLE_MESSAGES.map(({ title, message }) => (
        <Sample key={title} title={title}>
          <MessageListItem {...props} item={message} />
        </Sample>
      ))}
      <Sample title="A note">
        <MessageListItem {...props} item={SAMPLE_NOTE} />
      </Sample>
    </Samples>
  );
};

/** What a long press on a message offers, as far as the message allows it. */
export const MessageActionSamples = () => {
  const { reportAs, shown } = useReport();
  // Samples that don't say otherwise count as not HIPAA compliant. Here the callbacks are new at
  // each render, unlike the memoized props of the thread page.
  return (
    <Samples>
      {shown}
      {ACTION_SAMPLES.map(({ title, message, isHipaaCompliant = false }) => (
        <Sample key={title} title={title}>
          <MessageActions
            message={message}
            profiles={CHANNELS}
            tags={TAGS}
            macros={MACROS}
            isHipaaCompliant={isHipaaCompliant}
            onCopyText={reportAs('copy')}
            onMessageAction={reportAs('action')}
            onTranslate={reportAs('translate')}
            onTagsUpdate={reportAs('tags')}
            onSelectedMacro={reportAs('macro')}
            onSentimentChange={reportAs('sentiment')}
            onMessageDelete={reportAs('delete')}
          />
        </Sample>
      ))}
    </Samples>
  );
};
