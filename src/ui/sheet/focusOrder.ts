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
  const position = stops.indexOf(document.activeElement as HTMLElement);
  const atEdge = position < 0 || position === (backwards ? 0 : stops.length - 1);
  if (!atEdge) return false;
  const next = backwards ? stops.at(-1) : stops[0];
  (next ?? root).focus();
  return true;
}
