import { CommonConstants } from '@/shared/constants/CommonConstants';

/** Digits of a currency's minor unit; absent for an unknown code. */
export const currencyFractionDigits = (currency: string): number | undefined =>
  CommonConstants.CURRENCY_BASE_DEFINITIONS[currency.toUpperCase()];

/** An amount in minor units (cents) as one in major units (dollars); NaN for an unknown currency. */
export const getPrice = (amount: number, currency: string): number =>
  amount / 10 ** (currencyFractionDigits(currency) ?? Number.NaN);
