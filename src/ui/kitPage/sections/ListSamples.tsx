import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Avatar } from '@/ui/shared/Avatar';
import { BlockTitle } from '@/ui/shared/BlockTitle';
import { CheckboxItem } from '@/ui/shared/CheckboxItem';
import { Divider } from '@/ui/shared/Divider';
import { ListItem } from '@/ui/shared/list/ListItem';
import { ListSection } from '@/ui/shared/list/ListSection';
import { SwipeRow } from '@/ui/shared/list/SwipeRow';
import { DrawerItem } from '@/ui/shared/page/DrawerItem';
import { DrawerSection } from '@/ui/shared/page/DrawerSection';
import { RadioButtonGroup, RadioButtonItem } from '@/ui/shared/RadioButton';
import { SelectListItem } from '@/ui/shared/selectList/SelectListItem';
import { useTheme } from '@/ui/shared/theme/useTheme';
import { Sample, Samples } from '../Samples';
import { Switcher } from '../Switcher';

const doNothing = () => {};

const SwipedRow = () => {
  const { colors } = useTheme();
  const [last, setLast] = useState('Nothing yet');
  const actions = [
    { icon: 'close-conversation', label: 'Close', color: colors.primaryContainer },
    { icon: 'priority', label: 'Priority', color: colors.warnSecondaryContainer },
  ].map((action) => ({
    ...action,
    accessibilityLabel: `${action.label}, Ann Smith`,
    onPress: () => setLast(action.label),
  }));
  return (
    <SwipeRow actions={actions} onPress={() => setLast('Pressed')} color={colors.background}>
      {(handlers) => (
        <ListItem
          {...handlers}
          title="Ann Smith"
          description={last}
          left={() => <Avatar text="Ann Smith" size={32} />}
        />
      )}
    </SwipeRow>
  );
};

export const ListSamples = () => {
  const [shared, setShared] = useState('all');
  return (
    <Samples>
      <Sample title="Rows">
        <ListSection title="Members">
          <ListItem
            title="Ann Smith"
            description="Support"
            left={() => <Avatar text="Ann Smith" size={32} />}
          />
          <ListItem title="A row to press" onPress={doNothing} />
          <ListItem title="A row that is off" description="Nothing happens" onPress={doNothing} disabled />
        </ListSection>
        <Divider />
        <SelectListItem title="Chosen" isChecked onPress={doNothing} />
        <SelectListItem title="Not chosen" description="With a second line" onPress={doNothing} />
      </Sample>
      <Sample title="A row to swipe">
        <SwipedRow />
      </Sample>
      <Sample title="Checkboxes">
        <Switcher>
          {(isOn, flip) => (
            <CheckboxItem label="Disable comments" status={isOn ? 'checked' : 'unchecked'} onPress={flip} />
          )}
        </Switcher>
        <CheckboxItem label="Some of them" status="indeterminate" onPress={doNothing} />
        <CheckboxItem
          label="Off"
          description="You may not change this"
          status="checked"
          disabled
          position="trailing"
        />
      </Sample>
      <Sample title="Radio buttons">
        <RadioButtonGroup value={shared} onValueChange={setShared}>
          <RadioButtonItem value="all" label="Everyone" />
          <RadioButtonItem value="me" label="Only me" description="Nobody else sees the post" />
          <RadioButtonItem value="other" label="Some members" disabled />
        </RadioButtonGroup>
      </Sample>
      <Sample title="Drawer">
        <View style={styles.drawer}>
          <DrawerSection title="Inbox" icon={{ type: 'emoji', emoji: '📂' }} divider>
            <DrawerItem
              label="All conversations"
              iconName="first-comment"
              active
              badge={7}
              onPress={doNothing}
            />
            <DrawerItem label="No badge, no icon" badge={0} onPress={doNothing} />
          </DrawerSection>
        </View>
      </Sample>
      <Sample title="Block titles">
        <BlockTitle left="tag" title="Tags" right="Add" onRightAction={doNothing} />
        <BlockTitle compact left="link" title="Link tracking" />
      </Sample>
    </Samples>
  );
};

const styles = StyleSheet.create({ drawer: { marginHorizontal: -16 } });
