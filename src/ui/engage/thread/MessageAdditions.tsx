import type { AssociatedMessage } from '@/shared/records/message';
import type { Tag } from '@/shared/records/tag';
import { useSelectorFor } from '@/store/core/hooks';
import { translateSelectors } from '@/store/workspace/translate/slice';
import { TagList } from '@/ui/shared/tags/TagList';
import { useMessageTaggings } from '../useMessageTaggings';
import { TranslatedText } from './TranslatedText';

interface Props {
  message: AssociatedMessage;
  tags: readonly Tag[];
}

const MAX_TAGS = 3;

/** What the team adds to a message: its tags and a translation. */
export const MessageAdditions = ({ message, tags }: Props) => {
  const text = message.content?.text ?? '';
  const taggings = useMessageTaggings(message);
  const translation = useSelectorFor(() => translateSelectors.itemById(text), [text]);
  return (
    <>
      {taggings.length > 0 && <TagList tags={tags} taggings={taggings} maxVisible={MAX_TAGS} />}
      {translation?.response.translatedText ? <TranslatedText translation={translation} /> : null}
    </>
  );
};
