import { createContext, type PropsWithChildren, useContext, useState } from 'react';
import { useConfig } from '@/core/config/useConfig';

export enum LoggerLevel {
  TRACE = 0,
  DEBUG = 1,
  INFO = 2,
  LOG = 3,
  WARN = 4,
  ERROR = 5,
  OFF = 7,
}

type Write = (...args: unknown[]) => void;

export interface Logger {
  trace: Write;
  debug: Write;
  info: Write;
  log: Write;
  warn: Write;
  error: Write;
}

const writer =
  (level: LoggerLevel, channel: keyof Logger, threshold: LoggerLevel): Write =>
  (...args) => {
    if (threshold > level) return;
    // Looked up at each call, so that a debugger or a test that replaces the channel sees the line.
    console[channel](`${new Date().toISOString()} [${LoggerLevel[level]}]`, ...args);
  };

export const createLogger = (threshold: LoggerLevel): Logger => ({
  trace: writer(LoggerLevel.TRACE, 'trace', threshold),
  debug: writer(LoggerLevel.DEBUG, 'debug', threshold),
  info: writer(LoggerLevel.INFO, 'info', threshold),
  log: writer(LoggerLevel.LOG, 'log', threshold),
  warn: writer(LoggerLevel.WARN, 'warn', threshold),
  error: writer(LoggerLevel.ERROR, 'error', threshold),
});

export const LoggerContext = createContext<{ level?: LoggerLevel }>({ level: LoggerLevel.OFF });

export const LoggerProvider = ({ children }: PropsWithChildren) => {
  const { IS_BUILD } = useConfig();
  const [value] = useState({ level: IS_BUILD ? LoggerLevel.ERROR : LoggerLevel.TRACE });
  return <LoggerContext.Provider value={value}>{children}</LoggerContext.Provider>;
};

/** One logger for the life of the component; outside the provider it is silent. */
export const useLogger = (): Logger => {
  const { level } = useContext(LoggerContext);
  const [logger] = useState(() => createLogger(level ?? LoggerLevel.TRACE));
  return logger;
};
