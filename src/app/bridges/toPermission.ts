import { filter, from, type Observable, of } from 'rxjs';
import type { MessagingUserPermissionStatus } from '@/platform/permissions/MessagingUserPermissionStatus';
import type { PermissionAnswer } from '@/platform/permissions/Permissions';
import { isNonNullable } from '@/shared/utils/isId';

export const toPermission = (answer: PermissionAnswer): Observable<MessagingUserPermissionStatus> =>
  typeof answer === 'string' ? of(answer) : from(answer).pipe(filter(isNonNullable));
