import { FlashList, type FlashListProps, type FlashListRef, type ViewToken } from '@shopify/flash-list';
import {
  type ComponentType,
  type ReactNode,
  startTransition,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { CalendarContext } from 'react-native-calendars';
import { dateFormatted } from '@/shared/utils/dateTexts';
import { deepMemo } from '../deepMemo';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';
import { type AgendaRow, type AgendaSection, findDayRow, toAgendaRows } from './agendaRows';

export interface AgendaListProps<Item, Section extends AgendaSection<Item>> {
  sections: readonly Section[];
  renderItem: (info: { item: Item; index: number; section: Section }) => ReactNode;
  keyExtractor?: (item: Item, index: number) => string;
  renderSectionHeader?: (day: string) => ReactNode;
  renderSectionFooter?: (info: { section: Section }) => ReactNode;
  ItemSeparatorComponent?: ComponentType | null;
  SectionSeparatorComponent?: ComponentType | null;
  stickySectionHeadersEnabled?: boolean;
  /** The agenda scrolls without moving the calendar's date. */
  avoidDateUpdates?: boolean;
  sectionStyle?: StyleProp<ViewStyle>;
  dayFormatter?: (day: string) => string;
  /** The list draws what is near the screen, whatever is asked for. */
  initialNumToRender?: number;
  theme?: object;
  ListEmptyComponent?: FlashListProps<unknown>['ListEmptyComponent'];
}

const VIEWABILITY = { itemVisiblePercentThreshold: 10 };

/** As many as fill a screen: the list would draw two at a time, and measure them all each time. */
const FIRST_ROWS = { initialDrawBatchSize: 12 };

/**
 * While the list still goes to its first day, it does not make up for the height of rows that come in above: the day would
 * jump. These are drawn afterwards, as far as this beyond the screen.
 */
const DRAWN_BEYOND = 250;
const ARRIVED_MS = 200;

const formatDay = (day: string) => dateFormatted(day);

const AgendaListRoot = <Item, Section extends AgendaSection<Item>>({
  sections,
  renderItem,
  keyExtractor,
  renderSectionHeader,
  renderSectionFooter,
  ItemSeparatorComponent: ItemSeparator,
  SectionSeparatorComponent: SectionSeparator,
  stickySectionHeadersEnabled = true,
  avoidDateUpdates,
  sectionStyle,
  dayFormatter = formatDay,
  ListEmptyComponent,
}: AgendaListProps<Item, Section>) => {
  type Row = AgendaRow<Section>;
  const { colors } = useTheme();
  const { date, setDate, updateSource } = useContext(CalendarContext);
  const list = useRef<FlashListRef<Row>>(null);
  const rows = useMemo(
    () => toAgendaRows(sections, (section) => Boolean(renderSectionFooter?.({ section }))),
    [sections, renderSectionFooter],
  );
  const dayIndex = findDayRow(rows, date);
  const hasRows = rows.length > 0;
  // biome-ignore lint/correctness/useExhaustiveDependencies: it counts when the first days are there, and not again
  const firstIndex = useMemo(() => Math.max(dayIndex, 0), [hasRows]);
  // Another one when the date changes, and when days arrive that lie nearer to it.
  const shownDay = rows[dayIndex]?.day;
  // Days that pass by while the list moves by itself are nobody's choice.
  const isDragged = useRef(false);
  /** The day that a drag has last told to the calendar, which may not show it yet. */
  const toldDay = useRef<string>(undefined);
  const latest = useRef({ date, setDate, avoidDateUpdates });
  latest.current = { date, setDate, avoidDateUpdates };

  const isFirstDay = useRef(true);
  // biome-ignore lint/correctness/useExhaustiveDependencies: rows that come in above the shown day move nothing
  useEffect(() => {
    const isFirst = isFirstDay.current;
    isFirstDay.current = false;
    // The member has just dragged the list there.
    if (updateSource === ('listDrag' as typeof updateSource)) return;
    toldDay.current = undefined;
    if (isFirst || dayIndex < 0) return;
    isDragged.current = false;
    void list.current?.scrollToIndex({ index: dayIndex, animated: true });
  }, [date, shownDay, updateSource]);

  const reportTopDay = useRef(({ viewableItems }: { viewableItems: ViewToken<Row>[] }) => {
    const top = viewableItems.find(({ isViewable }) => isViewable)?.item;
    const current = latest.current;
    if (!top || current.avoidDateUpdates || !isDragged.current) return;
    if (top.day === (toldDay.current ?? current.date)) return;
    toldDay.current = top.day;
    // The calendar draws all its months for each day that passes by. That must not hold up the finger.
    startTransition(() => current.setDate(top.day, 'listDrag' as typeof updateSource));
  }).current;

  // The same function while the date changes: otherwise a drag would draw every row again for each day it passes.
  const drawRow = useCallback(
    ({ item: row }: { item: Row }) => {
      if (row.kind === 'header') {
        const header = renderSectionHeader?.(row.day) ?? (
          // Sticky days cover the rows that pass beneath.
          <View style={[styles.header, { backgroundColor: colors.surface }]}>
            <View style={[styles.label, { backgroundColor: colors.secondaryContainer }, sectionStyle]}>
              <Text variant="labelLarge" accessibilityRole="header" style={styles.day}>
                {dayFormatter(row.day)}
              </Text>
            </View>
          </View>
        );
        return <View>{header}</View>;
      }
      if (row.kind === 'footer') return <View>{renderSectionFooter?.({ section: row.section })}</View>;
      const isLast = row.index === row.section.data.length - 1;
      return (
        <View>
          {row.index === 0 && SectionSeparator && <SectionSeparator />}
          {renderItem({ item: row.item as Item, index: row.index, section: row.section })}
          {isLast ? SectionSeparator && <SectionSeparator /> : ItemSeparator && <ItemSeparator />}
        </View>
      );
    },
    [
      colors,
      dayFormatter,
      ItemSeparator,
      renderItem,
      renderSectionFooter,
      renderSectionHeader,
      SectionSeparator,
      sectionStyle,
    ],
  );

  const [drawDistance, setDrawDistance] = useState(0);
  const drawBeyond = () => void setTimeout(setDrawDistance, ARRIVED_MS, DRAWN_BEYOND);

  const noteDrag = () => {
    isDragged.current = true;
  };
  const drags = { onTouchMove: noteDrag, onWheel: noteDrag, onKeyDown: noteDrag };
  return (
    <View {...drags} style={styles.fill}>
      <FlashList
        ref={list}
        // Days that arrive later: an empty list has forgotten where to begin.
        key={String(hasRows)}
        data={rows}
        renderItem={drawRow}
        getItemType={(row) => row.kind}
        keyExtractor={(row) =>
          row.kind === 'item'
            ? `${row.day} ${keyExtractor?.(row.item as Item, row.index) ?? row.index}`
            : `${row.day} ${row.kind}`
        }
        stickyHeaderIndices={
          stickySectionHeadersEnabled
            ? rows.flatMap((row, index) => (row.kind === 'header' ? [index] : []))
            : undefined
        }
        initialScrollIndex={firstIndex}
        overrideProps={FIRST_ROWS}
        drawDistance={drawDistance}
        onLoad={drawBeyond}
        viewabilityConfig={VIEWABILITY}
        onViewableItemsChanged={reportTopDay}
        ListEmptyComponent={ListEmptyComponent}
      />
    </View>
  );
};

/** The days of a calendar one under the other. It follows the calendar's date, and moves it when dragged. */
export const AgendaList = deepMemo(AgendaListRoot);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { flexDirection: 'row', paddingHorizontal: 16, paddingTop: 12, paddingBottom: 4 },
  label: { paddingHorizontal: 12, paddingVertical: 4, borderRadius: 14 },
  day: { textTransform: 'capitalize' },
});
