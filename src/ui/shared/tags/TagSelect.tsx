import { useMemo } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Tag, Tagging } from '@/shared/records/tag';
import { BlockTitle } from '../BlockTitle';
import { Button } from '../buttons/Button';
import { deepMemo } from '../deepMemo';
import { TagBottomSheet } from './TagBottomSheet';
import { TagList } from './TagList';

interface Props {
  title?: string;
  /** The tags that are offered. */
  tags: readonly Tag[];
  /** Read when there is no `value`. */
  taggings?: readonly Tagging[];
  value?: string[];
  /** Receives the whole new selection when the member presses Done. */
  onChange?: (value: string[]) => void;
  disabled?: boolean;
  contentStyle?: StyleProp<ViewStyle>;
}

const MAX_VISIBLE = 4;

/** A record's tags under a title, with a button to change them. */
export const TagSelect = deepMemo(
  ({ title = '', tags, taggings, value, onChange, disabled = false, contentStyle }: Props) => {
    const intl = useIntl();
    const selected = useMemo(() => value ?? taggings?.map(({ tagId }) => tagId) ?? [], [value, taggings]);
    return (
      <>
        <BlockTitle
          left="tag"
          title={title}
          right={
            disabled ? undefined : (
              <TagBottomSheet data={tags} value={selected} onChange={onChange} delayedOnChange>
                {(open) => (
                  <Button compact onPress={open}>
                    {intl.formatMessage({ id: 'add' })}
                  </Button>
                )}
              </TagBottomSheet>
            )
          }
        />
        <TagList tags={tags} value={selected} maxVisible={MAX_VISIBLE} style={contentStyle} />
      </>
    );
  },
);
