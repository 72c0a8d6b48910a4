import { showUpdatePrompt } from "./updatePrompt.ts";
import { isOtherVersionOffered } from "./version.ts";

const updateCheckInterval = 3_600_000;

/** Files that were loaded before the first service worker took control; it keeps them for offline use. */
function loadedFiles(): string[] {
  return performance
    .getEntriesByType("resource")
    .map((entry) => entry.name)
    .filter((address) => address.startsWith(location.origin) && address.includes("/assets/"));
}

async function sendLoadedFiles(container: ServiceWorkerContainer): Promise<void> {
  const { active } = await container.ready;
  const urls = loadedFiles();
  if (urls.length > 0) active?.postMessage({ type: "CACHE_URLS", urls });
}

/** Looks for a new version every hour and whenever someone comes back to the page. */
function checkForUpdates(registration: ServiceWorkerRegistration): void {
  const check = () => {
    registration.update().catch(() => {});
  };
  setInterval(check, updateCheckInterval);
  document.addEventListener("visibilitychange", () => {
    if (document.visibilityState === "visible") check();
  });
}

function offerUpdates(container: ServiceWorkerContainer, registration: ServiceWorkerRegistration): void {
  let reloadRequested = false;
  let reloading = false;
  container.addEventListener("controllerchange", () => {
    // Another tab may have switched to the new version; that must not reload this one under its user's hands.
    if (!reloadRequested || reloading) return;
    reloading = true;
    location.reload();
  });

  const switchVersion = () => {
    const { waiting } = registration;
    // Another tab has already switched: no worker waits, and none would answer.
    if (!waiting) return location.reload();
    reloadRequested = true;
    waiting.postMessage({ type: "SKIP_WAITING" });
  };
  const offer = async () => {
    // The first version of all has nothing to replace, and the page may have come from the new one already.
    if (container.controller && (await isOtherVersionOffered()) !== false) showUpdatePrompt(switchVersion);
  };
  const watch = (worker: ServiceWorker | null) =>
    worker?.addEventListener("statechange", () => {
      if (worker.state === "installed") void offer();
    });

  if (registration.waiting) void offer();
  watch(registration.installing);
  registration.addEventListener("updatefound", () => watch(registration.installing));
}

/** Starts offline support and polite updates. The page works without them, so no failure matters. */
export async function registerServiceWorker(): Promise<void> {
  const container = navigator.serviceWorker;
  try {
    const registration = await container.register("./sw.js", { scope: "./" });
    offerUpdates(container, registration);
    checkForUpdates(registration);
    await sendLoadedFiles(container);
  } catch {
    // No offline support here, as in some private windows.
  }
}

/** Removes what an earlier visit in a browser has left: the native shell brings its files itself. */
export async function removeServiceWorker(): Promise<void> {
  const scope = new URL("./", document.baseURI).href;
  const registrations = await navigator.serviceWorker.getRegistrations().catch(() => []);
  const names = await globalThis.caches?.keys().catch(() => []);
  await Promise.allSettled([
    ...registrations.filter((entry) => entry.scope === scope).map((entry) => entry.unregister()),
    ...(names ?? []).filter((name) => name.startsWith("varnolt-")).map((name) => caches.delete(name)),
  ]);
}
