/** For pages that may not use the clipboard directly, such as those not served over https. */
function copySelection(text: string): boolean {
  const focused = document.activeElement;
  const area = document.createElement("textarea");
  area.value = text;
  area.readOnly = true;
  area.style.cssText = "position:fixed;top:0;opacity:0";
  document.body.append(area);
  area.select();
  try {
    return document.execCommand("copy");
  } finally {
    area.remove();
    if (focused instanceof HTMLElement) focused.focus();
  }
}

/** True when the text reached the clipboard; never rejects. */
export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    // Missing or refused: the older way may still work.
  }
  try {
    return copySelection(text);
  } catch {
    return false;
  }
}

/**
 * Takes a picture that is still being made: browsers refuse a write that starts later than the press.
 * True when it reached the clipboard; never rejects.
 */
export async function copyImage(png: Blob | Promise<Blob>): Promise<boolean> {
  // Some browsers leave a failed picture's error to the page, where nobody handles it.
  Promise.resolve(png).catch(() => {});
  try {
    await navigator.clipboard.write([new ClipboardItem({ "image/png": png })]);
    return true;
  } catch {
    return false;
  }
}
