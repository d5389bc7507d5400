/** Android's engine formats no range of dates: this names both ends in full, as a browser does with plain dates. */
export const installDateRanges = () => {
  const { prototype } = Intl.DateTimeFormat;
  if ('formatRange' in prototype) return;
  Object.assign(prototype, {
    formatRange(this: Intl.DateTimeFormat, start: Date | number, end: Date | number) {
      const [from, to] = [this.format(start), this.format(end)];
      const dash = this.resolvedOptions().locale.startsWith('ja') ? '～' : '\u2009–\u2009';
      return from === to ? from : `${from}${dash}${to}`;
    },
  });
};
