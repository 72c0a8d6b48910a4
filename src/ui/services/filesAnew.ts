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
