/*
 * Builds the desk and the printable slips as HTML text. The `html` tag escapes ordinary values and
 * inserts `Html` objects unchanged, so small pieces can be nested into controls, cards and finally
 * a whole page. Panel functions are called while the page is built, so it shows their state at
 * that moment. Elements with `data-live` are refreshed by `liveScript`, which loads the page again
 * and matches them by that value. Drawing a QR code is asynchronous, and its promise must be
 * awaited before the result goes into a template, because a promise would be printed as text.
 */
import { troubleOfDisk } from '../store/index.ts';
import type { Control, Field, Form, Panel } from './panel.ts';
import { drawQrCode } from './qrCode.ts';

/** Markup that is already safe. All other values are escaped when they are put into a page. */
class Html {
  /**
   * Wrapping a string here switches off its escaping, so text from panels or users must go through
   * `html` instead.
   */
  constructor(readonly text: string) {}
}

/**
 * The keys must match the characters in the pattern of `asHtml`, or a match would be replaced by
 * "undefined". The single quote is not among them, so attributes with inserted values need double
 * quotes.
 */
const escapes: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' };

/**
 * Null and undefined print nothing, which lets templates use `value && ...` for optional parts.
 * The values false and 0 are printed as words and digits, as `aria-checked` needs for false.
 */
