import { StyleSheet } from 'react-native';
import type { PublishPost } from '@/shared/records/publishPost';
import { getPostStatusIcon } from '@/shared/utils/posts/postStatus';
import { Chip } from '@/ui/shared/Chip';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { usePostStatus } from './usePostStatus';
import { usePostStatusColor } from './usePostStatusColor';

type Props = Pick<PublishPost, 'state' | 'isDeleted'>;

/** How a post stands, as a chip. */
export const PostStatusLabel = deepMemo(({ state, isDeleted }: Props) => {
  const { fonts } = useTheme();
  const label = usePostStatus(state, isDeleted);
  const { color, backgroundColor } = usePostStatusColor(state, isDeleted);
  const { fontSize } = fonts.labelMedium;
  return (
    <Chip
      compact
      // Screen readers would hear the status twice, from the icon and from the text. It stays a part of its card.
      accessible={false}
      accessibilityLabel={label}
      avatar={
        <TlWebIcon
          name={getPostStatusIcon({ state, isDeleted })}
          size={16}
          color={color}
          accessibilityLabel={label}
        />
      }
      textStyle={[styles.label, { color, fontSize, lineHeight: fontSize }]}
      style={[styles.chip, { backgroundColor }]}
    >
      {label}
    </Chip>
  );
});

const styles = StyleSheet.create({
  chip: { borderRadius: 16, alignSelf: 'center' },
  // Room for what hangs below a line as high as its letters.
  label: { paddingVertical: 3 },
});
