/**
 * The window's size in CSS pixels. A phone that was just turned zooms out to show the old layout whole;
 * `innerWidth` grows with that, this size doesn't.
 */
export function viewportSize(): { readonly w: number; readonly h: number } {
  const { clientWidth: w, clientHeight: h } = document.documentElement;
  return { w, h };
}
