/** An answer that a member may well meet: a wrong password, a record that is gone. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    title: string,
    readonly details: object = {},
  ) {
    super(title);
  }
}

/** A request that the app must never send. The journey that caused it fails. */
export class Mistake extends Refusal {}

/** The record, or the answer that it does not exist. */
export const found = <T>(record: T | undefined, name = 'record'): T => {
  if (record === undefined) throw new Refusal(404, `This ${name} does not exist.`);
  return record;
};
