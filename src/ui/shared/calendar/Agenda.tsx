import { type ReactElement, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  type AgendaEntry,
  type AgendaSchedule,
  Agenda as LibraryAgenda,
  type AgendaProps as LibraryAgendaProps,
} from 'react-native-calendars';
import ReservationList, {
  type ReservationListProps,
} from 'react-native-calendars/src/agenda/reservation-list';
import { useLogger } from '@/core/logger/logger';
import { dateFormatted } from '@/shared/utils/dateTexts';
import { deepMemo } from '../deepMemo';
import { Text } from '../Text';
import { useCalendarTheme } from './useCalendarTheme';
import './calendarLocale';

/** React hands out new props at each drawing. The library takes them for a change, and would draw without end. */
class Reservations extends ReservationList {
  override componentDidUpdate(before: ReservationListProps) {
    const { items, topDay } = this.props;
    if (items !== before.items || topDay !== before.topDay) super.componentDidUpdate(before);
  }
}

const renderList = (props: ReservationListProps) => <Reservations {...props} />;

interface Props<Item> extends Omit<LibraryAgendaProps, 'items' | 'renderItem' | 'renderDay' | 'theme'> {
  data: readonly Item[];
  dateExtractor: (item: Item) => string | Date;
  idExtractor: (item: Item) => string;
  renderItem: (item: Item) => ReactElement;
}

const AgendaRoot = <Item,>({ data, dateExtractor, idExtractor, renderItem, ...rest }: Props<Item>) => {
  const theme = useCalendarTheme();
  const logger = useLogger();
  const { rows, itemsById } = useMemo(() => {
    const rowsPerDay: AgendaSchedule = {};
    for (const item of data) {
      const day = dateFormatted(dateExtractor(item));
      rowsPerDay[day] = [...(rowsPerDay[day] ?? []), { day, height: 1, name: idExtractor(item) }];
    }
    return { rows: rowsPerDay, itemsById: new Map(data.map((item) => [idExtractor(item), item])) };
  }, [data, dateExtractor, idExtractor]);
  const renderRow = (day: string, item?: Item) => (
    <View style={styles.fill}>
      <Text>{day}</Text>
      {item && renderItem(item)}
    </View>
  );
  return (
    <View style={styles.fill}>
      <LibraryAgenda
        {...rest}
        theme={theme}
        renderList={renderList}
        items={rows}
        renderItem={({ day, name }: AgendaEntry) => renderRow(day, itemsById.get(name))}
        // The library has a column for the day. Here it stands above each row.
        renderDay={(date?: Date, row?: AgendaEntry) => {
          logger.debug('renderDay', date, row);
          return <View />;
        }}
        renderEmptyDate={(date?: Date) => renderRow(date ? dateFormatted(date) : '')}
        renderEmptyData={() => <View />}
        rowHasChanged={(before: AgendaEntry, after: AgendaEntry) => before.name !== after.name}
      />
    </View>
  );
};

/** The library's own agenda over any records. */
export const Agenda = deepMemo(AgendaRoot);

const styles = StyleSheet.create({ fill: { flex: 1 } });
