export { CUSTOM_FORMATTERS } from '@/i18n/customFormatters';
export * from '@/shared/utils/dayjs';
export { timerOp } from '@/shared/utils/timerOp';
export * from '@/store/core/operators';
