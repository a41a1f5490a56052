import DOMPurify from 'dompurify';

/** Formatting and pictures; nothing that runs, leads away or changes the look of the page around it. */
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

/** Line breaks arrive as such or as the two characters "\n". */
export const noticeHtml = (content: string | null | undefined) =>
  DOMPurify.sanitize((content ?? '').replaceAll('\\n', '<br/>').replace(/\r\n|\r|\n/g, '<br/>'), allowed);
