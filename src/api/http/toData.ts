import { map } from 'rxjs';

/** What many endpoints answer. */
export interface Data<Value> {
  data: Value;
}

export const toData = <Value>() => map(({ data }: Data<Value>) => data);
