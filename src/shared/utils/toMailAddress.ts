/**
 * An e-mail address as it is sent. Phone keyboards leave a blank after a suggested one, and many a Japanese page shows
 * its own with a wide "＠".
 */
export const toMailAddress = (written: string | null | undefined) => (written ?? '').normalize('NFKC').trim();
