import { Listeners } from "../base/listeners.ts";
import type { AdvRequest, AdvResult, LoadingStage, PageMessage, WorkerMessage } from "./protocol/records.ts";
import { normalizeAdvResult } from "./protocol/result.ts";
import { ADV_WHEELS } from "./runtime.ts";

const REQUEST_LIMIT = 20_000;
/** For each step of a start, which may have to wait for a slow connection. */
const STEP_LIMIT = 180_000;
const LEAST_PATIENCE = 1000;
const MOST_RESULTS = 1000;

/** These say nothing about the line: asked again, it may well have an answer. */
const ADV_TRANSIENT_ERRORS: ReadonlySet<string> = new Set(
  "timeout boot missing crash notready init".split(" "),
);

export interface AdvEngineStatus {
  readonly status: "idle" | "loading" | "ready" | "error";
  /** While it is loading. */
  readonly stage?: LoadingStage;
  readonly error?: BootFailure;
}

type BootFailure = "boot" | "missing";

/** What the client needs of a background worker. */
export interface EngineWorker {
  onmessage: ((event: MessageEvent) => void) | null;
  onerror: ((event: ErrorEvent) => void) | null;
  postMessage(message: PageMessage): void;
  terminate(): void;
}

interface Entry {
  readonly id: number;
  readonly key: string;
  readonly req: AdvRequest;
  readonly resolve: (result: AdvResult) => void;
}

const failure = (error: string): AdvResult => ({ ok: false, error });

/** Sends the advanced engine one request at a time and remembers its answers. */
export class AdvancedClient {
  private readonly createWorker: () => EngineWorker;
  private readonly findBase: () => string;
  private state: AdvEngineStatus = { status: "idle" };
  private readonly listeners = new Listeners<[status: AdvEngineStatus]>();
  /** In the order of their last use. */
  private readonly results = new Map<string, AdvResult>();
  private readonly promises = new Map<string, Promise<AdvResult>>();
  private queue: readonly Entry[] = [];
  private inFlight: Entry | undefined;
  private worker: EngineWorker | undefined;
  private isReady = false;
  /** Ends a start that takes too long, and later a request. */
  private timer: ReturnType<typeof setTimeout> | undefined;
  private lastId = 0;
  private startedAt = 0;
  /** Milliseconds that the last start took. */
  private startTime = 0;
  private isInFlightWanted = true;
  /** Ends a computation that nobody wants any more. */
  private patience: ReturnType<typeof setTimeout> | undefined;

  /** The base is the address of the runtime's folder; both are asked when a worker starts. */
  constructor(createWorker: () => EngineWorker, findBase: () => string) {
    this.createWorker = createWorker;
    this.findBase = findBase;
  }

  readonly status = (): AdvEngineStatus => this.state;

  readonly subscribe = this.listeners.add;

  lookup(key: string): AdvResult | undefined {
    const result = this.results.get(key);
    if (result) this.remember(key, result);
    return result;
  }

  /** Never rejects: a failure is an answer too. */
  request(key: string, req: AdvRequest): Promise<AdvResult> {
    const known = this.lookup(key);
    if (known) return Promise.resolve(known);
    const running = this.promises.get(key);
    if (running) {
      if (this.inFlight?.key === key) this.isInFlightWanted = true;
      this.limitUnwanted();
      return running;
    }
    if (this.state.status === "error") this.show({ status: "idle" });
    const promise = new Promise<AdvResult>((resolve) => {
      this.queue = [...this.queue, { id: ++this.lastId, key, req, resolve }];
    });
    this.promises.set(key, promise);
    this.pump();
    return promise;
  }

  /** Drops what is no longer asked for: at once what waits for its turn, soon what is in the way of others. */
  cancelStale(wanted: ReadonlySet<string>): void {
    const stale = this.queue.filter(({ key }) => !wanted.has(key));
    this.queue = this.queue.filter(({ key }) => wanted.has(key));
    for (const { key, resolve } of stale) {
      this.promises.delete(key);
      resolve(failure("cancelled"));
    }
    this.isInFlightWanted = this.inFlight !== undefined && wanted.has(this.inFlight.key);
    this.limitUnwanted();
  }

