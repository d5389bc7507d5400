export * from './commonUtilsIndex';
export * from './engageUtilsIndex';
export * from './mediaUtilsIndex';
export * from './organizationUtilsIndex';
export * from './publishUtilsIndex';
export * from './socialNetworkUtilsIndex';
export * from './trackingIndex';
export * from './workspaceUtilsIndex';
