export interface DeviceFacts {
  versionName: string;
  buildNumber: string;
  /** Model or board name, the same on every device of that model. */
  modelId: string;
  systemName: string;
}
