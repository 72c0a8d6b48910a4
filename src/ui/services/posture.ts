/*
 * Settles how the device is held from native reports, stored and query overrides, the user's
 * face-off choice and the window's size. Whatever changes is written into the shared `inputs`, and
 * `recompute` then derives a new state from all of them. That state goes to the root element's
 * attributes and CSS variables, and when it differs from the last one also to a window event and
 * to React components. `startPosture` reads the overrides before it takes in any report, because
 * reports may add to them.
 */
import { useSyncExternalStore } from "react";
import { isRecord } from "../../base/checks.ts";
import { clamp } from "../../base/clamp.ts";
import { Listeners } from "../../base/listeners.ts";
import { isNativeApp } from "./platform.ts";
import { viewportSize } from "./viewportSize.ts";

export type Posture = "flat" | "tabletop" | "book" | "closed";

/** How a foldable device is held. */
export interface PostureState {
  readonly posture: Posture;
  readonly faceUp: boolean;
  /** The fold's distance from the top of the window, in CSS pixels. */
  readonly foldY: number;
  /** Degrees, 0 to 180. */
  readonly hingeAngle: number;
  /** Two people use the two halves face to face; only in the flat posture. */
  readonly faceoff: boolean;
  /** Something has said how the device is held; without it layouts offer no posture features. */
  readonly known: boolean;
}

/** What the native shell reports; every field may be missing or wrong. */
export interface NativeReport {
  readonly posture?: unknown;
  readonly hingeAngle?: unknown;
  readonly foldY?: unknown;
  readonly faceUp?: unknown;
  readonly available?: unknown;
  readonly mode?: unknown;
}

/**
 * An undefined field has no say and leaves the decision to the next source.
 */
export interface PostureOverrides {
  readonly posture?: Posture;
  readonly hingeAngle?: number;
  readonly faceoff?: boolean;
  readonly faceUp?: boolean;
}

/**
 * `startPosture` sets the function; reports that arrive earlier wait in the queue until it takes
 * them over.
 */
declare global {
  var __duoPosture: ((report: unknown) => void) | undefined;
  var __duoPostureQueue: unknown[] | undefined;
}

/**
 * Besides giving the default angles, the keys serve `postureOf` as the list of valid names.
 */
const hingeAngles: Readonly<Record<Posture, number>> = { flat: 180, tabletop: 90, book: 120, closed: 0 };

function postureOf(value: unknown): Posture | undefined {
  // An own key is required, or inherited names such as "toString" would pass as postures.
  return typeof value === "string" && Object.hasOwn(hingeAngles, value) ? (value as Posture) : undefined;
}

function hingeOf(value: unknown): number | undefined {
  // Number("") and Number(null) are 0, which would read as a closed hinge.
  if (value === undefined || value === null || value === "") return undefined;
  const degrees = Number(value);
  return Number.isFinite(degrees) ? clamp(degrees, 0, 180) : undefined;
}

function storedOverrides(text: string | null): PostureOverrides {
  if (!text) return {};
  let value: unknown;
  try {
    value = JSON.parse(text);
  } catch {
    // A bare word such as book isn't JSON, so the text itself is taken as the posture.
    value = text.trim();
  }
  const record = isRecord(value) ? value : { posture: value };
  // Any other mode gives undefined, not false: false would count as a statement and make the
  // posture known.
  return {
    posture: postureOf(record.posture),
    hingeAngle: hingeOf(record.hinge ?? record.hingeAngle),
    faceoff: record.mode === "faceoff" || undefined,
    faceUp: typeof record.faceUp === "boolean" ? record.faceUp : undefined,
  };
}

/** The stored override first, the address's query parameters over it. */
export function readPostureOverrides(stored: string | null, query: string): PostureOverrides {
  const overrides = storedOverrides(stored);
  const parameters = new URLSearchParams(query);
  const faceUp = parameters.get("faceup");
  // Each field falls back by itself, so an invalid posture in the query keeps the stored one. Any
  // `faceup` except "0" and "false" means true, even an empty one.
  return {
    posture: postureOf(parameters.get("posture")) ?? overrides.posture,
    hingeAngle: hingeOf(parameters.get("hinge")) ?? overrides.hingeAngle,
    faceoff: parameters.get("mode") === "faceoff" || overrides.faceoff,
    faceUp: faceUp === null ? overrides.faceUp : faceUp !== "0" && faceUp !== "false",
  };
}

export interface PostureInputs {
  readonly native: NativeReport | null;
  readonly overrides: PostureOverrides;
  /** What the user chose; null leaves it to the other inputs. */
  readonly faceoffChoice: boolean | null;
  readonly width: number;
  readonly height: number;
}

