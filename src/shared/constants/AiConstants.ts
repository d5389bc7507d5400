import type { PageIcon } from '@/shared/records/pageIcon';

const webIcon = (glyph: string): PageIcon => ({ type: 'webIcon', webIcon: { webIcon: glyph } });

/** What the writing assistant can do, and the languages it translates into. An `id` is sent as it stands. */
export const AiConstants = {
  /** For a new post. */
  COMPOSE_ACTIONS: [
    { id: 'from_text', icon: webIcon('post-status-type'), disabled: false },
    { id: 'translate', icon: webIcon('translate'), disabled: false },
    { id: 'from_topic', icon: webIcon('edit-post'), disabled: false },
    { id: 'from_article', icon: webIcon('feeds'), disabled: false },
    { id: 'from_top_posts', icon: webIcon('best-time-to-post'), disabled: false },
  ],
  /** For a reply to a customer. */
  ENGAGE_ACTIONS: [
    { id: 'translate', label: 'Translate', icon: webIcon('translate') },
    { id: 'rephrase', label: 'Rephrase', icon: webIcon('re-sync-post') },
    { id: 'moreConcise', label: 'More concise', icon: webIcon('remove') },
    { id: 'moreFriendly', label: 'More friendly', icon: webIcon('branded-content') },
    { id: 'moreFormal', label: 'More formal', icon: webIcon('assigned-to') },
    { id: 'expand', label: 'Expand', icon: webIcon('add') },
    { id: 'fixGrammar', label: 'Fix grammar', icon: webIcon('status') },
  ],
  LANG_OPTIONS: [
    { id: 'en', label: 'English' },
    { id: 'ja', label: 'Japanese' },
    { id: 'es', label: 'Spanish' },
    { id: 'pt', label: 'Portuguese' },
    { id: 'fr', label: 'French' },
    { id: 'de', label: 'German' },
    { id: 'nl', label: 'Dutch' },
    { id: 'ar', label: 'Arabic' },
    { id: 'sv', label: 'Swedish' },
    { id: 'da', label: 'Danish' },
    { id: 'he', label: 'Hebrew' },
    { id: 'hr', label: 'Croatian' },
    { id: 'zh', label: 'Chinese' },
    { id: 'ru', label: 'Russian' },
    { id: 'it', label: 'Italian' },
    { id: 'hi', label: 'Hindi' },
    { id: 'id', label: 'Indonesian' },
  ],
} as const;

/** What can be done with the text of a reply. */
export type TransformKey = (typeof AiConstants.ENGAGE_ACTIONS)[number]['id'];
export type LanguageCode = (typeof AiConstants.LANG_OPTIONS)[number]['id'];
