export * from './channelPickersIndex';
export * from './tagPickersIndex';
export * from './userOrGroupPickersIndex';
