import type { ChannelAssociation, Contact } from '@/shared/records/contact';

/** The accounts of a contact that the member can ban or follow. */
export const getActionableAssociationsFromContactProfiles = (
  profiles: Contact['profiles'],
): ChannelAssociation[] =>
  (profiles ?? []).flatMap(({ channelAssociations }) =>
    (channelAssociations ?? []).filter(({ canBan, canFollow }) => canBan || canFollow),
  );
