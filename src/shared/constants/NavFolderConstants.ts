/** Ids of the folders that the service itself puts into the navigation areas. */
export const NavFolderConstants = {
  REPORT_SYSTEM_FOLDER_ID: 'reportDefault',
  MACRO_SYSTEM_FOLDER_ID: 'macroDefault',
  ENGAGE_SYSTEM_FOLDER_IDS: ['engageInboxView', 'engageInbox', 'brandKeyword'],
  PROJECT_SYSTEM_FOLDER_ID: 'project',
} as const;
