import { useSyncExternalStore } from "react";
import { AdvancedClient, type AdvEngineStatus } from "./client.ts";
import type { AdvRequest, AdvResult } from "./protocol/records.ts";
import { RUNTIME_FILES, RUNTIME_FOLDER } from "./runtime.ts";
import workerScript from "./worker/main.ts?worker&url";

const runtimeBase = (): string => new URL(RUNTIME_FOLDER, document.baseURI).href;

/** Nothing is loaded before the first request. */
const client = new AdvancedClient(
  () => new Worker(workerScript, { type: "module", name: "varnolt-advanced" }),
  runtimeBase,
);

export const requestAdvanced = (key: string, req: AdvRequest): Promise<AdvResult> => client.request(key, req);
export const lookupAdvanced = (key: string): AdvResult | undefined => client.lookup(key);
export const cancelStaleAdvanced = (wanted: ReadonlySet<string>): void => client.cancelStale(wanted);
/** Lets failures that say nothing about the line be asked again. */
export const forgetTransientAdvErrors = (): void => client.forgetTransientErrors();
export const advancedStatus = client.status;
export const subscribeAdvanced = client.subscribe;

export const useAdvancedStatus = (): AdvEngineStatus => useSyncExternalStore(client.subscribe, client.status);

/**
 * The service worker keeps the runtime's files as it passes them on. On a first visit the engine may have started
 * before there was one, so what is missing is fetched again, mostly out of the browser's own cache.
 */
async function keepRuntimeFiles({ serviceWorker }: Navigator): Promise<void> {
  if (!serviceWorker.controller)
    await new Promise((resolve) =>
      serviceWorker.addEventListener("controllerchange", resolve, { once: true }),
    );
  for (const name of RUNTIME_FILES) {
    const address = runtimeBase() + name;
    if (!(await caches.match(address, { ignoreVary: true }))) await (await fetch(address)).arrayBuffer();
  }
}

client.subscribe(({ status }) => {
  // Without a service worker, or a connection by now, there is nothing to keep.
  if (status === "ready" && "serviceWorker" in navigator) keepRuntimeFiles(navigator).catch(() => {});
});

/** The service worker keeps the runtime's files by itself, but it doesn't know this script. */
export function cacheAdvancedWorkerScript(): void {
  try {
    const urls = [new URL(workerScript, document.baseURI).href];
    navigator.serviceWorker.controller?.postMessage({ type: "CACHE_URLS", urls });
  } catch {
    // Without a service worker there is no offline use.
  }
}