const asHtml = (value: unknown): string => {
  if (value instanceof Html) return value.text;
  // Each element is converted by its own kind, and joining with '' avoids the commas that `String`
  // would put between them.
  if (Array.isArray(value)) return value.map(asHtml).join('');
  return String(value ?? '').replace(/[&<>"]/g, (character) => escapes[character]!);
};

/**
 * A template has one more text part than it has values. The last lookup therefore gives undefined,
 * which adds nothing.
 */
const html = (parts: TemplateStringsArray, ...values: unknown[]) =>
  new Html(parts.map((part, index) => part + asHtml(values[index])).join(''));

/**
 * A field marked `long` becomes a text area even if it also has choices. The names of the inputs
 * are the keys that the POST route looks up in the body.
 */
const input = (name: string, { value, long, choices }: Field) => {
  const now = value?.();
  if (long) return html`<textarea name="${name}" rows="4">${now}</textarea>`;
  if (!choices) return html`<input name="${name}" value="${now}" autocomplete="off" />`;
  // The word `selected` is a constant, so it can be wrapped without escaping. If the current value
  // is not among the choices, no option is marked and the browser shows the first one.
  const option = ([one, title]: readonly [string, string]) =>
    html`<option value="${one}" ${new Html(one === now ? 'selected' : '')}>${title}</option>`;
  return html`<select name="${name}">
    ${choices().map(option)}
  </select>`;
};

/**
 * With `ask`, the first click only opens the details, and the button inside them submits the form.
 * The warning then takes the place of the note. The `span` around live text is needed because
 * `liveScript` copies child elements only, so bare text would disappear at an update.
 */
const button = (place: string, { label, note, ask }: Form) =>
  ask
    ? html`
        <details class="grave">
          <summary>${label}…</summary>
          <p data-live="${place}"><span>${ask()}</span></p>
          <button>确定 Yes</button>
        </details>
      `
    : html`
        <button>${label}</button>
        ${note && html`<small data-live="${place}"><span>${note()}</span></small>`}
      `;

/**
 * `place` is "panel/key" and serves both as the address of the POST and as the live key of the
 * note. The button of a switch sends the opposite of the state shown: a switch that is on sends
 * "false". A second press from an outdated page therefore repeats the same state instead of
 * flipping it back. Hidden fields are left out of the form, so the POST route fills in their
 * current values.
 */
const control = (place: string, it: Control) =>
  'isOn' in it
    ? html`
        <form method="post" action="/desk/${place}" class="switch">
          <span>
            ${it.label} ${it.note && html`<small data-live="${place}"><span>${it.note()}</span></small>`}
          </span>
          <button name="on" value="${!it.isOn()}" role="switch" aria-checked="${it.isOn()}">
            ${it.isOn() ? 'On' : 'Off'}
          </button>
        </form>
      `
    : html`
        <form method="post" action="/desk/${place}">
          ${Object.entries(it.fields).map(([name, one]) =>
            one.hidden ? '' : html`<label>${one.label} ${input(name, one)}</label>`,
          )}
          ${button(place, it)}
        </form>
      `;

/**
 * Switches have no `isShown` and are always drawn, and a form without it is drawn too. Hiding
 * affects the page only, since the POST route of the control stays.
 */
const isShown = (it: Control) => 'isOn' in it || (it.isShown?.() ?? true);

/**
 * A hidden control leaves an empty string in its place, which prints nothing. A panel without
 * controls gives an empty list.
 */
const controlsOf = (name: string, controls: Record<string, Control> = {}) =>
  Object.entries(controls).map(([key, one]) => (isShown(one) ? control(`${name}/${key}`, one) : ''));

/** The shared `name` keeps only one code open, so that a camera cannot read the wrong one. */
const drawnCodes = ({ name: panel, codes }: Panel, origin: string) =>
  Promise.all(
    (codes?.(origin) ?? []).map(
      async ({ name, label, text }) => html`
        <details name="${panel}">
          <summary>${label}</summary>
          <figure data-live="${panel}/${name}">${new Html(await drawQrCode(text))}</figure>
        </details>
      `,
    ),
  );

/** Shows addresses as short links. The addresses are paths, so they also work behind a proxy. */
const linked = (line: string) =>
  line
    .split(/(\/(?:desk|pages)\/\S+)/)
    .map((text, place) => (place % 2 ? html`<a href="${text}" target="_blank">打开 open</a>` : text));

/**
 * The live key of the lines is the panel's name, while notes and codes add "/" and their own name.
 * These keys must be unique on the page, because `liveScript` takes the first match. A line such
 * as "hall /pages/hall?id=1" is split by `linked` into the text "hall " and a link to the path.
 */
const card = async (panel: Panel, origin: string) => {
  const { name, title, lines, controls, more, isWide } = panel;
  return html`
    <section id="${name}" class="${isWide && 'wide'}">
      <h2>${title}</h2>
      ${
        lines &&
        html`<ul data-live="${name}">
          ${lines().map((line) => html`<li>${linked(line)}</li>`)}
        </ul>`
      }
      <div>
        ${await drawnCodes(panel, origin)} ${controlsOf(name, controls)}
        ${
          more &&
          html`<details>
            <summary>更多 More</summary>
            ${controlsOf(name, more)}
          </details>`
        }
      </div>
    </section>
  `;
};

/**
 * The page inserts this text without escaping, so it must stay a constant. The desk's content
 * policy permits inline styles but blocks fonts and images from any address. A list without items
 * shows "Nothing yet" through the `:has` rule, so `card` needs no case for empty lines.
 */
const style = `
  body { max-width: 1100px; margin: 0 auto; padding: 24px; background: #fffaf0; color: #2b2318;
    font: 16px/1.5 system-ui, 'Noto Sans CJK SC', sans-serif }
  main { columns: 340px; column-gap: 20px }
  section { break-inside: avoid; margin: 0 0 20px; padding: 4px 20px 20px; border-radius: 16px; background: #fff;
    box-shadow: 0 2px 10px rgb(120 85 10 / 12%) }
  h1, h2 { font-size: 20px } h2 { font-size: 17px }
  ul { margin: 0; padding: 0; list-style: none; font-variant-numeric: tabular-nums }
  ul:not(:has(li))::after { content: 'Nothing yet'; color: #75695a }
  li { padding: 6px 0; border-top: 1px solid #efe6d3; overflow-wrap: anywhere } a { white-space: nowrap }
  summary { min-height: 44px; padding: 10px 0; border-top: 1px solid #efe6d3; box-sizing: border-box; cursor: pointer }
  figure { margin: 0 }
  form { margin-top: 14px } .switch { display: flex; align-items: center; justify-content: space-between }
  label { display: block; margin-bottom: 8px; color: #75695a; font-size: 14px }
  input, textarea { display: block; box-sizing: border-box; width: 100%; padding: 8px; border: 1px solid #d9ccb0;
    border-radius: 8px; font: inherit; font-size: 16px; color: #2b2318 }
  button { min-height: 40px; padding: 0 18px; border: 0; border-radius: 20px; background: #fdd52f; font: inherit;
    cursor: pointer }
  [aria-checked=false] { background: #e9e3d6 }
  select { display: block; width: 100%; min-height: 40px; font: inherit; font-size: 16px }
  small { margin-left: 8px; color: #75695a; font-size: 14px }
  .grave { margin-top: 28px; border-top: 1px solid #efe6d3 } .grave summary { color: #b3261e; border: 0 }
  .grave button { background: #b3261e; color: #fff }
  .wide { column-span: all }
  @media (min-width: 800px) {
    .wide { display: grid; grid-template-columns: 1fr 380px; column-gap: 28px } .wide h2 { grid-column: 1 / -1 }
  }
  .alarm { padding: 16px 20px; border-radius: 16px; background: #b3261e; color: #fff; font-size: 20px; font-weight: 700 }
  .problem { padding: 12px 20px; border-radius: 16px; background: #ffe3df }
`;

/**
 * Updates the changing parts of the page every two seconds. Forms and unchanged links stay as they are, so that typing
 * and clicks are not disturbed.
 */
export const liveScript = `
  setInterval(async () => {
    if (document.hidden) return;
    const reply = await fetch('/desk').catch(() => undefined);
    if (!reply?.ok) return;
    const fresh = new DOMParser().parseFromString(await reply.text(), 'text/html');
    for (const list of document.querySelectorAll('[data-live]')) {
      const now = fresh.querySelector('[data-live="' + list.dataset.live + '"]');
      if (now?.innerHTML !== list.innerHTML) list.replaceChildren(...(now?.children ?? []));
    }
  }, 2000);
`;

/** A warning at the top of the page when the server cannot write to the disk. */
const alarm = () => {
  // When there is no trouble the surrounding element stays on the page but is empty, so
  // `liveScript` can fill it later without a reload.
  const trouble = troubleOfDisk();
  return (
    trouble &&
    html`<p class="alarm">
      磁盘写不进去，学生的成绩和修改都无法保存！请马上清理磁盘空间。<br />
      The disk is full or not writable. Nothing can be saved: free disk space now. (${trouble})
    </p>`
  );
};

/**
 * `problem` is passed when a control has refused a press. The cards are built together and keep
 * the order of `panels`, but if one of them fails, the whole page fails. The result is a plain
 * string, ready to be sent.
 */
export const deskPage = async (panels: Panel[], origin: string, problem?: string) =>
  html`<!doctype html>
    <html lang="en">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width" />
        <title>Tavrin: the server's desk</title>
        <style>
          ${new Html(style)}
        </style>
        <script src="/desk/live.js" defer></script>
      </head>
      <body>
        <h1>The server's desk</h1>
        <div data-live="alarm" role="alert">${alarm()}</div>
        ${problem && html`<p class="problem" role="alert">${problem}</p>`}
        <main>${await Promise.all(panels.map((panel) => card(panel, origin)))}</main>
      </body>
    </html>`.text;

/**
 * `text` is printed in large letters for reading, while `code` may hold something else for a
 * camera.
 */
interface Slip {
  text: string;
  /** Drawn as a QR code. */
  code?: string;
}

/**
 * A slip without a code prints only the title, the text and the hint, because a missing `code`
 * adds nothing to the template.
 */
const slipOf = async (title: string, hint: string, { text, code }: Slip) =>
  html`<li>${title}${code && new Html(await drawQrCode(code))}<b>${text}</b>${hint}</li>`;

/** A page of slips to print, cut apart and hand out. */
export const slipsPage = async (title: string, hint: string, slips: Slip[]) =>
  html`<!doctype html>
    <html lang="zh">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width" />
        <title>${title}</title>
        <style>
          body {
            margin: 16px;
            font:
              12px/1.6 system-ui,
              'Noto Sans CJK SC',
              sans-serif;
          }
          ul {
            display: grid;
            grid-template-columns: repeat(auto-fill, minmax(170px, 1fr));
            margin: 0;
            padding: 0;
            list-style: none;
          }
          li {
            margin: 0 -1px -1px 0;
            padding: 10px;
            border: 1px dashed #999;
            text-align: center;
            break-inside: avoid;
          }
          svg {
            display: block;
            width: 130px;
            margin: auto;
          }
          b {
            display: block;
            font-size: 22px;
            letter-spacing: 1px;
          }
        </style>
      </head>
      <body>
        ${slips.length > 0 ? '' : '还没有可用的码 There are none yet'}
        <ul>
          ${await Promise.all(slips.map((slip) => slipOf(title, hint, slip)))}
        </ul>
      </body>
    </html>`.text;
