import { StyleSheet } from 'react-native';
import type { PostApprover } from '@/shared/records/publishPost';
import { Avatar } from '@/ui/shared/Avatar';
import { Chip } from '@/ui/shared/Chip';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  approver: PostApprover;
  isApproved: boolean;
}

/** Someone whose yes a step needs, and whether they have given it. */
export const Approver = deepMemo(({ approver: { name, picture }, isApproved }: Props) => {
  const { colors, fonts } = useTheme();
  return (
    <Chip
      compact
      avatar={<Avatar size={24} text={name ?? ''} imgSrc={picture} />}
      right={
        isApproved ? (
          <TlWebIcon name="circle-outlined-with-tick" size={16} color={colors.success} />
        ) : (
          <TlWebIcon name="info" size={16} color={colors.starRating} />
        )
      }
      textStyle={[fonts.bodySmall, { color: colors.onSurface }]}
      style={[styles.chip, { backgroundColor: colors.surface }]}
    >
      {name}
    </Chip>
  );
});

const styles = StyleSheet.create({ chip: { borderRadius: 16, paddingVertical: 2, paddingLeft: 4 } });
