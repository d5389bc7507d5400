import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import Animated, { useAnimatedRef } from 'react-native-reanimated';
import Sortable from 'react-native-sortables';
import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { MediaEntity } from '@/shared/records/media';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { Item } from './Item';
import { toMediaKeys } from './mediaOrder';
import { useReturnCount } from './useReturnCount';

interface Props {
  value: readonly MediaEntity[];
  spaceId: string;
  socialNetwork?: SocialNetwork;
  disabled?: boolean;
  onMove: (dragged: string, keys: readonly string[]) => void;
  onRemove: (key: string) => void;
  onItemChange: (media: MediaEntity) => void;
}

interface Tile {
  key: string;
  media: MediaEntity;
}

const GAP = 8;
const toKey = ({ key }: Tile) => key;

/** A row of tiles. One that is pressed long can be dragged to another place. */
export const MediaStrip = deepMemo(
  ({ value, spaceId, socialNetwork, disabled, onMove, onRemove, onItemChange }: Props) => {
    const { colors } = useTheme();
    const window = useWindowDimensions();
    const size = Math.min(window.width, window.height) / 3;
    const [isDragging, setDragging] = useState(false);
    const scroll = useAnimatedRef<Animated.ScrollView>();
    const tiles = useMemo(() => {
      const keys = toMediaKeys(value.map(({ id }) => id));
      return value.map((media, index) => ({ key: keys[index]!, media }));
    }, [value]);
    const renderTile = useCallback(
      ({ item: { key, media } }: { item: Tile }) => (
        <Item
          value={media}
          size={size}
          spaceId={spaceId}
          socialNetwork={socialNetwork}
          disabled={disabled}
          onChange={onItemChange}
          onRemove={() => onRemove(key)}
        />
      ),
      [disabled, onItemChange, onRemove, size, socialNetwork, spaceId],
    );
    return (
      <Animated.ScrollView
        ref={scroll}
        horizontal
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.row}
      >
        <Sortable.Grid
          // iOS sends no more touches to a list whose screen was covered by another one.
          key={useReturnCount()}
          data={tiles}
          keyExtractor={toKey}
          renderItem={renderTile}
          rows={1}
          rowHeight={size}
          columnGap={GAP}
          sortEnabled={!disabled}
          scrollableRef={scroll}
          // It would run at each frame from the start, whether anything moves or not.
          autoScrollEnabled={isDragging}
          autoScrollDirection="horizontal"
          activeItemOpacity={0.5}
          activeItemScale={1.05}
          inactiveItemOpacity={1}
          inactiveItemScale={1}
          showDropIndicator
          dropIndicatorStyle={{ ...styles.place, borderColor: colors.tertiary }}
          onDragStart={() => setDragging(true)}
          onDragEnd={({ key, indexToKey }) => {
            setDragging(false);
            onMove(key, indexToKey);
          }}
        />
      </Animated.ScrollView>
    );
  },
);

const styles = StyleSheet.create({
  row: { paddingHorizontal: 16 },
  place: { backgroundColor: 'transparent', borderWidth: 4, borderStyle: 'solid', borderRadius: 0 },
});
