import { type ComponentType, isValidElement, memo } from 'react';
import { isDeepEqual } from '@/shared/utils/isDeepEqual';
import { isPlainRecord } from '@/shared/utils/isPlainRecord';

/** Elements are compared by what they draw: their own fields lead back into the whole component tree. */
export const arePropsDeepEqual = (a: unknown, b: unknown): boolean => {
  if (Object.is(a, b)) return true;
  if (isValidElement(a) || isValidElement(b)) {
    return (
      isValidElement(a) &&
      isValidElement(b) &&
      a.type === b.type &&
      a.key === b.key &&
      arePropsDeepEqual(a.props, b.props)
    );
  }
  if (Array.isArray(a) && Array.isArray(b)) {
    return a.length === b.length && a.every((item, index) => arePropsDeepEqual(item, b[index]));
  }
  if (isPlainRecord(a) && isPlainRecord(b)) {
    const keys = Object.keys(a);
    return (
      keys.length === Object.keys(b).length &&
      keys.every((key) => Object.hasOwn(b, key) && arePropsDeepEqual(a[key], b[key]))
    );
  }
  return a instanceof Date && b instanceof Date && isDeepEqual(a, b);
};

/**
 * Renders again only when a prop changed by its contents. Handlers count by identity: give a memoised
 * component stable ones, or it renders each time.
 */
// biome-ignore lint/suspicious/noExplicitAny: any props, also those of generic components
export const deepMemo = <C extends ComponentType<any>>(component: C): C =>
  memo(component, arePropsDeepEqual) as unknown as C;
