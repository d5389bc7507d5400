import type { ReplyActionValue } from '@/shared/records/macro';

export const getInitialReplyValue = (): ReplyActionValue => ({ mode: 'preset', preset: { messages: [] } });
