interface Breadcrumb {
  category?: string;
  data?: { [key: string]: unknown };
}

/**
 * Cleans the trail that travels with a crash report. Log lines stay at home, as they hold what members write;
 * of an address only the part before its query goes, as sign-in links carry their secret there.
 */
export const withoutSecrets = <Crumb extends Breadcrumb>(crumb: Crumb): Crumb | null => {
  if (crumb.category === 'console') return null;
  const { data } = crumb;
  if (!data) return crumb;
  const cut = Object.entries(data).map(([key, value]) => [
    key,
    typeof value === 'string' ? value.replace(/[?#].*$/s, '') : value,
  ]);
  return { ...crumb, data: Object.fromEntries(cut) };
};
