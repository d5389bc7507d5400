import type { Endpoint } from '../contract';
import { approvalWorkflows } from './approvalWorkflows';
import { appVersion } from './appVersion';
import { channelGroups } from './channelGroups';
import { channels } from './channels';
import { contacts } from './contacts';
import { conversations } from './conversations';
import { entities } from './entities';
import { inbox } from './inbox';
import { macros } from './macros';
import { media } from './media';
import { members } from './members';
import { messages } from './messages';
import { organizations } from './organizations';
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
  ...approvalWorkflows,
  ...channelGroups,
  ...channels,
  ...contacts,
  ...conversations,
  ...entities,
  ...inbox,
  ...macros,
  ...media,
  ...members,
  ...messages,
  ...organizations,
  ...realtimeAuth,
  ...signIn,
  ...spaces,
  ...tags,
  ...translate,
  ...user,
  ...userGroups,
];
