import { memo, useMemo } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import type { Tagging, Tag as TagRecord } from '@/shared/records/tag';
import { CountItemsMore } from '../list/CountItemsMore';
import { Tag } from './Tag';

interface Props extends ViewProps {
  /** The tags that can be resolved. */
  tags: readonly TagRecord[];
  value?: readonly string[];
  /** Read when there is no `value`. */
  taggings?: readonly Tagging[];
  maxVisible?: number;
}

/** The tags of a record, with a count of those that do not fit. */
export const TagList = memo(({ tags, value, taggings, maxVisible, style, ...rest }: Props) => {
  const known = useMemo(() => new Map(tags.map((tag) => [tag.id, tag])), [tags]);
  const ids = value ?? taggings?.map(({ tagId }) => tagId) ?? [];
  const applied = ids.map((id) => known.get(id)).filter((tag) => tag !== undefined);
  if (applied.length === 0) return null;
  const shown = applied.slice(0, maxVisible);
  return (
    <View {...rest} style={[styles.row, style]}>
      {shown.map((tag) => (
        <Tag key={tag.id} value={tag} />
      ))}
      <CountItemsMore value={applied.length - shown.length} />
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 4 },
});
