export const ChangelogConstants = {
  PRODUCT_AREAS: [
    'composePublishing',
    'planner',
    'engageInbox',
    'rulesAutomation',
    'assets',
    'reportsAnalytics',
    'settingsTeam',
    'billing',
    'notifications',
    'dezoVuzi',
    'ai',
    'mobileApp',
  ],
} as const;
