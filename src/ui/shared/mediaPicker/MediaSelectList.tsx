import { StyleSheet, View } from 'react-native';
import { deepMemo } from '../deepMemo';
import type { MediaProps } from '../media/Media';
import { MediaGridItem } from '../media/MediaGridItem';
import { SelectFlatList, type SelectFlatListProps } from '../selectList/SelectFlatList';
import { Touchable } from '../Touchable';
import { useTheme } from '../theme/useTheme';

interface ItemProps {
  media: MediaProps;
  isChecked: boolean;
  disabled?: boolean;
  onPress?: () => void;
}

// The tile tells its name; the picture on it would tell it again.
const UNNAMED = { accessibilityLabel: '' };

const toFileName = (url?: string | null) => url?.split(/[?#]/)[0].split('/').pop();

const Item = deepMemo(({ media, isChecked, disabled = false, onPress }: ItemProps) => {
  const { colors } = useTheme();
  const { altText, url } = 'media' in media ? media.media : media;
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={altText || toFileName(url)}
      accessibilityState={{ selected: isChecked, disabled }}
      disabled={disabled || !onPress}
      onPress={onPress}
      style={[
        styles.item,
        { borderColor: isChecked ? colors.primary : 'transparent' },
        disabled && styles.disabled,
      ]}
    >
      <View pointerEvents="none">
        <MediaGridItem {...media} imageProps={UNNAMED} videoProps={UNNAMED} style={styles.picture} />
      </View>
    </Touchable>
  );
});

interface Props<Data>
  extends Pick<
    SelectFlatListProps<Data>,
    'loading' | 'onEndReached' | 'onEndReachedThreshold' | 'disabled' | 'columnWrapperStyle'
  > {
  data: readonly Data[];
  /** Tells whether an item is the choice. */
  itemChecked: (item: Data) => boolean;
  /** What its tile shows; the item itself if not said otherwise. */
  extractMedia?: (item: Data) => MediaProps;
  onChange: (item: Data) => void;
}

const MediaSelectListRoot = <Data,>({
  data,
  itemChecked,
  extractMedia = (item) => item as unknown as MediaProps,
  onChange,
  columnWrapperStyle,
  ...list
}: Props<Data>) => (
  <SelectFlatList
    {...list}
    data={data}
    value={data.find(itemChecked)}
    itemChecked={itemChecked}
    onChange={onChange}
    numColumns={2}
    columnWrapperStyle={[styles.row, columnWrapperStyle]}
    keyExtractor={(_item, index) => String(index)}
    renderItem={({ item, isChecked, disabled, onPress }) => (
      <Item media={extractMedia(item)} isChecked={isChecked} disabled={disabled} onPress={onPress} />
    )}
  />
);

/** Pictures and films in two columns, of which one can be chosen. */
export const MediaSelectList = deepMemo(MediaSelectListRoot);

const styles = StyleSheet.create({
  row: { justifyContent: 'space-between' },
  item: { width: '49.5%', borderWidth: 3, borderRadius: 8, overflow: 'hidden' },
  picture: { width: '100%' },
  disabled: { opacity: 0.6 },
});
