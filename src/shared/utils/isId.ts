/** Whether there is a usable id: neither absent nor empty nor zero. */
export const isId = <T>(id: T): id is NonNullable<T> => Boolean(id);

export const hasIdSecond = <A, B>(pair: [A, B]): pair is [A, NonNullable<B>] => isId(pair[1]);

export const isNonNullable = <T>(value: T): value is NonNullable<T> => value !== null && value !== undefined;
