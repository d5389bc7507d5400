export * from './commonUtilsIndex';
export * from './socialNetworkUtilsIndex';
export * from './trackingIndex';
export * from './workspaceUtilsIndex';
