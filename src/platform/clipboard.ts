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
    if (!navigator.clipboard) return copySelected(text);
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return false;
  }
};

/** The text on the clipboard; nothing when the user or the browser does not let us read it. */
export const readClipboard = async (): Promise<string | undefined> =>
  navigator.clipboard?.readText().catch(() => undefined);
