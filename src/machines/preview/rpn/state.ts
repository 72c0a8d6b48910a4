import { isBoolean, isListOf, isNumber, isOneOf } from "../../../base/checks.ts";
import type { AngleUnit } from "../../screen.ts";
import type { PreviewState } from "../previewMachine.ts";
import { isHistory, isIndexBelow, type SavedFields } from "../savedFields.ts";
import type { NumberFormat } from "./numberText.ts";

export type Stack = readonly [x: number, y: number, z: number, t: number];

export interface RpnState extends PreviewState {
  readonly stack: Stack;
  /** The digits being keyed in; X follows them. */
  readonly entry: string | null;
  /** The next number pushes the stack up instead of replacing X. */
  readonly lift: boolean;
  readonly f: boolean;
  readonly g: boolean;
  readonly fix: number;
  readonly fmt: NumberFormat;
  /** A format that waits for its digit. */
  readonly fmtPending: NumberFormat | null;
  readonly angle: AngleUnit;
  readonly msg: string;
  readonly lastX: number;
}

export const freshRpn: RpnState = {
  stack: [0, 0, 0, 0],
  entry: null,
  lift: true,
  f: false,
  g: false,
  fix: 4,
  fmt: "FIX",
  fmtPending: null,
  angle: "DEG",
  msg: "",
  lastX: 0,
  history: [],
};

const isNumberList = isListOf(isNumber);

export const savedRpn: SavedFields<RpnState> = {
  stack: (value): value is Stack => isNumberList(value) && value.length === 4,
  entry: (value): value is string | null =>
    value === null || (typeof value === "string" && /^-?\d{1,10}(\.\d*)?(e-?\d{0,2})?$/.test(value)),
  lift: isBoolean,
  fix: isIndexBelow(10),
  fmt: isOneOf<NumberFormat>("FIX", "SCI", "ENG"),
  fmtPending: isOneOf<NumberFormat | null>("FIX", "SCI", "ENG", null),
  angle: isOneOf<AngleUnit>("DEG", "RAD", "GRAD"),
  lastX: isNumber,
  history: isHistory,
};

/** A number that arrives in X: pushed, or in place of the X that ENTER has copied. */
export function withNumber(state: RpnState, value: number): RpnState {
  const [x, y, z, t] = state.stack;
  return { ...state, entry: null, lift: true, stack: state.lift ? [value, x, y, z] : [value, y, z, t] };
}
