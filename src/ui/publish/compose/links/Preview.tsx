import { StyleSheet, View } from 'react-native';
import type { LinkSettings } from '@/shared/records/publishPost';
import { urlHost } from '@/shared/utils/isSecureUrl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { Image } from '@/ui/shared/media/Image';
import { Text, type TextProps } from '@/ui/shared/Text';
import { useTheme } from '@/ui/shared/theme/useTheme';

interface Props {
  link: string;
  value: LinkSettings;
}

const Line = (props: TextProps) => <Text variant="labelSmall" ellipsizeMode="middle" {...props} />;

/** The card of a link, as small as it can be read. */
export const Preview = deepMemo(({ link, value: { title, description, medias, mediaUrl } }: Props) => {
  const { colors, roundness } = useTheme();
  const picture = medias?.[0] ? medias[0].thumbnailUrl : mediaUrl;
  return (
    <View style={styles.row}>
      {picture ? (
        <Image
          source={{ uri: picture }}
          contentFit="cover"
          accessibilityLabel={title ?? undefined}
          style={[styles.picture, { borderRadius: roundness }]}
        />
      ) : null}
      <View style={[styles.card, { borderColor: colors.outlineVariant, borderRadius: roundness }]}>
        <Line numberOfLines={1} style={styles.host}>
          {urlHost(link) ?? link}
        </Line>
        {title ? (
          <Line numberOfLines={1} style={styles.title}>
            {title}
          </Line>
        ) : null}
        {description ? (
          <Line numberOfLines={2} style={styles.description}>
            {description}
          </Line>
        ) : null}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8, height: 72, marginTop: 8, marginHorizontal: 16 },
  picture: { height: '100%', aspectRatio: 1 },
  card: { flex: 1, justifyContent: 'center', paddingHorizontal: 8, borderWidth: 1, overflow: 'hidden' },
  host: { fontSize: 10, textTransform: 'uppercase' },
  title: { fontSize: 10 },
  description: { fontSize: 8, lineHeight: 12 },
});
