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
}

export const useNavigationGuardState = () =>
  useState<NavigationGuardState>({ type: NavigationGuardStateType.pending });

export const useValidateAllNavigationGuards = (...guards: NavigationGuardState[]) =>
  guards.every(({ type }) => type === NavigationGuardStateType.success);
