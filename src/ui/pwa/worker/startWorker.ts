import { answerBuildFile, answerPage } from "./answers.ts";
import { AppCache, isBuildFile } from "./appCache.ts";
import { answerRuntimeFile, isRuntimeCache, runtimeBundle } from "./runtimeCache.ts";
import type { Build, WorkerScope } from "./scope.ts";

/** Raise it when what is kept changes its form. */
const cacheGeneration = "v1";
const startPage = "./index.html";
const startPages = ["./", startPage];
const shellFiles = ["./manifest.webmanifest", "./icon-192.png", "./icon-512.png"];
const optionalFiles = ["./help/index.html", "./404.html"];
const longestFileList = 200;

async function ignoreFailure(work: Promise<unknown>): Promise<void> {
  await work.catch(() => {});
}

function parseAddress(address: unknown, base: string): URL | null {
  try {
    // `URL.canParse` is younger than the oldest browsers that the application supports.
    return typeof address === "string" ? new URL(address, base) : null;
  } catch {
    return null;
  }
}

/** The build files that a page asks to keep. A page may send anything. */
function requestedFiles({ location }: WorkerScope, urls: unknown): string[] {
  if (!Array.isArray(urls)) return [];
  return urls
    .slice(0, longestFileList)
    .map((url: unknown) => parseAddress(url, location.href))
    .filter((url) => url !== null && url.origin === location.origin && isBuildFile(url.href))
    .map((url) => url!.href);
}

/** Serves the pages of the worker's folder offline and lets a new version wait until its user agrees. */
export function startWorker(worker: WorkerScope, build: Build): void {
  const resolve = (address: string) => new URL(address, worker.registration.scope).href;
  const cache = new AppCache(worker, `varnolt-${cacheGeneration}-${build.id}`, {
    addresses: startPages.map(resolve),
    version: build.id,
  });

  const keepFile = async (address: string) => {
    if (!(await cache.find(address))) await cache.add(address);
  };

  const install = async () => {
    const needed = [...startPages, ...shellFiles, ...build.files].map(resolve);
    const attempts = await Promise.allSettled(
      needed.map((file) => keepFile(file).catch(() => keepFile(file))),
    );
    const isFirst = !worker.registration.active;
    // A first version is better with gaps than not at all: pages that use the missing files fill them. Later ones
    // replace a whole version, so they have to be whole; the browser tries again at its next look for updates.
    if (!isFirst && attempts.some(({ status }) => status === "rejected"))
      throw new Error("This version can't replace the last one yet");
    await Promise.all(optionalFiles.map((file) => ignoreFailure(cache.add(resolve(file)))));
    // Later versions wait for their user, so that open tabs keep the files that they still need.
    if (isFirst) await worker.skipWaiting();
  };

  const activate = async () => {
    await worker.clients.claim();
    const names = await worker.caches.keys();
    const outdated = names.filter(
      (name) => name.startsWith("varnolt-") && name !== cache.name && !isRuntimeCache(name),
    );
    await Promise.all(outdated.map((name) => worker.caches.delete(name)));
  };

  worker.addEventListener("install", (event) => event.waitUntil(install()));
  worker.addEventListener("activate", (event) => event.waitUntil(activate()));

  worker.addEventListener("message", (event) => {
    const message = event.data as { readonly type?: unknown; readonly urls?: unknown } | null;
    if (message?.type === "SKIP_WAITING") event.waitUntil(worker.skipWaiting());
    if (message?.type === "CACHE_URLS") {
      const files = requestedFiles(worker, message.urls);
      event.waitUntil(Promise.all(files.map((file) => ignoreFailure(keepFile(file)))));
    }
  });

  worker.addEventListener("fetch", (event) => {
    const { method, url } = event.request;
    if (method !== "GET" || !url.startsWith(worker.registration.scope)) return;
    const bundle = runtimeBundle(url);
    if (bundle) event.respondWith(answerRuntimeFile(worker, bundle, event));
    else if (isBuildFile(url)) event.respondWith(answerBuildFile(worker, cache, event));
    else event.respondWith(answerPage(worker, cache, resolve(startPage), event));
  });
}
