const smallestType = 0.7;

function shrink(element: HTMLElement): void {
  element.style.removeProperty("--type-scale");
  if (element.scrollWidth <= element.clientWidth) return;
  const scale = Math.max(smallestType, (0.98 * element.clientWidth) / element.scrollWidth);
  element.style.setProperty("--type-scale", String(scale));
  if (element.scrollWidth <= element.clientWidth) return;
  element.classList.add("scrolls");
  element.tabIndex = 0;
}

/** Math that is too wide for its box gets smaller type, and scrolls if that isn't enough. */
export function fitWidth(element: HTMLElement | null): void {
  if (!element) return;
  shrink(element);
  // The letters of formulas may still be on their way, and are wider than those that stand in for them.
  void document.fonts.ready.then(() => shrink(element));
}
