import { isNativeApp } from "../services/platform.ts";
import { registerServiceWorker, removeServiceWorker } from "./registration.ts";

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

/**
 * A tab of an old version may ask for a module that the new version no longer has: one reload brings the tab
 * up to date. Also starts offline support.
 */
export function installReloadGuard(): void {
  window.addEventListener("vite:preloadError", (event) => {
    if (!navigator.onLine || !takeReload()) return;
    event.preventDefault();
    location.reload();
  });
  setTimeout(forgetReload, flagLifetime);

  // The development server has no service worker.
  if (!("serviceWorker" in navigator) || import.meta.env.DEV) return;
  if (isNativeApp() || !/^https?:$/.test(location.protocol)) {
    void removeServiceWorker();
  } else if (document.readyState === "complete") {
    void registerServiceWorker();
  } else {
    window.addEventListener("load", () => void registerServiceWorker(), { once: true });
  }
}
