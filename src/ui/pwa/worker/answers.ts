import type { AppCache } from "./appCache.ts";
import type { WorkerFetch, WorkerScope } from "./scope.ts";

const pageTimeout = 3000;

/** Build files never change, so the first copy found in any cache is right. */
export async function answerBuildFile(worker: WorkerScope, cache: AppCache, event: WorkerFetch) {
  const { request } = event;
  const kept = await worker.caches.match(request, { ignoreVary: true });
  if (kept) return kept;
  const response = await worker.fetch(request);
  event.waitUntil(cache.keep(request, response).catch(() => {}));
  return response;
}

/** Whether a page arrives with its build files. Some hosts offer a new start page before the files that it names. */
async function isWhole(
  worker: WorkerScope,
  cache: AppCache,
  address: string,
  page: Response,
): Promise<boolean> {
  try {
    // A network's login page writes its files' names in other ways, and is there to be seen.
    const names = (await page.text()).matchAll(/"(\.\/assets\/[^"]+)"/g);
    const files = Array.from(names, ([, name = ""]) => new URL(name, address).href);
    await Promise.all(
      files.map(async (file) => (await worker.caches.match(file, { ignoreVary: true })) ?? cache.add(file)),
    );
    return true;
  } catch {
    return false;
  }
}

/** Pages come from the network, so that a new version is seen at once; a slow or missing one gives way to the cache. */
export function answerPage(
  worker: WorkerScope,
  cache: AppCache,
  startPage: string,
  event: WorkerFetch,
): Promise<Response> {
  const { request } = event;
  const isPage = request.mode === "navigate";
  // One entry a page: what stands behind the question mark, such as a class set-up, is never kept.
  const key = isPage ? request.url.replace(/[?#].*$/, "") : request;
  const findKept = async () =>
    (await cache.find(key, isPage)) ?? (isPage ? cache.find(startPage) : undefined);

  const fromNetwork = worker.fetch(request);
  // Also an answer that comes too late for this page refreshes the cache.
  event.waitUntil(fromNetwork.then((response) => cache.keep(key, response)).catch(() => {}));

  return new Promise((resolve) => {
    const timer = setTimeout(async () => {
      const kept = await findKept().catch(() => undefined);
      if (kept) resolve(kept);
    }, pageTimeout);
    fromNetwork
      .catch(() => Response.error())
      .then(async (response) => {
        // A server in trouble is no better than none.
        const isFailure =
          response.type === "error" ||
          response.status >= 500 ||
          (isPage && !(await isWhole(worker, cache, request.url, response.clone())));
        return (isFailure && (await findKept().catch(() => undefined))) || response;
      })
      .then((response) => {
        clearTimeout(timer);
        resolve(response);
      });
  });
}
