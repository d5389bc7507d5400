import { map } from 'rxjs';
import { isPlainRecord } from '@/shared/utils/isPlainRecord';
import { mendList } from '@/shared/utils/mendShape';
import { UnreadableAnswer } from './UnreadableAnswer';

/** What many endpoints answer. */
export interface Data<Value> {
  data: Value;
}

export const toData = <Value>() =>
  map((answer: Data<Value>) => {
    if (answer?.data === undefined) throw new UnreadableAnswer();
    return answer.data;
  });

/** For a list, which may come as an object that numbers its items. A page would break on nothing, or on a record. */
export const toItems = <Item>() =>
  map((answer: Data<Item[]>) => {
    const data: unknown = answer?.data;
    const items = isPlainRecord(data) && Object.keys(data).length > 0 ? mendList(data) : data;
    if (!items || isPlainRecord(items)) throw new UnreadableAnswer();
    return items as Item[];
  });
