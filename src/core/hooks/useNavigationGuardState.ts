import { useState } from 'react';

export enum NavigationGuardStateType {
  pending = 0,
  success = 1,
  failed = 2,
}

/** One fetch that a screen needs before it can show anything. */
export interface NavigationGuardState {
  type: NavigationGuardStateType;
  message?: string;
  /** Pages say it in the member's language, in place of its message. */
  error?: Error;
  /** The record, when the service says that it is gone or closed to the member. */
  goneId?: string;
}

export const failedGuard = (error: Error, goneId?: string): NavigationGuardState => ({
  type: NavigationGuardStateType.failed,
  message: error.message,
  error,
  goneId,
});

/** Pending at first, unless what the fetch would bring is already there. */
export const useNavigationGuardState = (isReady = false) =>
  useState<NavigationGuardState>({
    type: isReady ? NavigationGuardStateType.success : NavigationGuardStateType.pending,
  });

export const useValidateAllNavigationGuards = (...guards: NavigationGuardState[]) =>
  guards.every(({ type }) => type === NavigationGuardStateType.success);