export function computePosture({
  native,
  overrides,
  faceoffChoice,
  width,
  height,
}: PostureInputs): PostureState {
  // Overrides beat the native report, and an invalid native name ends as flat.
  const posture = overrides.posture ?? postureOf(native?.posture) ?? "flat";
  // Only real numbers count here: a native "9" is ignored, and the posture's own angle is used.
  const nativeHinge = typeof native?.hingeAngle === "number" ? hingeOf(native.hingeAngle) : undefined;
  const nativeFold = native?.foldY;
  // Without a usable fold, half of the longer side stands in: 422 for 390 × 844.
  const fold =
    typeof nativeFold === "number" && Number.isFinite(nativeFold) && nativeFold > 0
      ? nativeFold
      : Math.round(Math.max(width, height) / 2);
  // A choice of false ends the search, as ?? passes over null and undefined only.
  const faceoff = posture === "flat" && (faceoffChoice ?? overrides.faceoff ?? false);
  return {
    posture,
    hingeAngle: overrides.hingeAngle ?? nativeHinge ?? hingeAngles[posture],
    // Held sideways, the fold may lie below the window, and the near half would have no height.
    foldY: faceoff && fold > 0.8 * height ? Math.round(height / 2) : fold,
    faceoff,
    faceUp: overrides.faceUp ?? (faceoff || Boolean(native?.faceUp)),
    known:
      native !== null ||
      overrides.posture !== undefined ||
      overrides.hingeAngle !== undefined ||
      overrides.faceoff !== undefined,
  };
}

const inputs = {
  native: null as NativeReport | null,
  overrides: {} as PostureOverrides,
  faceoffChoice: null as boolean | null,
};
/**
 * Replaced only when a field changes, never altered in place, so React gets the same object
 * between changes.
 */
let state = computePosture({ ...inputs, width: 390, height: 844 });
let started = false;
const listeners = new Listeners();

function publish({ posture, faceoff, foldY, hingeAngle }: PostureState): void {
  const root = document.documentElement;
  root.dataset.posture = posture;
  root.toggleAttribute("data-faceoff", faceoff);
  root.style.setProperty("--fold-y", `${foldY}px`);
  root.style.setProperty("--hinge-deg", `${hingeAngle}`);
}

function recompute(): void {
  const { w: width, h: height } = viewportSize();
  const next = computePosture({ ...inputs, width, height });
  // computePosture returns a new object each time, so the fields are compared, not the objects.
  const changed = (Object.keys(next) as (keyof PostureState)[]).some((field) => next[field] !== state[field]);
  if (changed) state = next;
  // Publishing happens even without a change, or a start that yields the initial values would
  // leave the root element bare.
  publish(state);
  if (!changed) return;
  const { posture, faceUp, foldY, hingeAngle } = state;
  window.dispatchEvent(new CustomEvent("duoposture", { detail: { posture, faceUp, foldY, hingeAngle } }));
  listeners.call();
}

function receiveReport(report: unknown): void {
  if (!isRecord(report)) return;
  const { mode, ...fields } = report;
  // A report can't overrule a user who has already chosen.
  if (mode === "faceoff" && inputs.faceoffChoice === null)
    inputs.overrides = { ...inputs.overrides, faceoff: true };
  // Reports may be partial: a new angle alone keeps the fold reported before.
  inputs.native = { ...inputs.native, ...fields };
  recompute();
}

function storedPosture(): string | null {
  // Reading storage throws where the browser forbids it; null then means no stored override.
  try {
    return localStorage.getItem("duo.posture");
  } catch {
    return null;
  }
}

async function askShell(): Promise<void> {
  // Loaded on demand, so pages outside the native shell don't fetch it.
  const { registerPlugin } = await import("@capacitor/core");
  const plugin = registerPlugin<{ current(): Promise<NativeReport | undefined> }>("DuoPosture");
  const report = await plugin.current();
  if (report?.available === true) receiveReport(report);
}

/** Follows the device from now on; called once at start-up. */
export function startPosture(): void {
  // A second run would read the overrides anew and drop a face-off that a report had added.
  if (started) return;
  started = true;
  inputs.overrides = readPostureOverrides(storedPosture(), location.search);
  globalThis.__duoPosture = receiveReport;
  const waiting = globalThis.__duoPostureQueue ?? [];
  globalThis.__duoPostureQueue = [];
  for (const report of waiting) receiveReport(report);
  window.addEventListener("resize", recompute);
  // Needed even after the queue, which may have been empty.
  recompute();
  if (isNativeApp()) askShell().catch(() => {});
}

/**
 * True or false beats the overrides, null hands the decision back to them. True has no effect
 * until the posture is flat.
 */
export function setFaceoff(choice: boolean | null): void {
  inputs.faceoffChoice = choice;
  recompute();
}

export function usePosture(): PostureState {
  return useSyncExternalStore(listeners.add, () => state);
}
