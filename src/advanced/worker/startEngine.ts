import { isRecord, isText } from "../../base/checks.ts";
import type { AdvResult, WorkerMessage } from "../protocol/records.ts";
import { normalizeAdvResult } from "../protocol/result.ts";
import { AdvValidationError, validateAdvRequest } from "../protocol/validate.ts";
import { failWithFetch, fetchBytes, MissingFile } from "./fetchFile.ts";

/** What the engine uses of the embedded Python runtime. */
export interface PythonRuntime {
  unpackArchive(bytes: Uint8Array, format: "wheel"): void;
  readonly FS: { mkdir(path: string): void; writeFile(path: string, text: string): void };
  runPython(program: string): unknown;
  readonly globals: { get(name: string): unknown };
}

/** What the engine uses of its surroundings. */
export interface EngineScope {
  readonly location: { readonly href: string };
  /** The runtime uses it too. */
  fetch: typeof globalThis.fetch;
  postMessage(message: WorkerMessage): void;
  loadRuntime(base: string): Promise<PythonRuntime>;
  /** The modules of our own Python package by their file names. */
  readonly modules: Readonly<Record<string, string>>;
}

type Evaluate = (request: string) => unknown;

const runtimeFolder = /\/pyodide\/[\w.+-]+\/$/;
const wheelName = /^[\w.+-]+\.whl$/;

/** The address of the runtime's folder, if it is one of this site. */
function checkRuntimeBase(base: unknown, location: string): string | undefined {
  if (!isText(base) || base.length > 500) return undefined;
  try {
    const { protocol, host, pathname, href } = new URL(base, location);
    const own = new URL(location);
    const isOwn = protocol === own.protocol && host === own.host;
    return isOwn && runtimeFolder.test(pathname) && href.endsWith(pathname) ? href : undefined;
  } catch {
    // Not an address. `URL.canParse` is younger than the browsers that the page supports.
    return undefined;
  }
}

const areWheels = (wheels: unknown): wheels is readonly string[] =>
  Array.isArray(wheels) && wheels.every((name) => isText(name) && wheelName.test(name));

async function bootRuntime(scope: EngineScope, base: string, wheels: readonly string[]): Promise<Evaluate> {
  const show = (stage: "runtime" | "packages" | "start") => scope.postMessage({ type: "progress", stage });
  show("runtime");
  // A module that can't be imported doesn't say why.
  await fetchBytes(scope.fetch, `${base}pyodide.mjs`);
  const python = await failWithFetch(scope, () => scope.loadRuntime(base));
  show("packages");
  const archives = await Promise.all(wheels.map((name) => fetchBytes(scope.fetch, base + name)));
  for (const archive of archives) python.unpackArchive(archive, "wheel");
  show("start");
  python.FS.mkdir("varnolt");
  for (const [name, text] of Object.entries(scope.modules)) python.FS.writeFile(`varnolt/${name}`, text);
  python.runPython("from varnolt import varnolt_eval");
  const evaluate = python.globals.get("varnolt_eval");
  if (typeof evaluate !== "function") throw new Error("No varnolt_eval");
  return evaluate as Evaluate;
}

function readRequest(req: unknown): string {
  return JSON.stringify(validateAdvRequest(isText(req) ? JSON.parse(req) : req));
}

const refusal = (failure: unknown): AdvResult =>
  failure instanceof AdvValidationError
    ? { ok: false, error: failure.code, detail: failure.detail }
    : { ok: false, error: "invalid" };

function answer(evaluate: Evaluate, request: string): AdvResult {
  try {
    return normalizeAdvResult(JSON.parse(String(evaluate(request))));
  } catch (failure) {
    const { name } = failure as Error;
    if (name === "PythonError" || name === "SyntaxError") return { ok: false, error: "failed" };
    // Out of memory, the runtime itself has ended. The page replaces a worker that fails.
    throw failure;
  }
}

/** The background side of the advanced engine: a function that takes the page's messages. */
export function startEngine(scope: EngineScope): (message: unknown) => void {
  let isStarted = false;
  let evaluate: Evaluate | undefined;

  const start = (givenBase: unknown, wheels: unknown): void => {
    if (isStarted) return;
    const base = checkRuntimeBase(givenBase, scope.location.href);
    if (base === undefined || !areWheels(wheels)) {
      scope.postMessage({ type: "fatal", error: "init" });
      return;
    }
    isStarted = true;
    bootRuntime(scope, base, wheels).then(
      (ready) => {
        evaluate = ready;
        scope.postMessage({ type: "ready" });
      },
      (failure) =>
        scope.postMessage({ type: "fatal", error: failure instanceof MissingFile ? "missing" : "boot" }),
    );
  };

  const run = (req: unknown): AdvResult => {
    if (!evaluate) return { ok: false, error: "notready" };
    let request: string;
    try {
      request = readRequest(req);
    } catch (failure) {
      return refusal(failure);
    }
    return answer(evaluate, request);
  };

  return (message) => {
    if (!isRecord(message)) return;
    const { type, id, req, base, wheels } = message;
    if (type === "init") start(base, wheels);
    if (type === "run")
      scope.postMessage({ type: "result", id: typeof id === "number" ? id : -1, res: run(req) });
  };
}
