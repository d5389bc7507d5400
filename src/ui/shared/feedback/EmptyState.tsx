import { Image as PackagedImage } from 'expo-image';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Button } from '../buttons/Button';
import { LinkButton } from '../buttons/LinkButton';
import { deepMemo } from '../deepMemo';
import { Image } from '../media/Image';
import { Text } from '../Text';

export interface EmptyStateProps {
  /** A packaged picture, or the address of a remote one. */
  imageSource?: number | string;
  title?: string;
  actionTitle?: string;
  onAction?: () => void;
  hcArticleTitle?: string;
  hcArticleLink?: string;
}

const EMPTY_PICTURE: number = require('../../../../assets/pictures/empty-state.png');

/** What stands where a list has nothing to show. */
export const EmptyState = deepMemo(
  ({
    imageSource = EMPTY_PICTURE,
    title,
    actionTitle,
    onAction,
    hcArticleTitle,
    hcArticleLink,
  }: EmptyStateProps) => {
    const { width, height } = useWindowDimensions();
    const side = Math.min(width, height) / 4;
    const picture = { style: { width: side, height: side }, contentFit: 'contain' } as const;
    return (
      <View style={styles.column}>
        {typeof imageSource === 'string' ? (
          <Image {...picture} source={{ uri: imageSource }} />
        ) : (
          <PackagedImage {...picture} source={imageSource} />
        )}
        {title ? (
          <Text variant="titleLarge" style={styles.title}>
            {title}
          </Text>
        ) : null}
        {actionTitle ? (
          <Button mode="outlined" onPress={onAction}>
            {actionTitle}
          </Button>
        ) : null}
        {hcArticleTitle && hcArticleLink ? (
          <LinkButton url={hcArticleLink}>{hcArticleTitle}</LinkButton>
        ) : null}
      </View>
    );
  },
);

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: 16, padding: 24 },
  title: { textAlign: 'center' },
});
