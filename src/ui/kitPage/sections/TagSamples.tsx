/*
 * Shows tags as single chips, as a shortened list, as an editable block and as a picker over
 * 10,000 of them. Selections are arrays of tag ids, not tag records; the controls look the tags up
 * in the list they are given. Both selections are kept in state here and printed, so a change can
 * be checked.
 */
import { useState } from 'react';
import { Text } from '@/ui/shared/Text';
import { Tag } from '@/ui/shared/tags/Tag';
import { TagBottomSheet } from '@/ui/shared/tags/TagBottomSheet';
import { TagList } from '@/ui/shared/tags/TagList';
import { TagSelect } from '@/ui/shared/tags/TagSelect';
import { Sample, Samples } from '../Samples';
import { TAGS, toTag } from '../sampleWorkspace';

/**
 * Made once at module load, so renders reuse one array.
 */
const MANY_TAGS = Array.from({ length: 10_000 }, (_, index) => toTag(`Tag ${index + 1}`, index));
/**
 * The ids in the order of TAGS, used where everything is selected.
 */
const ALL = TAGS.map(({ id }) => id);

export const TagSamples = () => {
  const [chosen, setChosen] = useState(['t1', 't2']);
  const [ofMany, setOfMany] = useState<string[]>([]);
  // The shortened list gets all ids plus "unknown" with room for two, so it has to deal with an id
  // added by hand as well as with the overflow. The disabled block has no onChange.
  return (
    <Samples>
      <Sample row title="Chips">
        {TAGS.map((tag) => (
          <Tag key={tag.id} value={tag} />
        ))}
      </Sample>
      <Sample title="At most two, and the rest counted">
        <TagList tags={TAGS} value={[...ALL, 'unknown']} maxVisible={2} />
      </Sample>
      <Sample title="A block that changes with Done">
        <TagSelect title="Tags" tags={TAGS} value={chosen} onChange={setChosen} />
        <TagSelect title="Not yours to change" tags={TAGS} value={ALL} disabled />
        <Text testID="chosen-tags">{chosen.join(' ')}</Text>
      </Sample>
      <Sample title="10,000 tags">
        <TagBottomSheet label="Many tags" data={MANY_TAGS} value={ofMany} onChange={setOfMany} />
        <Text testID="chosen-of-many">{`Chosen: ${ofMany.length}`}</Text>
      </Sample>
    </Samples>
  );
};
