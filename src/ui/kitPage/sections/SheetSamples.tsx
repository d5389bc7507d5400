/*
 * Puts sheets, select menus, a colour picker and a dialog through their paces: nested, changing
 * while they move, short, searchable, empty and of fixed height. Sheets driven by useBottomSheet
 * are opened and closed through its present and dismiss functions, and onDismiss reports the
 * closing back to state here. The select sheets are controlled by the chosen item, and the dialog
 * by a boolean.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { PageIcon as PageIconRecord } from '@/shared/records/pageIcon';
import { Button } from '@/ui/shared/buttons/Button';
import { ColorSelect } from '@/ui/shared/pickers/ColorSelect';
import { SelectBottomSheet } from '@/ui/shared/selectList/SelectBottomSheet';
import { BottomSheet } from '@/ui/shared/sheet/BottomSheet';
import { BottomSheetV2 } from '@/ui/shared/sheet/BottomSheetV2';
import { Dialog } from '@/ui/shared/sheet/Dialog';
import { Portal } from '@/ui/shared/sheet/Portal';
import { useBottomSheet } from '@/ui/shared/sheet/useBottomSheet';
import { Text } from '@/ui/shared/Text';
import { TextInput } from '@/ui/shared/textInput/TextInput';
import { Sample, Samples } from '../Samples';

/**
 * The strings are the items, their labels and the keys into ICONS at once.
 */
const ACTIONS = ['Assign', 'Snooze', 'Move to inbox', 'Copy the link'];
/**
 * Keys must match the action texts exactly. The type accepts any string, so a renamed action would
 * compile and simply get no icon.
 */
const ICONS: Record<string, string> = {
  Assign: 'assigned-to',
  Snooze: 'snooze',
  'Move to inbox': 'engage',
  'Copy the link': 'link',
};
/**
 * Ids count from 0 and names from 1: id "0" is "Inbox 1".
 */
const INBOXES = Array.from({ length: 60 }, (_, index) => ({ id: `${index}`, name: `Inbox ${index + 1}` }));

/** A sheet that opens the next one, with a text that the page outside holds. */
const NestedSheet = ({ depth }: { depth: number }) => {
  // Each depth has its own ref and state.
  const { ref, present, dismiss } = useBottomSheet();
  // Held beside the sheet and not in its content, so it outlives that content for as long as this
  // component is mounted.
  const [text, setText] = useState('');
  // Counts dismissals however they came about, since it hangs on onDismiss and not on the close
  // button.
  const [closed, setClosed] = useState(0);
  // The component renders itself inside its own sheet until depth 3: depth 1 holds 2, 2 holds 3,
  // and 3 fails the test depth < 3 and ends the chain. The depth is part of the testIDs, so the
  // levels can be told apart while they are all open.
  return (
    <>
      <Button mode="outlined" onPress={present}>{`Open sheet ${depth}`}</Button>
      <Text testID={`sheet-${depth}-closed`}>{`Sheet ${depth} closed: ${closed}`}</Text>
      <BottomSheet ref={ref} title={`Sheet ${depth}`} onDismiss={() => setClosed((count) => count + 1)}>
        <View style={styles.content}>
          <TextInput label={`Text ${depth}`} value={text} onChangeText={setText} hideError />
          <Text testID={`text-${depth}`}>{text}</Text>
          {depth < 3 && <NestedSheet depth={depth + 1} />}
          <Button onPress={dismiss}>{`Close sheet ${depth}`}</Button>
        </View>
      </BottomSheet>
    </>
  );
};

