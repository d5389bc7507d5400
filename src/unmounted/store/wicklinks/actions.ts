import type { UploadProgressCallback } from '@/api/mediaServices';
import type { LinkInBioPage } from '@/shared/records/linkInBioPage';
import { createActionFactory, entityActionsBuilder, requestActions } from '@/store/core/actions';

type HeroImage = NonNullable<LinkInBioPage['heroImage']>;

/** A page is addressed by its channel, whose id is the payload where no other is given. */
export const wicklinksActions = {
  ...entityActionsBuilder('@wicklinks')<LinkInBioPage>(),

  fetchActiveSpaceItems: createActionFactory('@wicklinks/fetchActiveSpaceItems')(),
  /** Called with the space's id. */
  ...requestActions('@wicklinks/fetchItems')<string, LinkInBioPage[]>(),
  ...requestActions('@wicklinks/fetchItem')<string, LinkInBioPage>(),
  ...requestActions('@wicklinks/enableItem')<string, LinkInBioPage>(),
  ...requestActions('@wicklinks/updateItem')<
    { channelId: string; updates: Partial<LinkInBioPage> },
    LinkInBioPage
  >(),
  ...requestActions('@wicklinks/deleteItem')<string, string>(),
  ...requestActions('@wicklinks/uploadHeroImage')<
    { channelId: string; file: Blob; progressFn?: UploadProgressCallback },
    [channelId: string, heroImage: HeroImage]
  >(),
  ...requestActions('@wicklinks/deleteHeroImage')<string, string>(),
};
