/*
 * Passes one graph from the graph page to the handheld through a single storage key. The leaving
 * side writes the spec together with its model and time; the taking side removes the key and then
 * checks what it read field by field, since stored text may have any shape.
 */
import { storedRecord } from "../../base/checks.ts";
import type { GraphSpec, GraphSpecWindow } from "../../machines/contract.ts";
import { readJson, removeKey, writeJson } from "../../ui/services/storage.ts";

export const GRAPH_HANDOFF_KEY = "graph:handoff";

const LONGEST_WAIT = 600_000;

/** A graph on its way from the graph page to the handheld. */
export interface GraphHandoff {
  readonly model: "ti84";
  readonly spec: GraphSpec;
  /** Milliseconds since the epoch. */
  readonly at: number;
}

export function leaveGraphHandoff(spec: GraphSpec, now = Date.now()): void {
  const handoff: GraphHandoff = { model: "ti84", spec, at: now };
  writeJson(GRAPH_HANDOFF_KEY, handoff);
}

type Stored<T> = { readonly [Field in keyof T]?: unknown };

function specOf(value: unknown): GraphSpec | null {
  const { mode, fns, window, angle } = storedRecord(value);
  if ((mode !== "func" && mode !== "par" && mode !== "pol") || !Array.isArray(fns)) return null;
  // Entries that aren't finite numbers are left out one by one: { xmin: -1, xmax: "5" } becomes {
  // xmin: -1 }, and a missing window becomes an empty record.
  const numbers = Object.entries(window ?? {}).filter(([, size]) => Number.isFinite(size));
  return {
    mode,
    fns: fns.flatMap((fn: Stored<GraphSpec["fns"][number]> | null) => {
      if (typeof fn?.expr !== "string") return [];
      return [{ expr: fn.expr, ...(typeof fn.color === "string" && { color: fn.color }) }];
    }),
    window: Object.fromEntries(numbers) as GraphSpecWindow,
    ...((angle === "DEG" || angle === "RAD" || angle === "GRAD") && { angle }),
  };
}

/** The graph that waits for the handheld. It can be taken once, and not after ten minutes. */
export function takeGraphHandoff(now = Date.now()): GraphSpec | null {
  const stored = readJson<Stored<GraphHandoff> | null>(GRAPH_HANDOFF_KEY, null);
  // Removed before the checks, so that a late or malformed graph is used up as well and doesn't
  // come back at the next call.
  removeKey(GRAPH_HANDOFF_KEY);
  const isDue = stored?.model === "ti84" && typeof stored.at === "number" && now - stored.at <= LONGEST_WAIT;
  return isDue ? specOf(stored.spec) : null;
}
