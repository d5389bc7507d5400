import { map } from 'rxjs';
import { isPlainRecord } from '@/shared/utils/isPlainRecord';
import { mendList } from '@/shared/utils/mendShape';
import { ApiError } from './ApiError';

/** What many endpoints answer. */
export interface Data<Value> {
  data: Value;
}

const unreadable = () => new ApiError(new Error('The answer cannot be read.'));

export const toData = <Value>() =>
  map((answer: Data<Value>) => {
    if (answer?.data === undefined) throw unreadable();
    return answer.data;
  });

/** For a list, which may come as an object that numbers its items. A page would break on nothing, or on a record. */
export const toItems = <Item>() =>
  map((answer: Data<Item[]>) => {
    const data: unknown = answer?.data;
    const items = isPlainRecord(data) && Object.keys(data).length > 0 ? mendList(data) : data;
    if (!items || isPlainRecord(items)) throw unreadable();
    return items as Item[];
  });
