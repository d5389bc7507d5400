import type { Page } from '@playwright/test';
import type { NavigationProp } from '@react-navigation/native';
import type { SpaceStackParamList } from '../../src/screens/routes';
import type { PageTools } from '../storeOfPage';
import type { Row } from './row';

const RUNS = 7;

const median = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!;

/** Opens conversations one after another, each until its thread is painted, and goes back. */
const openEach = (page: Page, ids: string[]) =>
  page.evaluate(async (conversationIds) => {
    const tools = globalThis as unknown as PageTools;
    const { navigation } = tools.findProps(
      (props) => props.navigation && (props.route as { name: string } | undefined)?.name === 'Dashboard',
    );
    const { goBack, navigate } = navigation as NavigationProp<SpaceStackParamList>;
    const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
    const times: { shown: number; service: number }[] = [];
    for (const conversationId of conversationIds) {
      performance.clearResourceTimings();
      const start = performance.now();
      const shown = await new Promise<number>((resolve) => {
        tools.onDraw = ({ allMessages }) => {
          if (!Array.isArray(allMessages) || allMessages.length === 0) return;
          tools.onDraw = undefined;
          // The second frame begins once the first one is on the screen.
          requestAnimationFrame(() => requestAnimationFrame(() => resolve(performance.now() - start)));
        };
        navigate('ConversationDetail', { conversationId });
      });
      await pause(500);
      const reads = performance
        .getEntriesByType('resource')
        .filter(
          ({ name }) => name.includes(conversationId) && !name.includes('reply_box'),
        ) as PerformanceResourceTiming[];
      const service =
        Math.max(...reads.map(({ responseEnd }) => responseEnd)) -
        Math.min(...reads.map(({ requestStart, startTime }) => requestStart || startTime));
      times.push({ shown, service });
      goBack();
      await pause(500);
    }
    return times;
  }, ids);

/** How soon a conversation can be read after a tap, beside what the service took of that time. */
export const measureConversations = async (page: Page, address: string, row: Row) => {
  await page.goto(`${address}/space_world/dashboard/engage`);
  await page.getByText(/^Open \([1-9]/).waitFor();
  await page.waitForTimeout(4_000);
  const ids = Array.from({ length: RUNS }, (_, i) => `conversation_en_${1_200 + i}`);
  const report = (name: string, times: Awaited<ReturnType<typeof openEach>>) =>
    row(
      name,
      `${median(times.map(({ shown }) => shown)).toFixed(0)} ms`,
      `the service took ${median(times.map(({ service }) => service)).toFixed(0)} ms`,
    );
  report('from a tap on a new conversation to its thread', await openEach(page, ids));
  report('from a tap on a held conversation to its thread', await openEach(page, ids));
};
