import { useIntl } from '@/i18n/useIntl';
import type { Space } from '@/shared/records/space';
import { deepMemo } from '@/ui/shared/deepMemo';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { ListItem } from '@/ui/shared/list/ListItem';
import { ListSection } from '@/ui/shared/list/ListSection';
import { useBottomSheet } from '@/ui/shared/sheet/useBottomSheet';
import { SpaceAvatar } from '../chooser/SpaceAvatar';
import { SpaceSelectBottomSheet } from '../chooser/SpaceSelectBottomSheet';

export interface ActiveSpaceProps {
  spaces: Space[];
  activeSpace?: Space;
  onSpaceSelected?: (spaceId: string) => void;
}

const doNothing = () => {};

/** The current space, and the way to another one. */
export const ActiveSpace = deepMemo(
  ({ spaces, activeSpace, onSpaceSelected = doNothing }: ActiveSpaceProps) => {
    const { formatMessage } = useIntl();
    const { ref, present, dismiss } = useBottomSheet();
    return (
      <>
        <ListSection title={formatMessage({ id: 'settings.currentSpace.title' })}>
          {spaces.length === 0 && <ListItem title={formatMessage({ id: 'settings.noSpaces' })} />}
          {activeSpace && (
            <ListItem
              title={activeSpace.name}
              left={() => <SpaceAvatar space={activeSpace} size={32} />}
              right={({ color }) => <TlWebIcon name="navigate-next" color={color} />}
              onPress={present}
            />
          )}
        </ListSection>
        <SpaceSelectBottomSheet
          ref={ref}
          spaces={spaces}
          activeSpaceId={activeSpace?.id}
          dismiss={dismiss}
          onSpaceSelected={onSpaceSelected}
        />
      </>
    );
  },
);
