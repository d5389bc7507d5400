import { renderHook } from '@testing-library/react-native';
import { ConfigContext } from '@/core/config/useConfig';
import { AppConfig } from '../config/AppConfig';
import { LoggerProvider, useLogger } from './logger';

it.each([
  ['a release build writes errors only', true, ['error']],
  ['every other build writes all', false, ['trace', 'debug', 'info', 'log', 'warn', 'error']],
])('%s', (_what, IS_BUILD, expected) => {
  const written: string[] = [];
  const channels = ['trace', 'debug', 'info', 'log', 'warn', 'error'] as const;
  for (const channel of channels) {
    jest.spyOn(console, channel as 'log').mockImplementation((prefix, ...rest) => {
      expect(prefix).toMatch(new RegExp(`^\\d{4}-\\d\\d-\\d\\dT[\\d:.]+Z \\[${channel.toUpperCase()}\\]$`));
      expect(rest).toEqual([{ a: 1 }, 'b']);
      written.push(channel);
    });
  }
  const { result } = renderHook(useLogger, {
    wrapper: ({ children }) => (
      <ConfigContext.Provider value={{ ...AppConfig, IS_BUILD }}>
        <LoggerProvider>{children}</LoggerProvider>
      </ConfigContext.Provider>
    ),
  });
  for (const channel of channels) result.current[channel]({ a: 1 }, 'b');
  renderHook(useLogger).result.current.error('outside of the provider');
  jest.restoreAllMocks();
  expect(written).toEqual(expected);
});
