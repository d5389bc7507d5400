/** A day of the agenda; `title` is its key, "YYYY-MM-DD". */
export interface AgendaSection<Item = unknown> {
  title: string;
  data: readonly Item[];
}

export type AgendaRow<Section extends AgendaSection> =
  | { kind: 'header'; day: string; section: Section }
  | { kind: 'footer'; day: string; section: Section }
  | { kind: 'item'; day: string; section: Section; item: Section['data'][number]; index: number };

/** The days one under the other, as one flat list draws them. */
export const toAgendaRows = <Section extends AgendaSection>(
  sections: readonly Section[],
  /** A row without a height would keep the list searching for what fills the screen. */
  hasFooter: (section: Section) => boolean,
): AgendaRow<Section>[] =>
  sections.flatMap((section) => {
    const day = section.title;
    const rows: AgendaRow<Section>[] = [{ kind: 'header', day, section }];
    section.data.forEach((item, index) => {
      rows.push({ kind: 'item', day, section, item, index });
    });
    if (hasFooter(section)) rows.push({ kind: 'footer', day, section });
    return rows;
  });

/** Where a day begins; a day that is not listed leads to the next one that is, or to the last. */
export const findDayRow = <Section extends AgendaSection>(rows: AgendaRow<Section>[], day: string) => {
  const index = rows.findIndex((row) => row.kind === 'header' && row.day >= day);
  if (index >= 0) return index;
  return rows.findLastIndex((row) => row.kind === 'header');
};
