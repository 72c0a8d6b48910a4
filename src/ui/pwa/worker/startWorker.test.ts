/*
 * Runs the worker's listeners against a simulated server and browser caches, and checks
 * installing, activating, messages and the answers to requests. A test fills the server and the
 * caches, sends events through `dispatch` or its wrappers `ask` and `openPage`, then looks at the
 * answer, the kept addresses and the log of fetches. Each test opens a browser of its own, so no
 * cache carries over. Timers are fake throughout, so a delay passes only when a test moves the
 * clock.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { WorkerScope } from "./scope.ts";
import { startWorker } from "./startWorker.ts";

const scope = "https://school.example/calculator/";

/**
 * The server's default body carries this text. Without it `AppCache` would refuse to keep a start
 * page, since it looks for the build's id in the page.
 */
const version = "0123456789";
const appCache = `varnolt-v1-${version}`;

interface Sent {
  readonly type?: string;
  /** What the page says about itself; this build's version when absent. */
  readonly page?: string;
  /**
   * Stands for 200 when absent.
   */
  readonly status?: number;
  /**
   * Milliseconds of fake time before the answer arrives; the address is logged as fetched before
   * that.
   */
  readonly delay?: number;
}

/** A server whose files a test fills in, and a browser with caches; the worker runs between them. */
function openBrowser(active: unknown = {}) {
  // Both this map and the caches are keyed by full address, query included.
  const server = new Map<string, Sent>();
  const caches = new Map<string, Map<string, Response>>();
  const fetched: string[] = [];
  const listeners = new Map<string, (event: never) => void>();
  const skipWaiting = vi.fn(async () => {});
  const addressOf = (key: RequestInfo) => (typeof key === "string" ? key : key.url);

  const fetch = async (key: RequestInfo): Promise<Response> => {
    const address = addressOf(key);
    // Logged before the lookup, so requests that fail count as well.
    fetched.push(address);
    const sent = server.get(address);
    if (!sent) throw new TypeError("The network is gone.");
    if (sent.delay) await new Promise((done) => setTimeout(done, sent.delay));
    const response = new Response(`network ${address} ${sent.page ?? version}`, {
      status: sent.status ?? 200,
      headers: { "content-type": sent.type ?? "text/javascript; charset=utf-8" },
    });
    // A response made by its constructor has the type `default`, and the worker keeps only `basic`
    // ones. The own property hides the built-in getter; a clone doesn't inherit it, so the worker
    // has to check the original.
    return Object.defineProperty(response, "type", { value: "basic" });
  };

  const worker = {
    location: new URL("sw.js", scope),
    registration: { scope, active },
    clients: { claim: async () => {} },
    skipWaiting,
    fetch,
    caches: {
      keys: async () => [...caches.keys()],
      delete: async (name: string) => caches.delete(name),
      open: async (name: string) => {
        const cache = caches.get(name) ?? new Map<string, Response>();
        caches.set(name, cache);
        // Unlike a real cache, this stores the response itself without reading its body.
        return { put: async (key: RequestInfo, response: Response) => cache.set(addressOf(key), response) };
      },
      // Searches the named cache, or all of them in the order in which they were created.
      // Addresses must be equal: `ignoreSearch` has no effect here, so a page is found without its
      // query only because the worker cuts the query off first. The clone leaves the stored body
      // unread for the next match.
      match: async (key: RequestInfo, options: MultiCacheQueryOptions = {}) => {
        const searched = options.cacheName ? [caches.get(options.cacheName)] : [...caches.values()];
        return searched
          .map((cache) => cache?.get(addressOf(key)))
          .find((found) => found)
          ?.clone();
      },
    },
    addEventListener: (type: string, listener: (event: never) => void) => listeners.set(type, listener),
  };
  startWorker(worker as unknown as WorkerScope, {
    id: version,
    files: ["./assets/app.js", "./assets/gone.js"],
  });

  // Sends one event to the worker. With an answer it waits for that alone, and work given to
  // `waitUntil` may still be running afterwards; without one it waits for all that work, so a
  // failed install rejects here.
  const dispatch = async (type: string, fields: object = {}): Promise<Response | undefined> => {
    const work: Promise<unknown>[] = [];
    let answer: Promise<Response> | undefined;
    const event = {
      ...fields,
      waitUntil: (promise: Promise<unknown>) => work.push(promise),
      respondWith: (promise: Promise<Response>) => {
        answer = promise;
      },
    };
    listeners.get(type)?.(event as never);
    const response = await answer;
    if (!answer) await Promise.all(work);
    return response;
  };
  // Gives the status and the body as one text, or undefined when the worker leaves the request to
  // the browser.
  const ask = async (address: string, mode = "cors") => {
    const response = await dispatch("fetch", {
      request: { url: new URL(address, scope).href, mode, method: "GET" },
    });
    return response && `${response.status} ${await response.text()}`;
  };
  // Fills a cache directly, past the worker's checks. The body starts with `kept` where the
  // server's starts with `network`, which shows where an answer came from.
  const put = (name: string, address: string) =>
    caches.set(
      name,
      (caches.get(name) ?? new Map()).set(new URL(address, scope).href, new Response(`kept ${address}`)),
    );
  return {
    server: (address: string, sent: Sent = {}) => server.set(new URL(address, scope).href, sent),
    // Lists addresses relative to the scope, so the start page `./` appears as an empty text.
    kept: (name = appCache) =>
      [...(caches.get(name)?.keys() ?? [])].map((address) => address.replace(scope, "")),
    cacheNames: () => [...caches.keys()],
    put,
    ask,
    openPage: (address: string) => ask(address, "navigate"),
    dispatch,
    fetched,
    skipWaiting,
  };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * What an install needs besides the build's own files; if one of these were missing, a later
 * version would fail for that reason instead of the one under test.
 */
const shell = ["./", "./index.html", "./manifest.webmanifest", "./icon-192.png", "./icon-512.png"];

test("a first version starts with gaps; a later one waits, and replaces the last one only when it is whole", async () => {
  for (const active of [null, {}]) {
    const browser = openBrowser(active);
    for (const file of shell) browser.server(file, { type: "text/html" });
    browser.server("./assets/app.js");
    // An HTML answer can't be kept as a script, so both tries for this file fail although the
    // status is 200.
    browser.server("./assets/gone.js", { type: "text/html" });
    const installed = browser.dispatch("install");
    if (active) {
      await expect(installed).rejects.toThrow();
      browser.server("./assets/gone.js");
      await browser.dispatch("install");
      expect(browser.kept()).toContain("assets/gone.js");
      // The failed install has already kept this file, and the second one finds it in the cache:
      // one request for two installs.
      expect(browser.fetched.filter((address) => address.endsWith("app.js"))).toHaveLength(1);
    } else {
      await installed;
      expect(browser.kept()).toContain("assets/app.js");
    }
    expect(browser.skipWaiting).toHaveBeenCalledTimes(active ? 0 : 1);
  }
});

test("a new version removes the files of old ones, but not the big runtime nor what others keep", async () => {
  const browser = openBrowser();
  // Only `varnolt-v1-old` has the worker's prefix without being the current cache or a runtime
  // cache.
  for (const name of [appCache, "varnolt-v1-old", "varnolt-pyodide-1", "another site"])
    browser.put(name, "./");
  await browser.dispatch("activate");
  expect(browser.cacheNames()).toEqual([appCache, "varnolt-pyodide-1", "another site"]);
});

test("build files come from the cache; errors and start pages in their place are never kept", async () => {
  const browser = openBrowser();
  // The copy lies in another version's cache and the server lacks the file, so the answer proves
  // that all caches are searched.
  browser.put("varnolt-v1-older", "assets/app.js");
  browser.server("assets/new.js");
  browser.server("assets/error.js", { status: 404 });
  browser.server("assets/page.js", { type: "text/html" });
  expect(await browser.ask("assets/app.js")).toBe("200 kept assets/app.js");
  for (const file of ["new", "error", "page"])
    expect(await browser.ask(`assets/${file}.js`)).toMatch(/^(200|404) network/);
  expect(browser.kept()).toEqual(["assets/new.js"]);
  // A build file has no page to fall back on, so the network's failure reaches the caller.
  await expect(browser.ask("assets/never-seen.js")).rejects.toThrow();
});

test("pages come from the network and are kept without their query", async () => {
  const browser = openBrowser();
  browser.server("./?setup=abc", { type: "text/html" });
  browser.server("./broken", { type: "text/html", status: 404 });
  expect(await browser.openPage("./?setup=abc")).toMatch("200 network");
  // A 404 is shown as it came, since only a status from 500 on counts as a failure, but it isn't
  // kept.
  expect(await browser.openPage("./broken")).toMatch("404 network");
  expect(browser.kept()).toEqual([""]);
});

test("neither a login page nor a newer version's page nor a server in trouble takes the kept calculator away", async () => {
  const browser = openBrowser();
  browser.put(appCache, "./");
  // Neither text contains the build's id, so neither page is kept. Neither names a file in the
  // form `"./assets/…"` either, so both count as whole and are shown.
  for (const page of ['<link href="https://portal.example/assets/login.css">Please log in', "9999999999"]) {
    browser.server("./", { type: "text/html", page });
    expect(await browser.openPage("./")).toMatch(page);
  }
  browser.server("./", { type: "text/html", status: 503 });
  // The kept text also shows that the two pages before it didn't overwrite the copy.
  expect(await browser.openPage("./")).toBe("200 kept ./");
});

test("a newer start page is shown once its files are there", async () => {
  const browser = openBrowser();
  browser.put(appCache, "./");
  const page = '<script src="./assets/next.js"></script><link href="./assets/next.css">';
  browser.server("./", { type: "text/html", page });
  browser.server("./assets/next.js");
  // In the first round the style sheet arrives as HTML and can't be kept, so the page isn't whole
  // and the old copy is shown. In the second it has the right type; the script was already kept in
  // the first.
  for (const [type, answer] of [
    ["text/html", "200 kept ./"],
    ["text/css", "200 network"],
  ] as const) {
    browser.server("./assets/next.css", { type });
    expect(await browser.openPage("./")).toMatch(answer);
  }
});

test("without a network a page comes from the cache, an unknown one is the start page", async () => {
  const browser = openBrowser();
  browser.put(appCache, "privacy.html");
  browser.put(appCache, "index.html");
  expect(await browser.openPage("privacy.html?from=settings")).toBe("200 kept privacy.html");
  expect(await browser.openPage("unknown.html")).toBe("200 kept index.html");
  // A request that isn't a navigation gets no start page in its place. It goes through `dispatch`
  // because `ask` would reduce the error response to text.
  expect(
    await browser.dispatch("fetch", { request: { url: `${scope}data.json`, mode: "cors", method: "GET" } }),
  ).toMatchObject({ type: "error" });
});

test("a slow network gives way to the cache after three seconds, or is waited for", async () => {
  const browser = openBrowser();
  browser.server("./", { type: "text/html", delay: 9000 });
  const first = browser.openPage("./");
  // The timer at 3000 finds nothing in the cache and leaves the answer open, so the page still
  // gets the network's at 9000.
  await vi.advanceTimersByTimeAsync(9000);
  expect(await first).toMatch("200 network");

  // Replaces whatever the first visit left under this address, so the text tells the two sources
  // apart.
  browser.put(appCache, "./");
  let answer: string | undefined;
  void browser.openPage("./").then((text) => {
    answer = text;
  });
  // One millisecond before the limit nothing may have been answered; the next one sets off the
  // timer.
  await vi.advanceTimersByTimeAsync(2999);
  expect(answer).toBeUndefined();
  await vi.advanceTimersByTimeAsync(1);
  expect(answer).toBe("200 kept ./");
});

test("only the newest runtime of the advanced engine stays", async () => {
  const browser = openBrowser();
  browser.put("varnolt-pyodide-1.0", "pyodide/1.0/core.wasm");
  browser.server("pyodide/1.1/core.wasm", { type: "application/wasm" });
  expect(await browser.ask("pyodide/1.0/core.wasm")).toMatch("200 kept");
  expect(await browser.ask("pyodide/1.1/core.wasm")).toMatch("200 network");
  // `ask` returns before the new file is stored and the old cache deleted; this gives that work
  // time to finish.
  await vi.runAllTimersAsync();
  expect(browser.cacheNames()).toEqual(["varnolt-pyodide-1.1"]);
});

// None of these addresses begins with the scope, so the listener returns without calling
// `respondWith`. The second has a build file's path, which isn't enough by itself.
test("other folders and other sites are left to the browser", async () => {
  const browser = openBrowser();
  for (const address of [
    "https://school.example/",
    "https://school.example/other/assets/a.js",
    "https://x.example/",
  ])
    expect(await browser.ask(address)).toBeUndefined();
});

test("a page can ask to keep up to 200 build files", async () => {
  const browser = openBrowser();
  browser.put(appCache, "assets/0.js");
  // Each is refused for another reason: a foreign origin, a path outside the build files, no text,
  // and an address that can't be parsed.
  const urls: unknown[] = ["https://x.example/assets/a.js", "notes.txt", null, "https://["];
  for (let file = 0; file < 246; file++) {
    urls.push(`assets/${file}.js`);
    browser.server(`assets/${file}.js`);
  }
  await browser.dispatch("message", { data: { type: "CACHE_URLS", urls } });
  // The list has 4 + 246 = 250 entries and is cut to 200 before the bad ones are sorted out, which
  // leaves 196 files. One of them was kept beforehand, so 195 are fetched.
  expect(browser.kept()).toHaveLength(196);
  expect(browser.fetched).toHaveLength(195);
  // Messages of an unexpected form must neither throw nor count as a request to skip waiting.
  for (const data of [null, "SKIP", { type: "CACHE_URLS" }]) await browser.dispatch("message", { data });
  await browser.dispatch("message", { data: { type: "SKIP_WAITING" } });
  expect(browser.skipWaiting).toHaveBeenCalledOnce();
});
