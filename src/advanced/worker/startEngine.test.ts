/*
 * Tests startEngine without a real Python runtime. setUp builds a scope whose fetch, loader and
 * Python object are fakes, and records two things: the messages posted to the page and, in done,
 * the steps taken on the runtime in their order. Starting is asynchronous, so start polls until
 * the last message is ready or fatal, whereas a run is answered before send returns, which is why
 * ask can read the last message at once.
 */
import { expect, test } from "vitest";
import type { WorkerMessage } from "../protocol/records.ts";
import { type EngineScope, type PythonRuntime, startEngine } from "./startEngine.ts";

const base = "https://site.test/app/pyodide/p1-a1.0/";
const wheels = ["a-1.0.whl", "b.whl"];
const request = { v: 1, tree: { k: "sym", s: "x" }, funcs: [], ivar: "x" };

/** An engine whose Python answers every request with its own text, or as told. */
function setUp(
  evaluate: unknown = (text: string) => JSON.stringify({ ok: true, latex: text }),
  fetchFile: EngineScope["fetch"] = async () => new Response("file"),
) {
  const messages: WorkerMessage[] = [];
  const done: string[] = [];
  const python: PythonRuntime = {
    // The decoded bytes go into the record, so a fetch that answers with its own address shows
    // which wheel was unpacked, and when.
    unpackArchive: (bytes, format) => done.push(`${format} ${new TextDecoder().decode(bytes)}`),
    FS: { mkdir: (path) => done.push(path), writeFile: (path, text) => done.push(`${path} ${text}`) },
    runPython: (program) => done.push(program),
    globals: { get: (name) => (name === "varnolt_eval" ? evaluate : undefined) },
  };
  const send = startEngine({
    location: { href: "https://site.test/app/assets/main.js" },
    modules: { "a.py": "text" },
    fetch: fetchFile,
    postMessage: (message) => messages.push(message),
    loadRuntime: async (address) => {
      done.push(address);
      return python;
    },
  });
  const start = async () => {
    send({ type: "init", base, wheels });
    await expect.poll(() => messages.at(-1)?.type).toMatch(/ready|fatal/);
  };
  const ask = (req: unknown, id: unknown = 7) => {
    send({ type: "run", id, req });
    return messages.at(-1);
  };
  return { send, start, ask, messages, done };
}

test("the engine starts once, in order, and then answers", async () => {
  const { send, start, ask, messages, done } = setUp(
    undefined,
    async (address) => new Response(String(address)),
  );
  // Before init the engine still answers, with "notready". This message comes first in the list,
  // so the check of the progress messages below skips one.
  expect(ask(request)).toEqual({ type: "result", id: 7, res: { ok: false, error: "notready" } });
  await start();
  // A second init must leave no trace: done and messages are compared in full afterwards, and a
  // repeated start would add to both.
  send({ type: "init", base, wheels });
  expect(done).toEqual([
    base,
    `wheel ${base}a-1.0.whl`,
    `wheel ${base}b.whl`,
    "varnolt",
    "varnolt/a.py text",
    "from varnolt import varnolt_eval",
  ]);
  expect(messages.slice(1)).toEqual([
    { type: "progress", stage: "runtime" },
    { type: "progress", stage: "packages" },
    { type: "progress", stage: "start" },
    { type: "ready" },
  ]);
  const res = { ok: true, tree: null, latex: JSON.stringify(request), notes: [] };
  // The fake Python returns the text it was given as LaTeX, so the result shows that the field
  // `more` was dropped before the request reached Python.
  expect(ask({ ...request, more: 1 })).toEqual({ type: "result", id: 7, res });
  // A request may also arrive as JSON text. An id that isn't a number is answered with -1.
  expect(ask(JSON.stringify(request), "7")).toEqual({ type: "result", id: -1, res });
  expect(ask({ ...request, tree: { k: "sym", s: "_x" } })).toMatchObject({
    res: { ok: false, error: "name", detail: "_x" },
  });
  expect(ask("{")).toMatchObject({ res: { ok: false, error: "invalid" } });
});

// The address with ".." is resolved to /1/ before it is compared, so it no longer contains the
// pyodide folder.
test.each([
  { base: "https://other.test/pyodide/1/" },
  { base: "https://site.test/app/" },
  { base: "https://site.test/pyodide/../1/" },
  { base: 5 },
  { wheels: ["../x.whl"] },
  { wheels: "x.whl" },
])("a start with %j is refused", (wrong) => {
  const { send, messages } = setUp();
  // A message that isn't an object gets no answer, so the single fatal message comes from the init
  // after it.
  send("init");
  send({ type: "init", base, wheels, ...wrong });
  expect(messages).toEqual([{ type: "fatal", error: "init" }]);
});

const isWheel = (address: unknown) => String(address).endsWith(".whl");

test.each<[string, EngineScope["fetch"], string]>([
  [
    "a file is missing",
    async (address) => new Response("", { status: isWheel(address) ? 404 : 200 }),
    "missing",
  ],
  [
    "the server answers with its start page",
    async () => new Response("", { headers: { "content-type": "text/html" } }),
    "missing",
  ],
  ["there is no connection", () => Promise.reject(new TypeError("Failed to fetch")), "boot"],
])("the engine doesn't start when %s", async (_what, fetchFile, error) => {
  const { start, messages } = setUp(undefined, fetchFile);
  await start();
  expect(messages.at(-1)).toEqual({ type: "fatal", error });
});

test.each([
  ["404", async () => new Response("", { status: 404 }), "missing"],
  ["no connection", () => Promise.reject(new TypeError("Failed to fetch")), "boot"],
] as const)(
  "a runtime that waits forever for a file doesn't keep the page waiting: %s",
  async (_what, answer, error) => {
    const messages: WorkerMessage[] = [];
    const scope: EngineScope = {
      location: { href: base },
      modules: {},
      fetch: (address) =>
        String(address).endsWith(".wasm") ? answer() : Promise.resolve(new Response("file")),
      postMessage: (message) => messages.push(message),
      // This loader never settles and swallows the failed fetch. The start can only end because
      // scope.fetch is replaced while the loader runs, so the address must be asked for through
      // scope and not through a saved function.
      loadRuntime: () => new Promise(() => scope.fetch(`${base}core.wasm`).catch(() => {})),
    };
    startEngine(scope)({ type: "init", base, wheels });
    await expect.poll(() => messages.at(-1)).toEqual({ type: "fatal", error });
  },
);

test("a failure of the program is an answer, the end of its runtime is the worker's end", async () => {
  const throwing = (failure: Error) => () => {
    throw failure;
  };
  // The engine recognises a Python failure by the error's name, so a plain Error with that name
  // will do.
  const pythonError = Object.assign(new Error("ValueError"), { name: "PythonError" });
  for (const evaluate of [() => "no JSON", throwing(pythonError)]) {
    const { start, ask } = setUp(evaluate);
    await start();
    expect(ask(request)).toMatchObject({ res: { ok: false, error: "failed" } });
  }
  const { start, ask } = setUp(throwing(new WebAssembly.RuntimeError("memory access out of bounds")));
  await start();
  // Other errors leave the receiving function, and no result is posted for that request.
  expect(() => ask(request)).toThrow("out of bounds");
});
