import { z } from 'zod';
import { on } from '../contract';

const KNOWN: Record<string, string> = {
  ありがとうございます: 'Thank you very much',
  '写真がきれいですね。': 'What beautiful pictures.',
};

export const translate = [
  on('POST /v1/translate', { body: z.strictObject({ text: z.string() }) }, ({ body, me }) => ({
    translatedText: KNOWN[body.text] ?? `(${me.language}) ${body.text}`,
  })),
];
