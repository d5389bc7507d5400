import { BlockTitle } from '@/ui/shared/BlockTitle';
import { SnIcon } from '@/ui/shared/channels/SnIcon';

export const GmbTitle = ({ title }: { title: string }) => (
  <BlockTitle left={<SnIcon socialNetwork="gmb" />} title={title} />
);
