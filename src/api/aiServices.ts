import { appendFile } from '@/platform/uploadFile';
import type { PickedFile } from '@/platform/uploadFile/PickedFile';
import { MediaConstants } from '@/shared/constants/MediaConstants';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import { sendForm } from './http/sendForm';

export class AiApiService extends AbstractModelApiService {
  /** Turns a recording, or a file with one, into text. The suffix tells one recording's name from the next. */
  transcribe(audio: Blob | Pick<PickedFile, 'uri' | 'file'>, suffix: string | number) {
    const fileName = `audio_${suffix}.webm`;
    const type = MediaConstants.AUDIO_MIME_TYPE;
    return sendForm(
      (form) =>
        'uri' in audio
          ? appendFile(form, 'audio', { ...audio, fileName, type })
          : form.append('audio', new Blob([audio], { type }), fileName),
      (form) => this.api.post<unknown>('/v1/ai/transcribe', undefined, form),
    );
  }
}

export const AI_SERVICES = [AiApiService];
