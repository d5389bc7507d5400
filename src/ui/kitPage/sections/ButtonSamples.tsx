import { BackButton } from '@/ui/shared/buttons/BackButton';
import { Button } from '@/ui/shared/buttons/Button';
import { CancelButton } from '@/ui/shared/buttons/CancelButton';
import { IconButton } from '@/ui/shared/buttons/IconButton';
import { LinkButton } from '@/ui/shared/buttons/LinkButton';
import { SendButton } from '@/ui/shared/buttons/SendButton';
import { SubmitButton } from '@/ui/shared/buttons/SubmitButton';
import { Chip } from '@/ui/shared/Chip';
import { useSnackbar, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';
import { Menu } from '@/ui/shared/Menu';
import { Sample, Samples } from '../Samples';

const doNothing = () => {};
const MODES = ['contained', 'contained-tonal', 'outlined', 'text'] as const;

export const ButtonSamples = () => {
  const [, showSaved] = useSnackbar('Saved');
  const [, show] = useSnackbarV2();
  return (
    <Samples>
      {MODES.map((mode) => (
        <Sample key={mode} row title={mode}>
          <Button mode={mode} onPress={doNothing}>
            Reply
          </Button>
          <Button mode={mode} icon="tag" onPress={doNothing}>
            Tags
          </Button>
          <Button mode={mode} loading onPress={doNothing}>
            Send
          </Button>
          <Button mode={mode} disabled onPress={doNothing}>
            Off
          </Button>
        </Sample>
      ))}
      <Sample row title="Ready-made">
        <SubmitButton mode="contained" onPress={doNothing} />
        <CancelButton onPress={doNothing} />
        <BackButton onBack={doNothing} />
        <SendButton onPress={doNothing} />
        <SendButton disabled />
        <SendButton loading onPress={doNothing} />
        <SendButton loading disabled />
      </Sample>
      <Sample row title="Icon buttons">
        <IconButton icon="reply" accessibilityLabel="Reply" onPress={doNothing} />
        <IconButton icon="reply" mode="contained" accessibilityLabel="Reply, filled" onPress={doNothing} />
        <IconButton icon="reply" mode="outlined" accessibilityLabel="Reply, outlined" onPress={doNothing} />
        <IconButton icon="reply" disabled accessibilityLabel="Reply, off" onPress={doNothing} />
        <IconButton icon="close" size={12} mode="contained" accessibilityLabel="Remove" onPress={doNothing} />
      </Sample>
      <Sample row title="Chips">
        <Chip>Plain</Chip>
        <Chip icon="tag" mode="outlined" onPress={doNothing}>
          Pressable
        </Chip>
        <Chip onClose={doNothing}>Removable</Chip>
        <Chip compact>Compact</Chip>
        <Chip>A very long label that does not fit into one line of a phone's screen</Chip>
      </Sample>
      <Sample row title="Menu and link">
        <Menu
          anchor={(openMenu) => (
            <Button mode="outlined" onPress={openMenu}>
              Open the menu
            </Button>
          )}
        >
          {(closeMenu) => (
            <>
              <Menu.Item title="Assign" onPress={closeMenu} />
              <Menu.Item title="Snooze" onPress={closeMenu} />
            </>
          )}
        </Menu>
        <LinkButton url="https://example.com">A link</LinkButton>
        <LinkButton url="intent:anything">A link that never opens</LinkButton>
      </Sample>
      <Sample row title="Snackbars">
        <Button mode="outlined" onPress={() => showSaved()}>
          Show saved
        </Button>
        <Button mode="outlined" onPress={() => show('The reply could not be sent. Check your connection.')}>
          Show a text
        </Button>
        <Button mode="outlined" onPress={() => show(false)}>
          Hide the text
        </Button>
      </Sample>
    </Samples>
  );
};
