import { type ConfigType, dayjs } from '@/shared/utils/dayjs';

export const startOfWeek = (date: ConfigType) => dayjs(date).startOf('week').toDate();
export const endOfWeek = (date: ConfigType) => dayjs(date).endOf('week').toDate();
