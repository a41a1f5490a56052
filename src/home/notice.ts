import DOMPurify from 'dompurify';

/** Only formatting and pictures: no scripts, no links, no styles that could change the page around the notice. */
const allowed = {
  ALLOWED_TAGS: [
    'b',
    'br',
    'div',
    'em',
    'h1',
    'h2',
    'h3',
    'h4',
    'i',
    'img',
    'li',
    'ol',
    'p',
    'span',
    'strong',
    'u',
    'ul',
  ],
  ALLOWED_ATTR: ['src', 'alt'],
};

/** Servers send line breaks as real ones or as the two characters "\n". */
export const noticeHtml = (content: string | null | undefined) =>
  DOMPurify.sanitize((content ?? '').replaceAll('\\n', '<br/>').replace(/\r\n|\r|\n/g, '<br/>'), allowed);
