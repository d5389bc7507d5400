export const prepareCalendarForScreenReaders = () => {};
