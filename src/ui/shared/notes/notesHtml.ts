import LinkifyIt from 'linkify-it';
import MarkdownIt from 'markdown-it';
import { isExternalUrl } from '@/platform/links/isExternalUrl';
import type { TextTag } from '@/shared/records/textTag';
import { letAddressesStandApart } from '@/shared/utils/letAddressesStandApart';

export const TEXT_TAG = 'text-tag';
export const TEXT_TAG_DATA = 'text-tag-data';

class AddressFinder extends LinkifyIt {
  override match(text: string) {
    return super.match(letAddressesStandApart(text));
  }
  override matchAtStart(text: string) {
    return super.matchAtStart(letAddressesStandApart(text));
  }
}

const markdown = new MarkdownIt({ html: false, linkify: true });
markdown.validateLink = isExternalUrl;
Object.assign(markdown, { linkify: new AddressFinder({}, { fuzzyEmail: false }) });

// A typed line break is one. Those between blocks would be drawn as empty lines and empty list items; the one
// between two paragraphs stands for the empty line that the member typed.
markdown.renderer.rules.softbreak = () => '<br>';
markdown.renderer.rules.hardbreak = () => '<br>';
const joinBlocks = (html: string) =>
  html
    .split(/(<pre>.*?<\/pre>)/s)
    .map((part, index) => (index % 2 ? part : part.replace(/(?<!<\/p>)\n|\n(?!<p>)/g, '')))
    .join('');

const { escapeHtml } = markdown.utils;

// Reading a note must not load anything: a picture is drawn as a link to it.
markdown.renderer.rules.image = (tokens, index, options, env, renderer) => {
  const picture = tokens[index]!;
  const url = picture.attrGet('src') ?? '';
  const label = escapeHtml(renderer.renderInlineAsText(picture.children ?? [], options, env) || url);
  const nearestLink = tokens.slice(0, index).findLast(({ type }) => /^link_/.test(type));
  return !url || nearestLink?.type === 'link_open' ? label : `<a href="${escapeHtml(url)}">${label}</a>`;
};

const toChip = (tag: TextTag) =>
  `<${TEXT_TAG} ${TEXT_TAG_DATA}="${escapeHtml(JSON.stringify(tag))}">${escapeHtml(tag.displayText ?? '')}</${TEXT_TAG}>`;

/** A note as HTML. The first free occurrence of each tag's text becomes a chip. */
export const notesToHtml = (text: string, textTags?: readonly TextTag[] | null) => {
  // Markup stands at the odd places, text at the even ones.
  const parts = joinBlocks(markdown.render(text)).split(/(<[^>]*>)/);
  for (const tag of textTags ?? []) {
    if (!tag.text) continue;
    const wanted = escapeHtml(tag.text);
    const place = parts.findIndex((part, index) => index % 2 === 0 && part.includes(wanted));
    if (place < 0) continue;
    const part = parts[place]!;
    const start = part.indexOf(wanted);
    parts.splice(place, 1, part.slice(0, start), toChip(tag), part.slice(start + wanted.length));
  }
  return parts.join('').trim();
};
