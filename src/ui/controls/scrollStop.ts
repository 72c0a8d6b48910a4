/**
 * For a box that scrolls sideways, as its `ref`: while something sticks out, Tab reaches it. Not every browser does so by
 * itself, and arrow keys are the only way for some.
 */
export function scrollStop(box: HTMLElement | null): (() => void) | undefined {
  if (!box) return undefined;
  const update = () => {
    if (box.scrollWidth > box.clientWidth) box.tabIndex = 0;
    else box.removeAttribute("tabindex");
  };
  const size = new ResizeObserver(update);
  size.observe(box);
  const content = new MutationObserver(update);
  content.observe(box, { childList: true, characterData: true, subtree: true });
  return () => {
    size.disconnect();
    content.disconnect();
  };
}
