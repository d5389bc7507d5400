import { map } from 'rxjs';
import { ApiError } from './ApiError';

/** What many endpoints answer. */
export interface Data<Value> {
  data: Value;
}

export const toData = <Value>() =>
  map((answer: Data<Value>) => {
    if (answer?.data === undefined) throw new ApiError(new Error('The answer cannot be read.'));
    return answer.data;
  });
