// Objects that live on the native side and are called from the app's.
import type { Props } from '../views';

type Listener = (...args: unknown[]) => void;

/** Tells its listeners; each of them can leave. */
export class NativeObject {
  private listeners = new Map<string, Set<Listener>>();

  addListener(event: string, listener: Listener) {
    this.listeners.set(event, (this.listeners.get(event) ?? new Set()).add(listener));
    return { remove: () => this.removeListener(event, listener) };
  }

  removeListener(event: string, listener: Listener) {
    this.listeners.get(event)?.delete(listener);
  }

  removeAllListeners(event: string) {
    this.listeners.delete(event);
  }

  emit(event: string, ...args: unknown[]) {
    for (const listener of this.listeners.get(event) ?? []) listener(...args);
  }

  listenerCount(event: string) {
    return this.listeners.get(event)?.size ?? 0;
  }

  release() {}
}

/** A film that is always ready. */
class VideoPlayer extends NativeObject {
  status = 'readyToPlay';
  playing = false;

  constructor(readonly source: Props) {
    super();
  }

  play() {
    this.playing = true;
    this.emit('playingChange', { isPlaying: true });
  }

  pause() {
    this.playing = false;
    this.emit('playingChange', { isPlaying: false });
  }
}

export const expoObjects = {
  EventEmitter: NativeObject,
  SharedObject: NativeObject,
  SharedRef: NativeObject,
  NativeModule: NativeObject,
};

export const ExpoVideo = { VideoPlayer };
