export { coreEn } from '@/i18n/catalogs/coreEn';
export { coreJa } from '@/i18n/catalogs/coreJa';
export { mobileEn } from '@/i18n/catalogs/mobileEn';
export { mobileJa } from '@/i18n/catalogs/mobileJa';
