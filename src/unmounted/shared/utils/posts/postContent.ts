export const getIGPostCollaborator = <Collaborator>({
  isCollaborative,
  instagramCollaborator,
}: {
  isCollaborative?: boolean;
  instagramCollaborator?: Collaborator;
}): Collaborator | null => (isCollaborative && instagramCollaborator) || null;
