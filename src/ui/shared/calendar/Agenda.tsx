import { type ReactElement, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  type AgendaEntry,
  type AgendaSchedule,
  Agenda as LibraryAgenda,
  type AgendaProps as LibraryAgendaProps,
} from 'react-native-calendars';
import { useLogger } from '@/core/logger/logger';
import { dateFormatted } from '@/shared/utils/dateTexts';
import { deepMemo } from '../deepMemo';
import { Text } from '../Text';
import { useCalendarTheme } from './useCalendarTheme';
import './calendarLocale';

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
  const renderRow = (row: AgendaEntry | undefined) => {
    const item = row && itemsById.get(row.name);
    return item ? renderItem(item) : <View />;
  };
  const renderDay = (date?: Date, row?: AgendaEntry) => {
    logger.debug('renderDay', date, row);
    return (
      <View style={styles.fill}>
        <Text>{row?.day ?? (date && dateFormatted(date))}</Text>
        {renderRow(row)}
      </View>
    );
  };
  return (
    <View style={styles.fill}>
      <LibraryAgenda
        {...rest}
        theme={theme}
        items={rows}
        renderItem={renderRow}
        renderDay={renderDay}
        renderEmptyDate={(date?: Date) => renderDay(date)}
        renderEmptyData={() => <View />}
        rowHasChanged={(before: AgendaEntry, after: AgendaEntry) => before.name !== after.name}
      />
    </View>
  );
};

/** The library's own agenda over any records. */
export const Agenda = deepMemo(AgendaRoot);

const styles = StyleSheet.create({ fill: { flex: 1 } });
