import type { ApiError } from '@/api/http/ApiError';
import type { NavigationGuardState } from '@/core/hooks/useNavigationGuardState';
import { useApiErrorText } from '@/ui/shared/feedback/useApiErrorText';

/** What the member reads of a fetch that has failed. */
export const useGuardText = ({ error, message }: NavigationGuardState) => {
  const toText = useApiErrorText();
  return error ? toText(error as ApiError) : message;
};
