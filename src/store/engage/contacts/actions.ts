import type { ChannelAssociation, Contact } from '@/shared/records/contact';
import { entityActionsBuilder, requestActions } from '@/store/core/actions';

export type ContactProfile = { contactId: string; channelId: string; externalId: string };
export type ContactAssociation = { contactId: string; association: ChannelAssociation };

export const contactsActions = {
  ...entityActionsBuilder('@contacts')<Contact>(),

  ...requestActions('@contacts/fetchItem')<string, Contact, { meta: { restart?: boolean } | undefined }>(),
  ...requestActions('@contacts/updateItem')<{ id: string; updates: Partial<Contact> }, Contact>(),
  ...requestActions('@contacts/updateTags')<{ id: string; tags: string[] }, Contact>(),
  ...requestActions('@contacts/updateCustomProperty')<
    { entityId: string; fieldId: string; value: unknown },
    Contact
  >(),
  ...requestActions('@contacts/banUser')<ContactProfile & { isBanned: boolean }, ContactAssociation>(),
  ...requestActions('@contacts/followUser')<ContactProfile & { isFollowing: boolean }, ContactAssociation>(),
};
