import { appendFile } from '@/platform/uploadFile';
import type { PickedFile } from '@/platform/uploadFile/PickedFile';
import { MediaConstants } from '@/shared/constants/MediaConstants';
import { AbstractModelApiService } from './http/AbstractModelApiService';
import { sendForm } from './http/sendForm';

export class AiApiService extends AbstractModelApiService {
  /** Turns a recording into text. The suffix tells one recording's name from the next. */
  transcribe(recording: Pick<PickedFile, 'uri' | 'file'>, suffix: string | number) {
    const audio = {
      ...recording,
      fileName: `audio_${suffix}.webm`,
      type: MediaConstants.AUDIO_MIME_TYPE,
    };
    return sendForm(
      (form) => appendFile(form, 'audio', audio),
      (form) => this.api.post<unknown>('/v1/ai/transcribe', undefined, form),
    );
  }
}

export const AI_SERVICES = [AiApiService];
