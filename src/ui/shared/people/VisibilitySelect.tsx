import { Fragment } from 'react';
import { StyleSheet } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { Member } from '@/shared/records/member';
import type { UserGroup } from '@/shared/records/userGroup';
import type { Visibility } from '@/shared/records/visibility';
import { extractUserOrGroupsByValue, getUserOrGroupProps } from '@/shared/utils/usersAndGroups';
import {
  SHARED_WITH_OPTIONS,
  type SharedWith,
  type VisibilityInnerValue,
  visibilityInnerToOuter,
  visibilityOuterToInner,
} from '@/shared/utils/visibility';
import { deepMemo } from '../deepMemo';
import { useFormControl } from '../form/useFormControl';
import { RadioButtonGroup, RadioButtonItem } from '../RadioButton';
import { SelectBase } from '../selectList/SelectBase';
import { UserOrGroupBottomSheet } from './UserOrGroupBottomSheet';

interface Props {
  value?: Visibility | null;
  onChange?: (value: Visibility) => void;
  disabled?: boolean;
  users: readonly Member[];
  groups: readonly UserGroup[];
}

const DEFAULTS: VisibilityInnerValue = { sharedWith: 'all', userOrGroupIds: [] };

/** Chooses with whom a record is shared. */
export const VisibilitySelect = deepMemo(({ value, onChange, disabled = false, users, groups }: Props) => {
  const intl = useIntl();
  const form = useFormControl<Visibility | null | undefined, VisibilityInnerValue>({
    value,
    onChange: onChange as (value: Visibility | null | undefined) => void,
    defaultValues: DEFAULTS,
    outerToInner: visibilityOuterToInner,
    innerToOuter: visibilityInnerToOuter,
  });
  const { sharedWith, userOrGroupIds = [] } = form.watch();
  const names = extractUserOrGroupsByValue({ users, groups, value: userOrGroupIds }).map(
    (item) => getUserOrGroupProps(item).name ?? '',
  );
  return (
    <RadioButtonGroup
      value={sharedWith}
      onValueChange={(next) => form.setValue('sharedWith', next as SharedWith)}
    >
      {SHARED_WITH_OPTIONS.map((type) => (
        <Fragment key={type}>
          <RadioButtonItem
            value={type}
            label={intl.formatMessage({ id: 'visibility.shareWith.options' }, { type })}
            disabled={disabled}
          />
          {type === 'other' && sharedWith === 'other' && (
            <UserOrGroupBottomSheet
              multiple
              typeahead
              users={users}
              groups={groups}
              value={userOrGroupIds}
              onChange={(ids: string[]) => form.setValue('userOrGroupIds', ids)}
              disabled={disabled}
            >
              {(open) => (
                <SelectBase
                  label={intl.formatMessage({ id: 'visibility.selectLabel' })}
                  value={intl.formatList(names, { type: 'conjunction' })}
                  numberOfLines={2}
                  disabled={disabled}
                  onPress={open}
                  style={styles.field}
                />
              )}
            </UserOrGroupBottomSheet>
          )}
        </Fragment>
      ))}
    </RadioButtonGroup>
  );
});

// Below the rows, as far from the edge as they are.
const styles = StyleSheet.create({ field: { marginHorizontal: 16, marginBottom: 8 } });
