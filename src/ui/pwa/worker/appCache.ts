import type { WorkerScope } from "./scope.ts";

const buildFileTypes =
  /^((application|text)\/(x-)?javascript|application\/(json|wasm)|text\/css|(font|image)\/.*|application\/(x-)?font.*)$/i;

export function isBuildFile(address: string): boolean {
  return new URL(address).pathname.includes("/assets/");
}

/** A host may answer a missing file with its start page, which must never be kept as a script. */
function isKeepable(address: string, response: Response): boolean {
  if (!response.ok || response.type !== "basic") return false;
  const type = response.headers.get("content-type")?.split(";")[0]?.trim() ?? "";
  return !isBuildFile(address) || buildFileTypes.test(type);
}

/** Browsers refuse an answer that was redirected when they open a page, so the copy forgets the redirection. */
function copyToKeep(response: Response): Response {
  const copy = response.clone();
  if (!response.redirected) return copy;
  return new Response(copy.body, { status: copy.status, statusText: copy.statusText, headers: copy.headers });
}

/** The pages that start the application, and the version that they name. */
export interface StartPages {
  readonly addresses: readonly string[];
  readonly version: string;
}

/** The files of one build. Answers match whatever their `Vary` header says: the files are the same for all. */
export class AppCache {
  readonly name: string;
  readonly #worker: WorkerScope;
  readonly #startPages: StartPages;

  constructor(worker: WorkerScope, name: string, startPages: StartPages) {
    this.name = name;
    this.#worker = worker;
    this.#startPages = startPages;
  }

  find(key: RequestInfo, ignoreSearch = false): Promise<Response | undefined> {
    return this.#worker.caches.match(key, { cacheName: this.name, ignoreVary: true, ignoreSearch });
  }

  /** Keeps a copy when the answer may be kept. The copy is taken at once, before a page reads the answer. */
  async keep(key: RequestInfo, response: Response): Promise<void> {
    const address = typeof key === "string" ? key : key.url;
    if (!isKeepable(address, response)) return;
    const copy = copyToKeep(response);
    const { addresses, version } = this.#startPages;
    // A newer version's page would ask for files that aren't here, and a network's login page isn't the calculator.
    if (addresses.includes(address) && !(await copy.clone().text()).includes(version)) return;
    const cache = await this.#worker.caches.open(this.name);
    await cache.put(key, copy);
  }

  /** Fetches a file and keeps it; fails when it can't be fetched or isn't the right one. */
  async add(address: string): Promise<void> {
    // The names of build files change with their content. All others may be outdated in the browser's own cache.
    const request = isBuildFile(address) ? address : new Request(address, { cache: "reload" });
    const response = await this.#worker.fetch(request);
    await this.keep(address, response);
    if (!(await this.find(address))) throw new Error(`${address}: ${response.status}`);
  }
}
