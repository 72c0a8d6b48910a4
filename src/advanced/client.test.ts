import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AdvancedClient, type EngineWorker } from "./client.ts";
import type { AdvRequest, AdvResult, PageMessage, WorkerMessage } from "./protocol/records.ts";

/**
 * One request serves for every key, because the client tells requests apart by key alone.
 */
const req: AdvRequest = { v: 1, tree: { k: "sym", s: "x" }, funcs: [], ivar: "x" };
const answer = (latex: string): AdvResult => ({ ok: true, tree: null, latex, notes: [] });
const failure = (error: string): AdvResult => ({ ok: false, error });

/** A worker that only writes down what it is told. */
class SilentWorker implements EngineWorker {
  onmessage: EngineWorker["onmessage"] = null;
  onerror: EngineWorker["onerror"] = null;
  readonly received: PageMessage[] = [];
  isEnded = false;

  postMessage(message: PageMessage): void {
    this.received.push(message);
  }
  terminate(): void {
    this.isEnded = true;
  }
  say(message: WorkerMessage): void {
    this.onmessage?.({ data: message } as MessageEvent);
  }
  crash(): void {
    this.onerror?.({} as ErrorEvent);
  }
  /** The ids of the requests that it was sent. */
  get runs(): number[] {
    // In the order of sending; the `init` message carries no id and is left out.
    return this.received.flatMap((message) => (message.type === "run" ? [message.id] : []));
  }
}

function setUp() {
  const workers: SilentWorker[] = [];
  const client = new AdvancedClient(
    () => {
      workers.push(new SilentWorker());
      return workers.at(-1)!;
    },
    () => "https://site.test/pyodide/1/",
  );
  /** What has been answered so far. */
  const answers: Record<string, AdvResult> = {};
  const ask = (...keys: string[]) => {
    for (const key of keys)
      client.request(key, req).then((result) => Object.assign(answers, { [key]: result }));
  };
  // Advancing by nothing still lets pending promise callbacks run, without bringing any limit
  // closer.
  return { client, workers, answers, ask, settled: () => vi.advanceTimersByTimeAsync(0) };
}

