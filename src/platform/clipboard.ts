import { isPhoneApp } from './device.ts';

/** Brings the shell's clipboard, which needs no fresh touch to be written. It is no promise, but would pass for one. */
const shell = () => import('@capacitor/clipboard');

/** Pages that were not loaded over a secure connection have only the old way: copying what is selected. */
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

/** True when the clipboard took the text. */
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

/** A browser tells whether the user has already allowed it. */
async function mayRead() {
  const { state } = await navigator.permissions.query({ name: 'clipboard-read' as PermissionName });
  return state === 'granted';
}

/** The text on the clipboard; nothing where reading it would put a question to the user out of the blue. */
export const readClipboard = async (): Promise<string | undefined> => {
  try {
    if (isPhoneApp()) return (await (await shell()).Clipboard.read()).value;
    return (await mayRead()) ? await navigator.clipboard.readText() : undefined;
  } catch {
    return undefined; // an empty clipboard, or a browser that does not know the question
  }
};
