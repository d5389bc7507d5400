import { type ComponentType, createContext } from 'react';
import type { Macro, MacroAction } from '@/shared/records/macro';

/** What the notes editor needs of the saved replies, which belong to the inbox. */
export interface MacroTools {
  /** Lets the member pick a macro. */
  MacrosBottomSheet: ComponentType<{ macros: readonly Macro[]; onSelectedMacro: (macro: Macro) => void }>;
  /** Shows the actions that a text carries, and removes them. */
  MacroActionBar: ComponentType<{
    value: readonly MacroAction[];
    onRemoveAllActions: () => void;
    onRemoveAction: (type: string) => void;
  }>;
}

/** Whoever shows a notes editor with macros provides the tools. */
export const MacroToolsContext = createContext<MacroTools | null>(null);
