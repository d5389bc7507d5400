interface StillOptions {
  headers?: Record<string, string>;
  /** A still made before under this name is used again. */
  cacheName?: string;
  /** Position in the video, in milliseconds. */
  time?: number;
}

/** Address of a picture taken from the video. Fails when none can be made. */
export type MakeVideoStill = (url: string, options: StillOptions) => Promise<string>;
