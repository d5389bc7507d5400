const partOf = (day: Date, part: 'weekday' | 'month') => day.toLocaleDateString('en-US', { [part]: 'long' });

/** How the planner's calendar names the day of this moment, when it is today. */
export const todayIn = (time: number) => {
  const day = new Date(time);
  return `today ${partOf(day, 'weekday')} ${day.getDate()} of ${partOf(day, 'month')} of ${day.getFullYear()}`;
};
