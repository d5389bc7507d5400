import { useIntl } from '@/i18n/useIntl';
import { deepMemo } from '@/ui/shared/deepMemo';
import { DrawerSection } from '@/ui/shared/page/DrawerSection';
import { PlannerDrawerEmptySection } from './PlannerDrawerEmptySection';
import { type PlannerDrawerEntry, PlannerDrawerItem } from './PlannerDrawerItem';

interface Props {
  type: PlannerDrawerEntry['type'];
  items: PlannerDrawerEntry['items'];
  selectedId?: string;
  divider?: boolean;
  onSelect?: (id: string) => void;
}

/** Lists of posts, or projects. */
export const PlannerDrawerSection = deepMemo(
  ({ type, items, selectedId, divider = false, onSelect }: Props) => {
    const { formatMessage } = useIntl();
    return (
      <DrawerSection
        title={formatMessage({ id: 'publish.planner.plannerMyViews.type' }, { type })}
        divider={divider}
      >
        {items.length > 0 ? (
          items.map((item) => (
            <PlannerDrawerItem
              key={item.id}
              type={type}
              item={item}
              selected={item.id === selectedId}
              onPress={onSelect}
            />
          ))
        ) : (
          <PlannerDrawerEmptySection />
        )}
      </DrawerSection>
    );
  },
);
