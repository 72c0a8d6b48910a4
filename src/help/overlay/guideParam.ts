/** The guide that the page's address asks for; the address is without it afterwards. */
export function takeGuideParam(): string | undefined {
  try {
    const address = new URL(location.href);
    const id = address.searchParams.get("guide");
    if (!id) return undefined;
    address.searchParams.delete("guide");
    history.replaceState(history.state, "", address);
    return id;
  } catch {
    return undefined;
  }
}
