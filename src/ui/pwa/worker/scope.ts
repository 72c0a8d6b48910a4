/** What the service worker uses of its surroundings. The browser's page types, which all files share, lack it. */
export interface WorkerScope {
  readonly location: { readonly href: string; readonly origin: string };
  readonly registration: { readonly scope: string; readonly active: unknown };
  readonly clients: { claim(): Promise<void> };
  readonly caches: CacheStorage;
  fetch(request: RequestInfo): Promise<Response>;
  skipWaiting(): Promise<void>;
  addEventListener(type: "install" | "activate", listener: (event: WorkerEvent) => void): void;
  addEventListener(type: "message", listener: (event: WorkerMessage) => void): void;
  addEventListener(type: "fetch", listener: (event: WorkerFetch) => void): void;
}

export interface WorkerEvent {
  /** Keeps the worker running until the work is done. */
  waitUntil(work: Promise<unknown>): void;
}

export interface WorkerMessage extends WorkerEvent {
  readonly data: unknown;
}

export interface WorkerFetch extends WorkerEvent {
  readonly request: Request;
  respondWith(answer: Promise<Response>): void;
}

/** What the build writes into the service worker. */
export interface Build {
  /** Differs for every build, so that browsers see a new worker. */
  readonly id: string;
  /** Addresses of the scripts and style sheets that are kept from the start. */
  readonly files: readonly string[];
}
