declare global {
  /** The start page's own way to mend what couldn't be loaded. */
  var __varnoltFetchAnew: (() => Promise<unknown>) | undefined;
}

/**
 * Fetches the page's files past the browser's cache: Safari and older Firefox would go on failing with a module that
 * couldn't be fetched once. False while the network is down.
 */
export async function fetchFilesAnew(): Promise<boolean> {
  try {
    await globalThis.__varnoltFetchAnew?.();
    return true;
  } catch {
    return false;
  }
}

/**
 * Reloads the page, the only way to make Firefox forget a module that it couldn't fetch once. False while the network
 * is down.
 */
export async function startAnew(): Promise<boolean> {
  const isOnline = await fetchFilesAnew();
  if (isOnline) location.reload();
  return isOnline;
}
