import { isNativeApp } from "../services/platform.ts";
import { isOtherVersionOffered } from "./version.ts";

const reloadedKey = "varnolt_chunk_reload";
const flagLifetime = 60_000;

function isReloadedPage(): boolean {
  const [navigation] = performance.getEntriesByType("navigation");
  return (navigation as PerformanceNavigationTiming | undefined)?.type === "reload";
}

/** Remembers the one reload. Without storage the page's own history tells whether there has been one. */
function takeReload(): boolean {
  try {
    if (sessionStorage.getItem(reloadedKey) === "1") return false;
    sessionStorage.setItem(reloadedKey, "1");
    return true;
  } catch {
    return !isReloadedPage();
  }
}

function forgetReload(): void {
  try {
    sessionStorage.removeItem(reloadedKey);
  } catch {
    // Nothing could be remembered there.
  }
}

let isLeaving = false;

/** Reloads the page if that brings another version, whose files are there. */
async function changeVersion(): Promise<boolean> {
  // Browsers break off imports when a link is followed, and a reload would lead back here.
  if (isLeaving || !(await isOtherVersionOffered()) || isLeaving || !takeReload()) return false;
  location.reload();
  return true;
}

interface FailedImport extends Event {
  /** `scripts/vite/heldImports.ts` lets whoever asked for the module wait for the answer. */
  mending?: Promise<boolean>;
}

/**
 * Comes after all that a key needs, and at once with the prompt for updates: later its files may be gone from the
 * server.
 */
async function startOffline(): Promise<void> {
  try {
    const { registerServiceWorker, removeServiceWorker } = await import("./registration.ts");
    const isServed = !isNativeApp() && /^https?:$/.test(location.protocol);
    await (isServed ? registerServiceWorker() : removeServiceWorker());
  } catch {
    // The page works without it.
  }
}

/**
 * A tab of an old version may ask for a module that the new version no longer has: one reload brings the tab
 * up to date. Also starts offline support.
 */
export function installReloadGuard(): void {
  window.addEventListener("vite:preloadError", (event: FailedImport) => {
    event.mending = changeVersion();
  });
  for (const type of ["beforeunload", "pagehide"])
    window.addEventListener(type, () => {
      isLeaving = true;
    });
  window.addEventListener("pageshow", () => {
    isLeaving = false;
  });
  setTimeout(forgetReload, flagLifetime);

  // The development server has no service worker.
  if (!("serviceWorker" in navigator) || import.meta.env.DEV) return;
  if (document.readyState === "complete") void startOffline();
  else window.addEventListener("load", () => void startOffline(), { once: true });
}
