const focusable = [
  "button:enabled",
  "a[href]",
  'input:enabled:not([type="hidden"])',
  "select:enabled",
  "textarea:enabled",
  "[tabindex]",
  '[contenteditable]:not([contenteditable="false"])',
].join(",");

/** Of a group of radio buttons Tab reaches the chosen one only. */
function isPassedRadio(element: HTMLElement, root: Element): boolean {
  if (!(element instanceof HTMLInputElement) || element.type !== "radio" || element.checked) return false;
  const group = root.querySelectorAll<HTMLInputElement>(
    `input[type="radio"][name="${CSS.escape(element.name)}"]`,
  );
  return element.name !== "" && [...group].some((radio) => radio.checked);
}

/** What Tab reaches inside an element, in order. */
export function tabStops(root: Element): HTMLElement[] {
  return [...root.querySelectorAll<HTMLElement>(focusable)].filter(
    (element) =>
      element.tabIndex >= 0 &&
      element.getClientRects().length > 0 &&
      !element.closest('[inert], [aria-hidden="true"]') &&
      !isPassedRadio(element, root),
  );
}

/** Moves the focus on inside the element when Tab would lead out of it; true when it did. */
export function keepTabInside(root: HTMLElement, backwards: boolean): boolean {
  const stops = tabStops(root);
  const { activeElement } = document;
  const ahead = backwards ? Node.DOCUMENT_POSITION_PRECEDING : Node.DOCUMENT_POSITION_FOLLOWING;
  // What has the focus need not be a stop itself: a section that a link led to, for example.
  const hasStopAhead = stops.some(
    (stop) => activeElement && activeElement.compareDocumentPosition(stop) & ahead,
  );
  if (root.contains(activeElement) && hasStopAhead) return false;
  // A message may offer to take back what has just been done in the sheet, and doesn't stay long.
  const message = document.querySelector<HTMLElement>(".toast button");
  const next = backwards ? stops.at(-1) : stops[0];
  ((message === activeElement ? null : message) ?? next ?? root).focus();
  return true;
}
