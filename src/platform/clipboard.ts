import { isPhoneApp } from './device.ts';

/**
 * Loads the clipboard of the phone app, which can be written without a recent touch. The module is returned and
 * not its `Clipboard`, because a promise would treat the `Clipboard` as another promise.
 */
const shell = () => import('@capacitor/clipboard');

/** Pages that were not loaded over a secure connection can only copy the selected text. */
function copySelected(text: string) {
  const field = document.createElement('textarea');
  field.value = text;
  field.style.position = 'fixed';
  document.body.append(field);
  field.select();
  const copied = document.execCommand('copy');
  field.remove();
  return copied;
}

/** True if the text was copied. */
export const copyText = async (text: string) => {
  try {
    if (isPhoneApp()) {
      await (await shell()).Clipboard.write({ string: text });
      return true;
    }
    if (!navigator.clipboard) return copySelected(text);
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return false;
  }
};

/** Whether the user has already allowed the browser to read the clipboard. */
async function mayRead() {
  const { state } = await navigator.permissions.query({ name: 'clipboard-read' as PermissionName });
  return state === 'granted';
}

/** The text on the clipboard. Undefined if reading it would show a permission dialog to the user. */
export const readClipboard = async (): Promise<string | undefined> => {
  try {
    if (isPhoneApp()) return (await (await shell()).Clipboard.read()).value;
    return (await mayRead()) ? await navigator.clipboard.readText() : undefined;
  } catch {
    return undefined; // the clipboard is empty, or the browser does not know this permission
  }
};
