/** How far a record's own load has come. */
export enum EntityProgress {
  NOT_STARTED = 0,
  IN_PROGRESS = 1,
  SUCCESS = 2,
  FAIL = 3,
}