  /** A new worker would have started by then, so waiting any longer for this one gains nothing. */
  private limitUnwanted(): void {
    if (!this.inFlight || this.isInFlightWanted || this.queue.length === 0) {
      clearTimeout(this.patience);
      this.patience = undefined;
    } else
      this.patience ??= setTimeout(
        () => this.startAnew("cancelled"),
        Math.max(LEAST_PATIENCE, this.startTime),
      );
  }

  forgetTransientErrors(): void {
    for (const [key, result] of this.results)
      if (!result.ok && ADV_TRANSIENT_ERRORS.has(result.error)) this.results.delete(key);
  }

  private show(status: AdvEngineStatus): void {
    this.state = status;
    this.listeners.call(status);
  }

  private remember(key: string, result: AdvResult): void {
    this.results.delete(key);
    this.results.set(key, result);
    if (this.results.size > MOST_RESULTS) this.results.delete(this.results.keys().next().value!);
  }

  private settle({ key, resolve }: Entry, result: AdvResult): void {
    this.promises.delete(key);
    // Of a computation that was cancelled, nothing is known.
    if (result.ok || result.error !== "cancelled") this.remember(key, result);
    resolve(result);
  }

  private limitStep(): void {
    this.limit(STEP_LIMIT, () => this.giveUp("boot"));
  }

  private limit(milliseconds: number, onEnd: () => void): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(onEnd, milliseconds);
  }

  private pump(): void {
    this.limitUnwanted();
    const [next, ...rest] = this.queue;
    if (this.inFlight || !next) return;
    if (!this.worker) this.start();
    if (!this.worker || !this.isReady) return;
    this.queue = rest;
    this.inFlight = next;
    this.isInFlightWanted = true;
    // A computation can't be interrupted; its worker can.
    this.limit(REQUEST_LIMIT, () => this.startAnew("timeout"));
    this.worker.postMessage({ type: "run", id: next.id, req: next.req });
  }

  private start(): void {
    this.show({ status: "loading", stage: "runtime" });
    this.startedAt = Date.now();
    try {
      const worker = this.createWorker();
      this.worker = worker;
      this.limitStep();
      worker.onmessage = ({ data }) => {
        if (worker === this.worker && typeof data === "object" && data !== null) this.receive(data);
      };
      worker.onerror = () => {
        if (worker !== this.worker) return;
        if (this.isReady) this.startAnew("crash");
        else this.giveUp("boot");
      };
      worker.postMessage({ type: "init", base: this.findBase(), wheels: ADV_WHEELS });
    } catch {
      // A browser without workers that load modules.
      this.giveUp("boot");
    }
  }

  private receive(message: WorkerMessage): void {
    switch (message.type) {
      case "progress":
        this.show({ status: "loading", stage: message.stage });
        this.limitStep();
        break;
      case "ready":
        clearTimeout(this.timer);
        this.isReady = true;
        this.startTime = Date.now() - this.startedAt;
        this.show({ status: "ready" });
        this.pump();
        break;
      case "fatal":
        this.giveUp(message.error === "missing" ? "missing" : "boot");
        break;
      case "result":
        this.deliver(message.id, message.res);
    }
  }

  private deliver(id: number, result: unknown): void {
    const entry = this.inFlight;
    if (entry?.id !== id) return;
    clearTimeout(this.timer);
    this.inFlight = undefined;
    this.settle(entry, normalizeAdvResult(result));
    this.pump();
  }

  private stop(error: string): void {
    clearTimeout(this.timer);
    this.worker?.terminate();
    this.worker = undefined;
    this.isReady = false;
    const entry = this.inFlight;
    this.inFlight = undefined;
    if (entry) this.settle(entry, failure(error));
  }

  /** The request in flight has ended its worker; the others get a new one. */
  private startAnew(error: string): void {
    this.stop(error);
    this.show({ status: "idle" });
    this.pump();
  }

  private giveUp(error: BootFailure): void {
    this.stop(error);
    const { queue } = this;
    this.queue = [];
    for (const entry of queue) this.settle(entry, failure(error));
    this.show({ status: "error", error });
  }
}
