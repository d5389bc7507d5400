/*
 * Offers macros in a searchable sheet and passes the pressed one to the host, without applying it.
 * One flag switches between two looks: normally a row shows the macro's body and a badge with the
 * number of its actions, while with isMacroActions it describes the actions in words and drops the
 * badge. The trigger is the host's own or a default icon button.
 */
import { memo, type ReactNode } from 'react';
import { useIntl } from '@/i18n/useIntl';
import type { ActionType } from '@/shared/constants/ActionConstants';
import type { Macro } from '@/shared/records/macro';
import { Badge } from '../Badge';
import { IconButton } from '../buttons/IconButton';
import { PageIcon } from '../icon/PageIcon';
import { SelectBottomSheet } from '../selectList/SelectBottomSheet';

interface Props {
  macros: readonly Macro[];
  /** Names the macros by what they do, for use without a text. */
  isMacroActions?: boolean;
  /** Draws the trigger; an icon button when it is missing. */
  base?: (props: { onPress: () => void }) => ReactNode;
  onSelectedMacro?: (macro: Macro) => void;
}

/**
 * Kept outside the component so that each render passes the same array. Both fields are searched
 * in either look, so with isMacroActions a macro can match by a body that its row does not show.
 */
const SEARCH_KEYS = ['name', 'body'];

/** Lets the member pick a macro. What becomes of it is the host's. */
export const MacrosBottomSheet = memo(({ macros, isMacroActions = false, base, onSelectedMacro }: Props) => {
  const intl = useIntl();
  const label = intl.formatMessage({ id: 'engage.conversationDetail.macros.macros' });
  // Turns each action into a phrase by its type alone and joins them, so two actions read as
  // "first, second". A macro without actions gives an empty text.
  const describeActions = ({ actions }: Macro) =>
    (actions ?? [])
      .map(({ type }) =>
        intl.formatMessage(
          { id: 'engage.conversationDetail.macros.macroActions.items' },
          { type: type as ActionType },
        ),
      )
      .join(', ');
  return (
    <SelectBottomSheet<Macro>
      mode="custom"
      base={
        base ??
        (({ onPress }) => <IconButton icon="saved-reply" accessibilityLabel={label} onPress={onPress} />)
      }
      bottomSheetTitle={
        isMacroActions
          ? intl.formatMessage({ id: 'engage.conversationDetail.macros.macroActions.title' })
          : label
      }
      bottomSheetScrollable
      typeahead
      typeaheadPlaceholder={intl.formatMessage({ id: 'engage.conversationDetail.macros.placeholder' })}
      searchKeys={SEARCH_KEYS}
      items={macros}
      itemKeyExtractor={({ id }) => id}
      renderItemLabel={({ name }) => name}
      itemDescription={isMacroActions ? describeActions : ({ body }) => body}
      itemLeft={({ createdBy }) => createdBy?.icon && <PageIcon icon={createdBy.icon} size={24} />}
      itemRight={
        isMacroActions
          ? undefined
          : ({ actions }) => (actions?.length ? <Badge size="md" value={actions.length} /> : null)
      }
      onItemPress={onSelectedMacro}
    />
  );
});
