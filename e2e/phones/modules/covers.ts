// What the system lays over the app for a while: its questions, and on Android the photo library.
import type { Disk } from './storage';

/** How long a member reads a question before they answer it. */
const READING_MS = 2_000;

type Parts = {
  isIos: boolean;
  disk: Disk;
  wait(milliseconds: number): Promise<void>;
  setInFront(isInFront: boolean, otherwise?: string): void;
};

export const createCovers = ({ isIos, disk, wait, setInFront }: Parts) => {
  const cover = async (milliseconds: number) => {
    setInFront(false, isIos ? 'inactive' : 'background');
    await wait(milliseconds);
    setInFront(true);
  };
  const questions = new Map<string, Promise<void>>();
  const show = async (name: string) => {
    await cover(READING_MS);
    disk.answered.add(name);
    questions.delete(name);
  };
  return {
    /** Comes back once the member has answered, now or at an earlier start. */
    ask: async (name: string) => {
      if (disk.answered.has(name)) return;
      if (!questions.has(name)) questions.set(name, show(name));
      await questions.get(name);
    },
    isAsking: () => questions.size > 0,
    openLibrary: () => (isIos ? wait(100) : cover(100)),
  };
};

export type Covers = ReturnType<typeof createCovers>;
