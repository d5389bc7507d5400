import { type ReactNode, useCallback, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { drafts } from '@/core/drafts/drafts';
import { useDraft } from '@/core/drafts/useDraft';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import type { RejectionDraft } from '@/shared/records/draft';
import type { PublishRejectionReason } from '@/shared/records/publishRejectionReason';
import { Button } from '@/ui/shared/buttons/Button';
import { SubmitButton } from '@/ui/shared/buttons/SubmitButton';
import { deepMemo } from '@/ui/shared/deepMemo';
import { BottomSheet } from '@/ui/shared/sheet/BottomSheet';
import { useBottomSheet } from '@/ui/shared/sheet/useBottomSheet';
import { RejectPostForm } from './RejectPostForm';

interface Props {
  /** Without it, nothing is kept of what is written. */
  postId?: string;
  /** When the post last changed. */
  version?: string;
  /** The post waits for this member's decision. */
  canReject?: boolean;
  /** A decision is on its way. */
  isDeciding?: boolean;
  /** False while another page lies over this one. */
  isInFront?: boolean;
  rejectionReasons: readonly PublishRejectionReason[];
  onReject: (rejection: RejectionDraft) => void;
  /** Draws what opens the sheet, in place of a plain button. */
  anchor?: (open: () => void) => ReactNode;
}

interface ContentProps extends Pick<Props, 'isDeciding' | 'rejectionReasons'> {
  value?: RejectionDraft;
  onChange: (value: RejectionDraft) => void;
  onSubmit: (value: RejectionDraft) => void;
}

const Content = ({ value: firstValue, onChange, onSubmit, isDeciding, rejectionReasons }: ContentProps) => {
  const { formatMessage } = useIntl();
  const { bottom } = useSafeAreaInsets();
  const [value, setValue] = useState(firstValue);
  const change = (next: RejectionDraft) => {
    setValue(next);
    onChange(next);
  };
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      style={styles.scroll}
      contentContainerStyle={[styles.form, { paddingBottom: bottom + 16 }]}
    >
      <RejectPostForm value={firstValue} onChange={change} rejectionReasons={rejectionReasons} />
      <SubmitButton
        mode="contained"
        disabled={isDeciding || !value?.rejectionReason}
        onPress={() => value && onSubmit(value)}
      >
        {formatMessage({ id: 'publish.postDetail.pendingApproval.actions.reject' })}
      </SubmitButton>
    </ScrollView>
  );
};

/**
 * Asks for the reason of a rejection, which is about the post as it stood there when the sheet opened. What the member
 * wrote is theirs until the post is rejected: after a refusal, or when something else took them away, it opens again by
 * itself. When they closed the sheet, or the post has changed since, it waits until they ask for it.
 */
export const RejectPostBottomSheet = deepMemo(
  ({
    postId,
    version: postVersion,
    canReject = true,
    isDeciding = false,
    isInFront = true,
    rejectionReasons,
    onReject,
    anchor,
  }: Props) => {
    const { formatMessage } = useIntl();
    const { value, version, isReady, write } = useDraft(postId, 'rejection');
    const { ref, present, dismiss } = useBottomSheet();
    const [isShown, setShown] = useState(false);
    const isSubmitted = useRef(false);
    const seen = useRef({ version: postVersion, onReject });
    const open = useCallback(() => {
      seen.current = { version: postVersion, onReject };
      isSubmitted.current = false;
      setShown(true);
      present();
    }, [onReject, postVersion, present]);

    const isWritten = isReady && !!(value?.rejectionReason || value?.text);
    const isAboutThis = value?.version === postVersion && !value?.isClosed;
    useEffect(() => {
      const isWanted =
        drafts.isOpen && isWritten && !isDeciding && (canReject ? isAboutThis : isSubmitted.current);
      if (!isWanted || !isInFront || isShown) return;
      open();
    }, [canReject, isAboutThis, isDeciding, isInFront, isShown, isWritten, open]);

    // It has counted after all.
    // biome-ignore lint/correctness/useExhaustiveDependencies: only when the words were replaced from elsewhere
    useEffect(() => {
      if (!isWritten) dismiss();
    }, [version]);

    // The sheet also closes when its page does.
    const isPageGone = useRef(false);
    useEffect(() => {
      isPageGone.current = false;
      return () => {
        isPageGone.current = true;
      };
    }, []);
    const handleDismiss = () => {
      if (isPageGone.current) return;
      // Writing draws nothing: what was drawn last may lack words.
      const written = postId && drafts.of(postId, 'rejection').value;
      if (written && !isSubmitted.current) write({ ...written, isClosed: true });
      setShown(false);
    };

    const change = useCallback(
      (next: RejectionDraft) => write({ ...next, version: seen.current.version, isClosed: false }),
      [write],
    );
    const submit = (rejection: RejectionDraft) => {
      change(rejection);
      isSubmitted.current = true;
      dismiss();
      seen.current.onReject(rejection);
    };
    return (
      <>
        {anchor ? (
          anchor(open)
        ) : (
          <Button mode="outlined" onPress={open}>
            {formatMessage({ id: 'publish.postDetail.pendingApproval.actions.reject' })}
          </Button>
        )}
        {(canReject || isShown || isWritten) && (
          <BottomSheet
            ref={ref}
            title={formatMessage({ id: 'postDetail.rejectPost.title' })}
            onDismiss={handleDismiss}
          >
            <Content
              key={version}
              value={value}
              onChange={change}
              onSubmit={submit}
              isDeciding={isDeciding}
              rejectionReasons={rejectionReasons}
            />
          </BottomSheet>
        )}
      </>
    );
  },
);

const styles = StyleSheet.create({
  scroll: { flexGrow: 0, flexShrink: 1 },
  form: { paddingHorizontal: 16, paddingTop: 8, gap: 16 },
});
