import { act, renderHook } from '@testing-library/react-native';
import { ConfigContext } from '@/core/config/useConfig';
import { crashReports } from '@/platform/crashReports';
import { withoutSecrets } from '@/platform/crashReports/withoutSecrets';
import { productAnalytics } from '@/platform/productAnalytics';
import { AppConfig } from '../config/AppConfig';
import { AnalyticsProvider } from './AnalyticsProvider';
import { useAnalytics } from './useAnalytics';

jest.mock('@/platform/deviceFacts', () => ({ deviceFacts: { versionName: '2.1', buildNumber: '7' } }));
jest.mock('@/platform/crashReports', () => ({
  crashReports: { start: jest.fn(), setUser: jest.fn(), captureException: jest.fn() },
}));
jest.mock('@/platform/productAnalytics', () => ({
  productAnalytics: {
    start: jest.fn(),
    track: jest.fn(),
    setUserId: jest.fn(),
    setUserProperties: jest.fn(),
    setGroup: jest.fn(),
    reset: jest.fn(),
  },
}));

beforeEach(() => jest.clearAllMocks());

const start = (AMPLITUDE_API_KEY: string) =>
  renderHook(useAnalytics, {
    wrapper: ({ children }) => (
      <ConfigContext.Provider value={{ ...AppConfig, AMPLITUDE_API_KEY }}>
        <AnalyticsProvider>{children}</AnalyticsProvider>
      </ConfigContext.Provider>
    ),
  });

const use = ({ track, identify, group, reset }: ReturnType<typeof useAnalytics>) => {
  track('Planner Views Viewed', { category: 'Publish Post', props: { id: 'p1' } });
  identify('u1', { id: 'u2', plan: 'team' });
  group('o1', { size: 3 });
  reset();
};

it('reports events, the member and their organization under the right names, once started', () => {
  const { result, rerender } = start('key');
  const first = result.current;
  rerender({});
  expect(result.current).toBe(first);
  act(() => use(first));
  expect(productAnalytics.start).toHaveBeenCalledTimes(1);
  expect(productAnalytics.track).toHaveBeenCalledWith('Planner Views Viewed', {
    category: 'Publish Post',
    id: 'p1',
  });
  expect(productAnalytics.setUserId).toHaveBeenCalledWith('u1');
  expect(productAnalytics.setGroup).toHaveBeenCalledWith('organization', 'o1');
  expect(crashReports.start).toHaveBeenCalledTimes(1);
  expect(crashReports.start).toHaveBeenCalledWith({
    dsn: '',
    release: 'com.tallowmere.ios@2.1+7',
    distribution: '7',
  });
  expect(jest.mocked(crashReports.setUser).mock.calls).toEqual([[{ id: 'u2', plan: 'team' }], []]);
});

it('counts nothing without a key; crashes still name the member', () => {
  use(start('').result.current);
  for (const call of Object.values(productAnalytics)) expect(call).not.toHaveBeenCalled();
  expect(crashReports.setUser).toHaveBeenCalledWith({ id: 'u2', plan: 'team' });
});

it('lets no log line and no query travel with a crash', () => {
  expect(withoutSecrets({ category: 'console', data: { arguments: ['secret'] } })).toBeNull();
  expect(
    withoutSecrets({ category: 'xhr', data: { url: 'https://a/b?tokenId=t', status_code: 200 } }),
  ).toEqual({
    category: 'xhr',
    data: { url: 'https://a/b', status_code: 200 },
  });
});
