import { useCallback, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { filter, finalize, map, takeUntil, timeout } from 'rxjs';
import { useApiService } from '@/api/http/ApiContainerProvider';
import { ApiError } from '@/api/http/ApiError';
import { MediaApiService } from '@/api/mediaServices';
import { MediaTexts } from '@/core/drafts/MediaTexts';
import { LONGEST_WAIT_MS } from '@/core/hooks/useOneAtATime';
import { useIntl } from '@/i18n/useIntl';
import { useSafeAreaInsets } from '@/platform/safeArea';
import type { MediaEntity } from '@/shared/records/media';
import { MEDIA_EDIT_OPTIONS_ICON_MAP } from '@/shared/utils/media/mediaEditOptions';
import { useMediaSession } from '@/store/publish/medias/useMediaSession';
import { SubmitButton } from '@/ui/shared/buttons/SubmitButton';
import { deepMemo } from '@/ui/shared/deepMemo';
import { useApiErrorText } from '@/ui/shared/feedback/useApiErrorText';
import { SnackbarDuration, useSnackbarV2 } from '@/ui/shared/feedback/useSnackbar';
import { TlWebIcon } from '@/ui/shared/icon/TlWebIcon';
import { SelectListItem } from '@/ui/shared/selectList/SelectListItem';
import { BottomSheetV2 } from '@/ui/shared/sheet/BottomSheetV2';
import { AIAltTextGenerator } from './AIAltTextGenerator';
import { EditTextForm, EditTextMode } from './EditTextForm';

export type TextOption = 'editAltText' | 'editCaption';

interface Props {
  spaceId: string;
  media: MediaEntity;
  type: TextOption;
  /** Without them, what was typed and not saved goes with its sheet. */
  texts?: MediaTexts;
  onSave: (answer: MediaEntity) => void;
  /** Called once the text is saved, unless its editor has been closed before. */
  dismiss?: () => void;
}

const FIELDS = { editAltText: 'altText', editCaption: 'description' } as const;

/** An answer without the record is no success. */
const toAnswer = (media: MediaEntity) => (answer: MediaEntity | null | undefined) => {
  if (!answer || typeof answer !== 'object' || (answer.id ?? media.id) !== media.id)
    throw new ApiError(answer);
  return answer;
};

const Editor = ({ spaceId, media, type, texts: kept, onSave, dismiss }: Props) => {
  const { formatMessage } = useIntl();
  const { bottom } = useSafeAreaInsets();
  const mediaApi = useApiService(MediaApiService);
  const takeSession = useMediaSession();
  const toErrorText = useApiErrorText();
  const [, showError] = useSnackbarV2({ duration: SnackbarDuration.LONG });
  const field = FIELDS[type];
  const start = media[field] ?? '';
  const [texts] = useState(() => kept ?? new MediaTexts(media.id));
  const [text, setText] = useState(texts.value?.[field] ?? start);
  const latest = useRef(text);
  const [isSaving, setSaving] = useState(false);
  const isBusy = useRef(false);
  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);

  const change = useCallback(
    (next: string) => {
      latest.current = next;
      texts.write({ ...texts.value, [field]: next === start ? undefined : next });
      setText(next);
    },
    [field, start, texts],
  );
  const appendInterimValue = useCallback(
    (generated: string) => change(`${latest.current} ${generated}`),
    [change],
  );

  // Heard to its end also when the sheet has closed: the text is saved then, and the post shows it.
  const save = () => {
    if (isBusy.current) return;
    isBusy.current = true;
    setSaving(true);
    const session = takeSession(media.id);
    texts
      .save(mediaApi.updateItem(spaceId, media.id, { [field]: text }))
      .pipe(
        timeout({ first: LONGEST_WAIT_MS }),
        takeUntil(session.ended$),
        filter(session.isCurrent),
        map(toAnswer(media)),
        finalize(() => {
          isBusy.current = false;
          setSaving(false);
        }),
      )
      .subscribe({
        next: (answer) => {
          // The member may have opened it again, and written on.
          if (texts.value?.[field] === text) texts.write({ ...texts.value, [field]: undefined });
          onSave(answer);
          if (isOpen.current) dismiss?.();
        },
        error: (error) => showError(toErrorText(error)),
      });
  };
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[styles.form, { paddingBottom: bottom + 16 }]}
    >
      <AIAltTextGenerator media={media} onGenerated={appendInterimValue} />
      <EditTextForm
        value={text}
        onChange={change}
        mode={type === 'editAltText' ? EditTextMode.alt : EditTextMode.description}
        disabled={isSaving}
      />
      <SubmitButton mode="contained" loading={isSaving} disabled={isSaving || text === start} onPress={save}>
        {formatMessage({ id: 'save' })}
      </SubmitButton>
    </ScrollView>
  );
};

/** The row that opens the editor of a medium's alternative text or description. */
export const MediaTextEditSheet = deepMemo((props: Props) => {
  const { formatMessage } = useIntl();
  const title = formatMessage({
    id:
      props.type === 'editAltText'
        ? 'compose.media.item.actions.editAltText.title'
        : 'compose.media.item.actions.editDescription.title',
  });
  return (
    <BottomSheetV2
      title={title}
      anchor={(present) => (
        <SelectListItem
          title={title}
          left={(slot) => <TlWebIcon {...slot} name={MEDIA_EDIT_OPTIONS_ICON_MAP[props.type]} size={20} />}
          onPress={present}
        />
      )}
    >
      <Editor {...props} />
    </BottomSheetV2>
  );
});

const styles = StyleSheet.create({ form: { paddingHorizontal: 16, gap: 8 } });
