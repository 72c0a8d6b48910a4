import { answerBuildFile, answerPage } from "./answers.ts";
import { AppCache, isBuildFile } from "./appCache.ts";
import { answerRuntimeFile, isRuntimeCache, runtimeBundle } from "./runtimeCache.ts";
import type { Build, WorkerScope } from "./scope.ts";

/** Raise it when what is kept changes its form. */
const cacheGeneration = "v1";
const startPage = "./index.html";
const shellFiles = ["./", startPage, "./manifest.webmanifest", "./icon-192.png", "./icon-512.png"];
const optionalFiles = ["./help/index.html", "./404.html"];
const longestFileList = 200;

async function ignoreFailure(work: Promise<unknown>): Promise<void> {
  await work.catch(() => {});
}

/** The build files that a page asks to keep. A page may send anything. */
function requestedFiles(worker: WorkerScope, urls: unknown): string[] {
  if (!Array.isArray(urls)) return [];
  return urls.slice(0, longestFileList).flatMap((url: unknown) => {
    if (typeof url !== "string" || !URL.canParse(url, worker.location.href)) return [];
    const { href, origin } = new URL(url, worker.location.href);
    return origin === worker.location.origin && isBuildFile(href) ? [href] : [];
  });
}

/** Serves the pages of the worker's folder offline and lets a new version wait until its user agrees. */
export function startWorker(worker: WorkerScope, build: Build): void {
  const cache = new AppCache(worker, `varnolt-${cacheGeneration}-${build.id}`);
  const resolve = (address: string) => new URL(address, worker.registration.scope).href;

  const install = async () => {
    const add = (address: string) => cache.add(resolve(address));
    // A file that can't be fetched, not even the second time, is kept when a page first uses it.
    const files = [...shellFiles, ...build.files].map((file) =>
      ignoreFailure(add(file).catch(() => add(file))),
    );
    await Promise.all([...files, ...optionalFiles.map((file) => ignoreFailure(add(file)))]);
    // Later versions wait for their user, so that open tabs keep the files that they still need.
    if (!worker.registration.active) await worker.skipWaiting();
  };

  const activate = async () => {
    await worker.clients.claim();
    const names = await worker.caches.keys();
    const outdated = names.filter(
      (name) => name.startsWith("varnolt-") && name !== cache.name && !isRuntimeCache(name),
    );
    await Promise.all(outdated.map((name) => worker.caches.delete(name)));
  };

  const keepFile = async (address: string) => {
    if (!(await cache.find(address))) await cache.add(address);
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
