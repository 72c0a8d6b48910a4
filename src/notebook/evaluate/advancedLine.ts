/*
 * Evaluates one line of an advanced cell without calling the engine. `evaluateAdvancedLine` builds
 * a request and looks for an answer under its key. With an answer the line is finished and its
 * value stored in the run; without one the line is returned as pending, with the request to ask.
 * Until the answer comes, the names that the line sets are left open, so later lines don't compute
 * with older values.
 */
import {
  type AdvRequestParts,
  type AdvResult,
  AdvValidationError,
  buildAdvRequest,
  isPlainDisplayable,
  wireToExpr,
} from "../../advanced/index.ts";
import {
  autoSimplify,
  CasError,
  type Expr,
  isReservedName,
  mapChildren,
  withSettings,
} from "../../cas/index.ts";
import { contextInRadians, fromRadians } from "./angleUnits.ts";
import { errorText } from "./builtInLine.ts";
import type { AdvDone, AdvFailure, MathLine } from "./cellOutput.ts";
import { decimalCompanion } from "./decimalCompanion.ts";
import { hintsOf } from "./hint.ts";
import type { NotebookRun } from "./notebookRun.ts";

const MOST_REQUESTS = 400;

function buildRequest(input: string, run: NotebookRun): AdvRequestParts {
  const text = run.parserText(input);
  // The engine works in radians, so the values of a notebook in degrees are converted on the way
  // out; `storedValue` converts the answer back.
  const context = run.options.angle === "DEG" ? contextInRadians(run.env) : run.env;
  const request = buildAdvRequest(text, context, {
    approx: run.options.mode === "approx",
    pending: run.openNames,
  });
  // A value stored there could never be read again.
  if (request.store !== undefined && isReservedName(request.store)) throw new CasError("Reserved name");
  return request;
}

const isContainer = ({ k }: Expr): boolean => k === "list" || k === "logic" || k === "rel" || k === "mat";

/** In the forms that the symbolic engine computes with; solutions keep their order. */
function storableValue(value: Expr): Expr {
  // Only the elements are simplified, each on its own, and one that can't be simplified stays as
  // it came.
  if (isContainer(value)) return mapChildren(value, storableValue);
  try {
    return autoSimplify(value);
  } catch {
    return value;
  }
}

function decodeTree(result: Extract<AdvResult, { ok: true }>): Expr | undefined {
  try {
    return result.tree ? wireToExpr(result.tree) : undefined;
  } catch {
    // The LaTeX says the same.
    return undefined;
  }
}

/** The value as the other lines compute with it. */
function storedValue(value: Expr, run: NotebookRun): Expr {
  const { angle } = run.options;
  // Angles are converted before simplifying, so that a `sin(1)` in radians keeps its size when
  // lines in degrees compute with it.
  return run.inAngle(() => storableValue(angle === "DEG" ? fromRadians(value) : value));
}

/**
 * `ans` is set by a line with a name as well as by one without.
 */
const targetsOf = ({ store }: AdvRequestParts): string[] => (store === undefined ? ["ans"] : ["ans", store]);

function finishedLine(
  input: string,
  request: AdvRequestParts,
  result: AdvResult,
  run: NotebookRun,
): MathLine {
  const { key, store: name } = request;
  if (!result.ok) {
    const adv: AdvFailure = { status: "error", key, error: result.error, detail: result.detail };
    return { input, adv };
  }
  const value = decodeTree(result);
  const { latex: tex } = result;
  // With neither a readable tree nor LaTeX there is nothing to show, so even a successful answer
  // counts as failed.
  if (!value && tex === "") return { input, adv: { status: "error", key, error: "failed" } };
  // The note appears only if a name was to be set, because that name now stays without a value.
  const notes = value || name === undefined ? result.notes : [...result.notes, "untold"];
  const adv: AdvDone = {
    status: "done",
    key,
    tex,
    ...(notes.length > 0 && { notes }),
    ...(!(value && isPlainDisplayable(value)) && { preferTex: tex !== "" }),
  };
  if (!value) {
    run.leaveOpen(targetsOf(request), "untold");
    return { input, adv };
  }
  const stored = storedValue(value, run);
  run.store(targetsOf(request).map((target) => [target, stored]));
  const isApprox = run.options.mode === "approx";
  // Computed from `value`, which is in radians, and not from `stored`, which follows the
  // notebook's angle.
  const approx = isApprox ? undefined : withSettings({ angle: "RAD" }, () => decimalCompanion(value));
  return { input, adv, value, isApprox, stored: name, approx };
}

function resolveLine(input: string, run: NotebookRun): MathLine {
  const request = buildRequest(input, run);
  const { key, req, waiting } = request;
  const isWaiting = run.isPending(waiting);
  // While a needed name is pending, no answer is looked up: the request doesn't hold that name's
  // value yet.
  const result = isWaiting ? undefined : run.advanced?.(key);
  if (result) return finishedLine(input, request, result, run);
  // Comes before both returns, so that the names are open whether this line waits or is asked.
  run.leaveOpen(targetsOf(request), "pending");
  const isAsked = run.advKeys.has(key);
  // A question that was asked before takes no new place, so its repeats stay pending even when the
  // limit is reached.
  if (isWaiting || (!isAsked && run.advKeys.size >= MOST_REQUESTS))
    return { input, adv: { status: "waiting" } };
  run.advKeys.add(key);
  return { input, adv: { status: "pending", key, req } };
}

/** Answers a line with what the advanced engine has found out, or with the request that it has to be asked. */
export function evaluateAdvancedLine(input: string, run: NotebookRun): MathLine {
  try {
    return resolveLine(input, run);
  } catch (failure) {
    // The request was refused before it had a key, so the line carries only the code and its
    // detail.
    if (failure instanceof AdvValidationError)
      return { input, adv: { status: "error", error: failure.code, detail: failure.detail } };
    const error = failure instanceof CasError ? errorText(failure) : "Syntax error";
    return { input, error, hints: hintsOf(failure) };
  }
}