/** A sheet whose rows change by themselves, also while it opens and closes. */
const LiveSheet = () => {
  const { ref, present, dismiss } = useBottomSheet();
  const [changes, setChanges] = useState(0);
  // True from the press that opens the sheet until onDismiss, so the changes go on during both
  // animations.
  const [isLive, setLive] = useState(false);
  useEffect(() => {
    if (!isLive) return;
    // The updater function is passed as the interval's argument, so every tick calls setChanges
    // with it. It works on the latest count, which is why changes is not a dependency and the
    // interval isn't restarted at each tick.
    const timer = setInterval(setChanges, 4, (count: number) => count + 1);
    // Runs when isLive turns false and also on unmount, so no interval is left behind.
    return () => clearInterval(timer);
  }, [isLive]);
  // Going live comes first, so that the rows are already changing when the sheet starts to open.
  // Dismissing doesn't reset the count; the next opening goes on from it.
  const open = () => {
    setLive(true);
    present();
  };
  return (
    <>
      <Button mode="outlined" onPress={open}>
        Open the live sheet
      </Button>
      <BottomSheet ref={ref} title="Live" onDismiss={() => setLive(false)}>
        <View style={styles.content}>
          <Button onPress={dismiss}>Leave the live sheet</Button>
          <Text>{`${changes} changes`}</Text>
        </View>
      </BottomSheet>
    </>
  );
};

export const SheetSamples = () => {
  // Starts with "Snooze", so the menu opens with a row selected.
  const [action, setAction] = useState(ACTIONS[1]);
  // Holds the whole record, not its id; undefined shows as "None".
  const [inbox, setInbox] = useState<(typeof INBOXES)[number]>();
  const [icon, setIcon] = useState<PageIconRecord>({ type: 'color', color: 'blue' });
  const [hasDialog, setHasDialog] = useState(false);
  // The select sheet named "An empty list" gets no items at all, which brings up its empty state.
  // BottomSheetV2 needs no ref here: its anchor receives the function that opens it. The dialog
  // stays in the tree inside the portal, and only its visible flag changes.
  return (
    <Samples>
      <Sample title="Three deep, each with a text">
        <NestedSheet depth={1} />
      </Sample>
      <Sample title="One that changes by itself">
        <LiveSheet />
      </Sample>
      <Sample title="An action menu as high as its rows">
        <SelectBottomSheet
          items={ACTIONS}
          base="Actions"
          bottomSheetTitle="Actions"
          renderItemLabel={(item) => item}
          itemLeft={(item) => ICONS[item]}
          selectedItem={action}
          onItemPress={setAction}
        />
        <Text testID="action">{action}</Text>
      </Sample>
      <Sample title="A searchable list">
        <SelectBottomSheet
          mode="select"
          baseProps={{ label: 'Inbox' }}
          base={inbox?.name ?? 'None'}
          items={INBOXES}
          itemKeyExtractor={(item) => item.id}
          renderItemLabel={(item) => item.name}
          selectedItem={inbox}
          onItemPress={setInbox}
          typeahead
          typeaheadPlaceholder="Search inbox by name"
          searchKeys={['name']}
          bottomSheetTitle="Move to inbox"
          bottomSheetScrollable
          emptyStateProps={{ title: 'No inbox with this name' }}
        />
        <SelectBottomSheet
          mode="checkedList"
          base="An empty list"
          baseLeft="tag"
          baseRight="navigate-next"
          bottomSheetTitle="Nothing here"
          emptyStateProps={{ title: 'Create your first inbox on your computer' }}
        />
      </Sample>
      <Sample row title="Colour">
        <ColorSelect value={icon} onChange={setIcon} helperText="Choose a colour for the post" />
      </Sample>
      <Sample row title="A sheet with its own trigger, and a dialog">
        <BottomSheetV2
          title="Fixed height"
          contentHeight={false}
          snapPoints={['50%']}
          anchor={(present) => <Button onPress={present}>Half of the screen</Button>}
        >
          <Text style={styles.content}>As high as its snap point</Text>
        </BottomSheetV2>
        <Button onPress={() => setHasDialog(true)}>Open the dialog</Button>
        <Portal>
          <Dialog visible={hasDialog} onDismiss={() => setHasDialog(false)}>
            <Dialog.Title>Authentication required</Dialog.Title>
            <Dialog.Content>
              <Text>Enter the code of your app.</Text>
            </Dialog.Content>
          </Dialog>
        </Portal>
      </Sample>
    </Samples>
  );
};

/**
 * Shared by the nested sheets, the live sheet and the half-screen sheet.
 */
const styles = StyleSheet.create({ content: { padding: 16, gap: 8 } });
