import { useState } from 'react';
import { FormattedMessage } from '@/i18n/FormattedMessage';
import type { LocationOption } from '@/ui/publish/compose/location/LocationSearch';
import { NetworkLocationSearch } from '@/ui/publish/compose/location/NetworkLocationSearch';
import { FirstComment } from '@/ui/publish/compose/shared/FirstComment';
import { IsDeliveryTypeNotification } from '@/ui/publish/compose/shared/IsDeliveryTypeNotification';
import { MobileNotifyUsers } from '@/ui/publish/compose/shared/MobileNotifyUsers';
import { Unsupported } from '@/ui/publish/compose/shared/Unsupported';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { Sample, Samples } from '../Samples';
import { GROUPS, MEMBERS } from '../sampleWorkspace';

const THIRTY_HASHTAGS = Array.from({ length: 30 }, (_, index) => `#tea${index + 1}`).join(' ');

/** What the options of several networks have in common. */
export const ComposeSamples = () => {
  const [comment, setComment] = useState<{ text?: string }>({ text: THIRTY_HASHTAGS });
  const [isReminder, setReminder] = useState(false);
  const [reminded, setReminded] = useState(['u3', 'g1']);
  const [location, setLocation] = useState<LocationOption | null>(null);
  return (
    <Samples>
      <Sample title="Instagram takes thirty hashtags">
        <FirstComment value={comment} onChange={setComment} socialNetwork="instagram" />
      </Sample>
      <Sample title="How a post is published">
        <IsDeliveryTypeNotification value={isReminder} onChange={setReminder} socialNetwork="tiktok" />
        <MobileNotifyUsers value={reminded} onChange={setReminded} users={MEMBERS} groups={GROUPS} />
      </Sample>
      <Sample title="A location">
        <NetworkLocationSearch
          spaceId="s1"
          socialNetwork="instagram"
          value={location}
          onChange={setLocation}
        />
      </Sample>
      <Sample title="What a phone cannot set">
        <BlockTitle title="Boosting" />
        <Unsupported>
          <FormattedMessage id="compose.facebook.boosting.unsupported" />
        </Unsupported>
      </Sample>
    </Samples>
  );
};
