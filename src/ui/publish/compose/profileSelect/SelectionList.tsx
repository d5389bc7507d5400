/*
 * Turns presses on four kinds of row, for all channels, a network, a single channel or a group,
 * into a new list of chosen values. Each press comes down to some profiles and their present
 * status, from which pressProfiles makes the list that follows. The parent owns the value; ticks
 * and locks are worked out from it and the rules while rendering.
 */
import { useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIntl } from '@/i18n/useIntl';
import type { SocialNetwork } from '@/shared/constants/EntityConstants';
import type { ProfileGroup, SocialProfile } from '@/shared/records/profile';
import {
  getProfileGroupProfiles,
  getProfilesSelectionMap,
  getSocialNetworkProfilesMap,
  getSocialNetworkProfilesMapEntries,
  getSocialNetworksSelectionMap,
  getSocialProfileGroupsSelectionMap,
} from '@/shared/utils/channelLists';
import { CheckboxItem } from '@/ui/shared/CheckboxItem';
import { SocialNetwork as SocialNetworkName } from '@/ui/shared/channels/SocialNetwork';
import { deepMemo } from '@/ui/shared/deepMemo';
import { ListSubheader } from '@/ui/shared/list/ListSection';
import { useNewestValue } from '@/ui/shared/selectList/useNewestValue';
import type { ComposeFieldProps } from '../shared/ComposeFieldProps';
import { ProfileCheckboxItem } from './ProfileCheckboxItem';
import { ProfileGroupCheckboxItem } from './ProfileGroupCheckboxItem';
import {
  getAllStatus,
  pressProfiles,
  profileGroupDisabled,
  type SelectionRules,
  socialNetworkDisabled,
  socialProfileDisabled,
} from './profileSelection';

/**
 * The value holds one property of each profile, named by valueProperty. The same name must reach
 * the ticks, the statuses and the rules, or they would compare different things.
 */
export interface SelectionListProps
  extends ComposeFieldProps<string[]>,
    Partial<Pick<SelectionRules, 'valueProperty' | 'multiDisabledNetworks' | 'disableInvalidProfiles'>> {
  profiles: readonly SocialProfile[];
  groups: readonly ProfileGroup[];
}

/**
 * Also the default for multiDisabledNetworks, where a new array on each render would make the
 * rules new, and with them the handlers.
 */
const NONE: string[] = [];
const ROW = { mode: 'ios', position: 'trailing' } as const;

/** Every channel by network, and the groups of channels, each with its tick. */
export const SelectionList = deepMemo(
  ({
    value: given,
    onChange,
    profiles,
    groups,
    multiDisabledNetworks = NONE,
    disableInvalidProfiles = true,
    valueProperty = 'id',
    disabled,
  }: SelectionListProps) => {
    const { formatMessage } = useIntl();
    const value = given ?? NONE;
    // Hands an updater the newest selection, which can be ahead of the value in this render.
    const change = useNewestValue(value, onChange);
    // Kept while its parts are the same, because handleOnChange depends on it and the channel and
    // group handlers depend on that in turn.
    const rules = useMemo<SelectionRules>(
      () => ({ profiles, valueProperty, multiDisabledNetworks, disableInvalidProfiles, disabled }),
      [profiles, valueProperty, multiDisabledNetworks, disableInvalidProfiles, disabled],
    );
    const networks = useMemo(() => getSocialNetworkProfilesMap(profiles), [profiles]);
    // For drawing only. A press works out its status anew and does not look here.
    const networkStates = getSocialNetworksSelectionMap(
      networks,
      value,
      valueProperty,
      disableInvalidProfiles,
    );
    // Needs the profiles as well as the groups, since a group tells only which channels it has and
    // not whether they are valid.
    const groupStates = getSocialProfileGroupsSelectionMap(
      groups,
      profiles,
      value,
      valueProperty,
      disableInvalidProfiles,
    );

    // What a press does follows from the newest selection: the tick on the screen can be one tap late.
    const pressAll = () => change((now) => pressProfiles(now, profiles, getAllStatus(now, rules), rules));
    // The shared path for networks, channels and groups. Select all has its own, because its
    // status comes from getAllStatus.
    const handleOnChange = useCallback(
      (pressed: readonly SocialProfile[]) =>
        change((now) => {
          // Status and result must come from the same now. Two quick taps on an unchosen channel
          // show why: the first finds it unchecked and adds it, the second finds it checked and
          // takes it away. With the status on the screen both would try to add.
          const status = getProfilesSelectionMap(pressed, now, valueProperty, disableInvalidProfiles);
          return pressProfiles(now, pressed, status, rules);
        }),
      [change, disableInvalidProfiles, rules, valueProperty],
    );
    // A network row presses all its channels at once; which of them are added or left out is up to
    // pressProfiles.
    const onSnPress = (network: SocialNetwork) => handleOnChange(networks[network]);
    // A single channel is pressed as a list of one, so it needs no rule of its own here.
    const onProfilePress = useCallback(
      (profile: SocialProfile) => handleOnChange([profile]),
      [handleOnChange],
    );
    // The group is first resolved to profiles from the present list, which is why the handler
    // changes with that list.
    const onProfileGroupPress = useCallback(
      (group: ProfileGroup) => handleOnChange(getProfileGroupProfiles(group, profiles)),
      [handleOnChange, profiles],
    );

    // A channel's lock depends on the value too: with one channel chosen in a network that allows
    // a single one, the next is locked. The locks of networks and groups are asked of the rules
    // without the value.
    return (
      <View>
        <CheckboxItem
          {...ROW}
          label={formatMessage({ id: 'compose.profileSelect.selectAll' })}
          labelVariant="labelLarge"
          status={getAllStatus(value, rules)}
          disabled={disabled}
          onPress={pressAll}
        />
        <ListSubheader>{formatMessage({ id: 'compose.profileSelect.profiles' })}</ListSubheader>
        {getSocialNetworkProfilesMapEntries(networks).map(({ socialNetwork, profiles: channels }) => (
          <View key={socialNetwork} style={styles.section}>
            <CheckboxItem
              {...ROW}
              label={<SocialNetworkName variant="labelMedium" socialNetwork={socialNetwork} />}
              description={
                multiDisabledNetworks.includes(socialNetwork)
                  ? formatMessage({ id: 'compose.profileSelect.singleSocialNetworkProfileAllowed' })
                  : undefined
              }
              status={networkStates[socialNetwork]}
              disabled={socialNetworkDisabled(socialNetwork, channels, rules)}
              onPress={() => onSnPress(socialNetwork)}
            />
            {channels.map((profile) => (
              <ProfileCheckboxItem
                key={profile.id}
                profile={profile}
                checked={value.includes(profile[valueProperty] ?? '')}
                disabled={socialProfileDisabled(profile, value, rules)}
                onPress={onProfilePress}
              />
            ))}
          </View>
        ))}
        <ListSubheader>{formatMessage({ id: 'compose.profileSelect.profileGroups' })}</ListSubheader>
        {groups.map((group) => (
          <ProfileGroupCheckboxItem
            key={group.id}
            profileGroup={group}
            status={groupStates[group[valueProperty as 'id']]}
            disabled={profileGroupDisabled(group, rules)}
            onPress={onProfileGroupPress}
          />
        ))}
      </View>
    );
  },
);

const styles = StyleSheet.create({ section: { paddingBottom: 16 } });
