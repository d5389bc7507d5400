import type { Endpoint } from '../contract';
import { appVersion } from './appVersion';
import { assets } from './assets';
import { channelGroups } from './channelGroups';
import { channels } from './channels';
import { compose } from './compose';
import { contacts } from './contacts';
import { conversations } from './conversations';
import { entities } from './entities';
import { inbox } from './inbox';
import { macros } from './macros';
import { media } from './media';
import { members } from './members';
import { messages } from './messages';
import { networkSearch } from './networkSearch';
import { organizations } from './organizations';
import { postGroups } from './postGroups';
import { posts } from './posts';
import { projects } from './projects';
import { realtimeAuth } from './realtimeAuth';
import { signIn } from './signIn';
import { spaces } from './spaces';
import { tags } from './tags';
import { translate } from './translate';
import { user } from './user';
import { userGroups } from './userGroups';

/** Every request that the service knows, one file for each family. */
export const families: Endpoint[] = [
  ...appVersion,
  ...assets,
  ...channelGroups,
  ...channels,
  ...compose,
  ...contacts,
  ...conversations,
  ...entities,
  ...inbox,
  ...macros,
  ...media,
  ...members,
  ...messages,
  ...networkSearch,
  ...organizations,
  ...postGroups,
  ...posts,
  ...projects,
  ...realtimeAuth,
  ...signIn,
  ...spaces,
  ...tags,
  ...translate,
  ...user,
  ...userGroups,
];
