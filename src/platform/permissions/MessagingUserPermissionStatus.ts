/** How the member answered when the app asked for a permission. */
export enum MessagingUserPermissionStatus {
  AUTHORIZED = 'AUTHORIZED',
  DENIED = 'DENIED',
}
