/** Opens the projector window, or brings the one that is open to the front. */
export function openPresenter(): void {
  const [page] = location.href.split("#");
  window.open(`${page}#presenter`, "varnolt-presenter", "popup,width=1280,height=760")?.focus();
}
