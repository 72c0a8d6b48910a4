/*
 * Serves the runtime's files from a cache of their own for each version folder. The folder name
 * taken from the address picks the cache, and a file that is fetched and stored also removes the
 * caches of other versions.
 */
import type { WorkerFetch, WorkerScope } from "./scope.ts";

/** The advanced engine's runtime: big files in a folder that is named after their version. */
const runtimeAddress = /\/pyodide\/([\w.+-]+)\/[\w.+-]+$/;
const runtimePrefix = "varnolt-pyodide-";

export function isRuntimeCache(name: string): boolean {
  return name.startsWith(runtimePrefix);
}

/**
 * `/pyodide/1.1/core.wasm` gives `1.1`. A file one folder deeper gives undefined, because neither
 * part of the pattern takes a slash.
 */
export function runtimeBundle(address: string): string | undefined {
  return runtimeAddress.exec(new URL(address).pathname)?.[1];
}

async function keep(worker: WorkerScope, cacheName: string, request: Request, copy: Response): Promise<void> {
  const cache = await worker.caches.open(cacheName);
  await cache.put(request, copy);
  // Old versions go after the put has succeeded, so a failed write leaves them in place.
  const names = await worker.caches.keys();
  const outdated = names.filter((name) => isRuntimeCache(name) && name !== cacheName);
  await Promise.all(outdated.map((name) => worker.caches.delete(name)));
}

export async function answerRuntimeFile(worker: WorkerScope, bundle: string, event: WorkerFetch) {
  const { request } = event;
  const cacheName = runtimePrefix + bundle;
  const kept = await worker.caches.match(request, { cacheName, ignoreVary: true });
  if (kept) return kept;
  const response = await worker.fetch(request);
  const isHtml = /^text\/html/i.test(response.headers.get("content-type") ?? "");
  if (response.ok && response.type === "basic" && !isHtml)
    event.waitUntil(keep(worker, cacheName, request, response.clone()).catch(() => {}));
  return response;
}
