import { map } from 'rxjs';
import { ApiError } from './ApiError';

/** What many endpoints answer. */
export interface Data<Value> {
  data: Value;
}

const dataIf = <Value>(isReadable: (data: Value) => boolean) =>
  map((answer: Data<Value>) => {
    if (!isReadable(answer?.data)) throw new ApiError(new Error('The answer cannot be read.'));
    return answer.data;
  });

export const toData = <Value>() => dataIf<Value>((data) => data !== undefined);

/** For a list: whatever takes its place would break the page that shows it. */
export const toItems = <Item>() => dataIf<Item[]>(Array.isArray);