beforeEach(() => {
  // This also fakes `Date`, from which the client measures how long a start took.
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

test("requests wait for the start and are sent one at a time; equal ones are computed once", async () => {
  const { client, workers, answers, ask, settled } = setUp();
  expect(client.status()).toEqual({ status: "idle" });
  // The second "a" joins the promise of the first, so "a" has id 1 and "b" has id 2.
  ask("a", "a", "b");
  const worker = workers[0]!;
  expect(worker.received).toMatchObject([{ type: "init", base: "https://site.test/pyodide/1/" }]);
  worker.say({ type: "progress", stage: "packages" });
  expect(client.status()).toEqual({ status: "loading", stage: "packages" });
  worker.say({ type: "ready" });
  expect(worker.runs).toEqual([1]);
  // Only the id in flight is accepted. Id 2 still waits in the queue, so this answer is dropped
  // and "b" stays open to the end.
  worker.say({ type: "result", id: 2, res: answer("not asked yet") });
  worker.say({ type: "result", id: 1, res: answer("A") });
  expect(worker.runs).toEqual([1, 2]);
  ask("a");
  await settled();
  expect(answers).toEqual({ a: answer("A") });
  expect(worker.runs).toEqual([1, 2]);
  expect(client.lookup("a")).toEqual(answer("A"));
  expect(workers).toHaveLength(1);
});

test("a computation that takes too long ends with its worker, and the next one gets a new worker", async () => {
  const { client, workers, answers, ask } = setUp();
  ask("long", "short");
  // The start has a limit of its own.
  await vi.advanceTimersByTimeAsync(100_000);
  workers[0]!.say({ type: "ready" });
  // The 20,000 ms of "long" count from `ready`, when it is sent, so this stops one short.
  await vi.advanceTimersByTimeAsync(19_999);
  expect(answers).toEqual({});
  await vi.advanceTimersByTimeAsync(1);
  expect(answers).toEqual({ long: failure("timeout") });
  expect(workers.map(({ isEnded }) => isEnded)).toEqual([true, false]);
  // The ended worker keeps its handlers, but the client ignores whatever isn't from its current
  // worker. The stored timeout therefore stays.
  workers[0]!.say({ type: "result", id: 1, res: answer("late") });
  workers[1]!.say({ type: "ready" });
  expect(workers[1]!.runs).toEqual([2]);
  expect(client.lookup("long")).toEqual(failure("timeout"));
});

test.each<[string, (worker: SilentWorker) => unknown, "boot" | "missing"]>([
  ["a missing file", (worker) => worker.say({ type: "fatal", error: "missing" }), "missing"],
  ["a refused start", (worker) => worker.say({ type: "fatal", error: "init" }), "boot"],
  ["a crash while starting", (worker) => worker.crash(), "boot"],
  ["a step of three minutes", () => vi.advanceTimersByTime(180_000), "boot"],
])("%s fails everything that waits, and the next request tries again", async (_what, fail, error) => {
  const { client, workers, answers, ask, settled } = setUp();
  ask("a", "b");
  fail(workers[0]!);
  await settled();
  // Nothing is in flight before `ready`, so both requests are failed from the queue.
  expect(answers).toEqual({ a: failure(error), b: failure(error) });
  expect(client.status()).toEqual({ status: "error", error });
  // The failure stays known until the person starts the engine again.
  ask("a");
  expect(workers).toHaveLength(1);
  client.forgetTransientErrors();
  ask("a");
  expect(workers).toHaveLength(2);
  expect(client.status()).toEqual({ status: "loading", stage: "runtime" });
});

test("a crash costs the request in flight only", async () => {
  const { client, workers, answers, ask, settled } = setUp();
  ask("huge", "small");
  workers[0]!.say({ type: "ready" });
  // After `ready` a crash ends only "huge"; "small" is still queued and makes the client start a
  // second worker.
  workers[0]!.crash();
  workers[1]!.say({ type: "ready" });
  workers[1]!.say({ type: "result", id: 2, res: failure("args") });
  await settled();
  expect(answers).toEqual({ huge: failure("crash"), small: failure("args") });
  client.forgetTransientErrors();
  // A crash counts as transient and is forgotten, while "args" would come out the same again and
  // is kept.
  expect([client.lookup("huge"), client.lookup("small")]).toEqual([undefined, failure("args")]);
});

test("what is no longer wanted leaves the queue and can be asked again", async () => {
  const { client, workers, answers, ask, settled } = setUp();
  ask("a", "b", "c");
  workers[0]!.say({ type: "ready" });
  client.cancelStale(new Set(["c"]));
  await settled();
  expect(answers).toEqual({ b: failure("cancelled") });
  ask("b");
  // "b" was asked anew and got id 4, behind "c" with id 3. Each answer sends the next request at
  // once, so the ids must come in this order.
  for (const id of [1, 3, 4]) workers[0]!.say({ type: "result", id, res: answer(String(id)) });
  await settled();
  expect(answers).toEqual({ a: answer("1"), b: answer("4"), c: answer("3") });
});

test("a slow connection has three minutes for each step", async () => {
  const { client, workers, ask } = setUp();
  ask("a");
  for (const stage of ["runtime", "packages", "start"] as const) {
    // Each progress message restarts the limit: 3 × 179,999 ms pass in all, far more than one step
    // may take.
    workers[0]!.say({ type: "progress", stage });
    await vi.advanceTimersByTimeAsync(179_999);
    expect(client.status()).toEqual({ status: "loading", stage });
  }
});

test("a corrected line waits for the old one only as long as a new worker takes to start", async () => {
  const { client, workers, answers, ask } = setUp();
  ask("old");
  await vi.advanceTimersByTimeAsync(3000);
  workers[0]!.say({ type: "ready" });
  client.cancelStale(new Set());
  // Nobody waits, so the answer may still come in useful.
  await vi.advanceTimersByTimeAsync(10_000);
  // Now "old" is in the way, and its 3000 ms begin, as long as the first start took.
  ask("new");
  await vi.advanceTimersByTimeAsync(2000);
  // Wanting "old" again after 2000 ms stops that countdown; the next `cancelStale` begins a full
  // one.
  client.cancelStale(new Set(["old", "new"]));
  await vi.advanceTimersByTimeAsync(2000);
  client.cancelStale(new Set(["new"]));
  await vi.advanceTimersByTimeAsync(2999);
  expect(workers).toHaveLength(1);
  // "old" has run for 17,000 ms by now, so this is the end of patience and not the 20,000 ms
  // limit.
  await vi.advanceTimersByTimeAsync(1);
  expect(answers).toEqual({ old: failure("cancelled") });
  expect(client.lookup("old")).toBeUndefined();
  expect(workers.map(({ isEnded }) => isEnded)).toEqual([true, false]);
  workers[1]!.say({ type: "ready" });
  expect(workers[1]!.runs).toEqual([2]);
  // An immediate start still leaves a second.
  client.cancelStale(new Set());
  ask("newest");
  await vi.advanceTimersByTimeAsync(999);
  expect(workers).toHaveLength(2);
  await vi.advanceTimersByTimeAsync(1);
  expect(workers).toHaveLength(3);
});

test("a thousand answers are kept, those used last", () => {
  const { client, workers, ask } = setUp();
  const keys = Array.from({ length: 1001 }, (_, i) => String(i));
  ask(...keys.slice(0, 1000));
  workers[0]!.say({ type: "ready" });
  for (let id = 1; id <= 1000; id++) workers[0]!.say({ type: "result", id, res: answer("") });
  // A lookup counts as use: "0" moves to the end, which leaves "1" as the oldest when the 1001st
  // answer arrives.
  expect(client.lookup("0")).toBeDefined();
  ask("1000");
  workers[0]!.say({ type: "result", id: 1001, res: answer("") });
  expect(keys.filter((key) => !client.lookup(key))).toEqual(["1"]);
});

test("a browser that can't start the worker gets a failure, not an exception", async () => {
  const client = new AdvancedClient(
    () => {
      throw new Error("no module workers");
    },
    () => "",
  );
  // The request is already queued when the start fails, so it is answered along with the rest of
  // the queue.
  await expect(client.request("a", req)).resolves.toEqual(failure("boot"));
});
