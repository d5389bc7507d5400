import { type PropsWithChildren, useEffect, useRef } from 'react';
import { AccessibilityInfo, StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';

// In a browser the toolkit says that a screen reader is always on, and the foldable calendar would then show a
// bare month without marks.
AccessibilityInfo.isScreenReaderEnabled = async () => false;

const HEAD = '[data-testid$=".staticHeader"]';
const HIDDEN_HEADS = '[data-testid*=".item_"][data-testid$=".header"]';
const ROLELESS = '[tabindex="0"]:not([role])';
const HANDLE = '[data-testid$=".knob"]';
const MONTHS = '[data-testid$=".calendarList.list"]';
const WEEKS = '[data-testid$=".weekCalendar"]';
const PAGES = '[data-testid*=".item_"][data-testid$=".container"], [data-testid*=".weekCalendar.week_"]';
const FOLDING = '[data-testid$=".expandableContainer"], [data-testid$=".expandableContainer"] > *';

function setNativeProps(this: HTMLElement, { style }: { style: { height?: number; opacity?: number } }) {
  if (style.height !== undefined) this.style.height = `${style.height}px`;
  if (style.opacity !== undefined) this.style.opacity = `${style.opacity}`;
}

/** Months and weeks that have scrolled by are still there, and keys would walk through all of their days. */
const watchPages = () =>
  new IntersectionObserver(
    (pages) => {
      for (const { target, isIntersecting } of pages) (target as HTMLElement).inert = !isIntersecting;
    },
    { threshold: 0.5 },
  );

/** The shown week lies over the month, folded or not: only the one that can be seen counts. */
const showEither = (months: HTMLElement, weeks: HTMLElement) => {
  const isFolded = getComputedStyle(weeks).opacity !== '0';
  if (months.inert !== isFolded) months.inert = isFolded;
  if (weeks.inert === isFolded) weeks.inert = !isFolded;
};

/**
 * Gives a browser what the library leaves to phones: a role for its controls, and a way to move what folds. The
 * library also calls its head a slider, inside of which nothing is read out, and keeps another one for each month
 * underneath.
 */
export const ReadableCalendar = ({ children }: PropsWithChildren) => {
  const intl = useIntl();
  const calendar = useRef<View>(null);
  const handleLabel = intl.formatMessage({ id: 'kit.foldCalendar' });
  useEffect(() => {
    const element = calendar.current as unknown as HTMLElement;
    const pages = watchPages();
    const layers = new MutationObserver(() => update());
    const update = () => {
      const months = element.querySelector<HTMLElement>(MONTHS);
      const weeks = element.querySelector<HTMLElement>(WEEKS)?.parentElement;
      if (!months || !weeks) return;
      layers.observe(weeks, { attributeFilter: ['class', 'style'] });
      showEither(months, weeks);
    };
    const complete = () => {
      for (const page of element.querySelectorAll(PAGES)) pages.observe(page);
      update();
      for (const head of element.querySelectorAll<HTMLElement>(HIDDEN_HEADS)) {
        head.style.visibility = 'hidden';
      }
      element.querySelector(HEAD)?.removeAttribute('role');
      for (const control of element.querySelectorAll(ROLELESS)) {
        control.setAttribute('role', 'button');
        const name = control.querySelector('[aria-label]')?.getAttribute('aria-label');
        if (name && !control.hasAttribute('aria-label')) control.setAttribute('aria-label', name);
      }
      element.querySelector(HANDLE)?.setAttribute('aria-label', handleLabel);
      for (const layer of element.querySelectorAll(FOLDING)) Object.assign(layer, { setNativeProps });
    };
    complete();
    // Months are drawn as they come near.
    const observer = new MutationObserver(complete);
    observer.observe(element, { childList: true, subtree: true });
    return () => {
      for (const watch of [observer, layers, pages]) watch.disconnect();
    };
  }, [handleLabel]);
  return (
    <View ref={calendar} style={styles.layer}>
      {children}
    </View>
  );
};

const styles = StyleSheet.create({ layer: { display: 'contents' } });
