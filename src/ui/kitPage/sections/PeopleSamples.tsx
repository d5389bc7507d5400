/*
 * Shows how people and groups are listed and picked: single rows with their presence, a picker for
 * one, a picker for several among 10,000, and a choice of who may see something. The pickers are
 * controlled, so a choice goes through onChange into state here and comes back as value. What was
 * chosen is printed below most of them.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Visibility } from '@/shared/records/visibility';
import { UserOrGroupBottomSheet } from '@/ui/shared/people/UserOrGroupBottomSheet';
import { UserOrGroupItem } from '@/ui/shared/people/UserOrGroupItem';
import { UserOrGroupSelect } from '@/ui/shared/people/UserOrGroupSelect';
import { VisibilitySelect } from '@/ui/shared/people/VisibilitySelect';
import { Text } from '@/ui/shared/Text';
import { Sample, Samples } from '../Samples';
import { GROUPS, MEMBERS, toMember } from '../sampleWorkspace';

/**
 * Built once when the module loads, so the pickers get the same array on every render and no
 * render pays for 10,000 records. Names count from 1 while the index counts from 0: index 0 is
 * "Member 1".
 */
const MANY_MEMBERS = Array.from({ length: 10_000 }, (_, index) => toMember(`Member ${index + 1}`, index));

export const PeopleSamples = () => {
  // Shared by the "Assignee" sheet and the searchable list at the end, so a choice in one shows in
  // the other. Undefined means nobody.
  const [assignee, setAssignee] = useState<string>();
  const [ofMany, setOfMany] = useState<string[]>([]);
  const [visibility, setVisibility] = useState<Visibility>({ visibleToAll: true });
  // The rows take members 0 to 3 and group 0 with a non-null assertion, so the sample workspace
  // must keep at least four members and one group. The disabled visibility control has a fixed
  // value and no onChange.
  return (
    <Samples>
      <Sample title="Online, away, offline, and a group">
        <UserOrGroupItem item={MEMBERS[0]!} showLabel isOnline />
        <UserOrGroupItem item={MEMBERS[1]!} showLabel isOnline isAway />
        <UserOrGroupItem item={MEMBERS[2]!} showLabel isAway />
        <UserOrGroupItem item={MEMBERS[3]!} showLabel size={48} isOnline />
        <UserOrGroupItem item={GROUPS[0]!} showLabel />
      </Sample>
      <Sample title="One of them, or nobody">
        <UserOrGroupBottomSheet
          nullable
          typeahead
          label="Assignee"
          users={MEMBERS}
          groups={GROUPS}
          value={assignee}
          onChange={setAssignee}
        />
        <Text>{`Assigned to: ${assignee ?? 'nobody'}`}</Text>
      </Sample>
      <Sample title="10,000 members">
        <UserOrGroupBottomSheet
          multiple
          typeahead
          label="Many members"
          users={MANY_MEMBERS}
          groups={GROUPS}
          value={ofMany}
          onChange={setOfMany}
        />
        <Text testID="chosen-members">{`Chosen: ${ofMany.length}`}</Text>
      </Sample>
      <Sample title="Who may see it">
        <VisibilitySelect users={MEMBERS} groups={GROUPS} value={visibility} onChange={setVisibility} />
        <Text testID="visibility">{JSON.stringify(visibility)}</Text>
        <VisibilitySelect
          disabled
          users={MEMBERS}
          groups={GROUPS}
          value={{ visibleToAll: false, userOrGroupIds: ['u1', 'u3', 'g2'] }}
        />
      </Sample>
      <Sample title="Search over a list">
        <View style={styles.list}>
          <UserOrGroupSelect users={MEMBERS} groups={GROUPS} value={assignee} onChange={setAssignee} />
        </View>
      </Sample>
    </Samples>
  );
};

/**
 * A fixed height gives the searchable list a bounded box inside the page.
 */
const styles = StyleSheet.create({ list: { height: 420 } });
