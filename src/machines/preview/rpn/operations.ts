/*
 * Builds the tables that take a key to a step from one RPN state to the next. Arithmetic goes
 * through one or two, which work out a new stack and hand it to settle, where errors, lastX and
 * history are dealt with. Stack moves, constants and modes go past settle, so they leave no
 * history and keep lastX. Actions don't change the state they get but return a new one.
 */
import { cosine, fromRadians, sine, tangent } from "../angles.ts";
import { factorial } from "../language/evaluate.ts";
import { remember } from "../previewMachine.ts";
import { changeSign, clearX, deleteDigit, typeDigit, typeExponent, typePoint } from "./numberEntry.ts";
import type { NumberFormat } from "./numberText.ts";
import { type RpnState, type Stack, withNumber } from "./state.ts";

export type RpnAction = (state: RpnState) => RpnState;

type ActionTable = ReadonlyMap<string, RpnAction>;

/**
 * Goes back through Number to drop trailing zeros: 0.1 + 0.2 is recorded as 0.3, not as
 * 0.3000000000.
 */
const historyNumber = (value: number): string => String(Number(value.toPrecision(10)));

/** Ends an operation. A result that isn't a number leaves the stack alone. */
function settle(state: RpnState, stack: Stack, operands: readonly number[], name: string): RpnState {
  const result = stack[0];
  // Infinity fails here as well as NaN, so 1 ÷ 0 and an overflow end the entry and set the
  // message, while lastX and history stay as they were.
  if (!Number.isFinite(result)) return { ...state, entry: null, msg: "Error 0" };
  // Operands stand in the order they were keyed: 6 ENTER 2 − is recorded as "6 2 −".
  const input = [...operands.map(historyNumber), name].join(" ");
  return {
    ...state,
    entry: null,
    stack,
    lift: true,
    lastX: state.stack[0],
    history: remember(state.history, input, historyNumber(result)),
  };
}

/** An operation on X. */
const one =
  (name: string, run: (x: number, unit: RpnState["angle"]) => number): RpnAction =>
  (state) => {
    const [x, y, z, t] = state.stack;
    return settle(state, [run(x, state.angle), y, z, t], [x], name);
  };

/** An operation on Y and X, after which the stack drops. */
const two =
  (name: string, run: (y: number, x: number) => number): RpnAction =>
  (state) => {
    const [x, y, z, t] = state.stack;
    // T is copied as the stack drops: subtracting on [2, 6, 3, 4] gives [4, 3, 4, 4].
    return settle(state, [run(y, x), z, t, t], [y, x], name);
  };

const reorder =
  (order: (stack: Stack) => Stack): RpnAction =>
  (state) => ({ ...state, entry: null, lift: true, stack: order(state.stack) });

const bring =
  (value: (state: RpnState) => number): RpnAction =>
  (state) =>
    withNumber(state, value(state));

/**
 * The digit itself is taken by press before it looks in a table; until then fmt and fix keep their
 * values.
 */
const askDigits =
  (format: NumberFormat): RpnAction =>
  (state) => ({ ...state, entry: null, fmtPending: format });

/**
 * Numbers already on the stack aren't converted; the unit counts for the next trigonometric key.
 */
const measureIn =
  (angle: RpnState["angle"]): RpnAction =>
  (state) => ({ ...state, entry: null, angle });

/**
 * Lift is forced on so that X is copied even right after another ENTER, then turned off so that
 * the next number takes the place of the copy: [5, 1, 2, 3] becomes [5, 5, 1, 2], and π after that
 * gives [π, 5, 1, 2].
 */
const enter: RpnAction = (state) => ({
  ...withNumber({ ...state, lift: true }, state.stack[0]),
  lift: false,
});

/** Programs and registers have no preview. */
const showRunning: RpnAction = (state) => ({ ...state, msg: "running" });

/**
 * Here the result is converted, not the operand: asin(1) is π/2, which in DEG comes out as 90.
 */
const inverse = (run: (x: number) => number) => (x: number, unit: RpnState["angle"]) =>
  fromRadians(run(x), unit);

export const plainActions: ActionTable = new Map<string, RpnAction>([
  ...Array.from("0123456789", (digit) => [digit, (state: RpnState) => typeDigit(state, digit)] as const),
  ["dot", typePoint],
  ["eex", typeExponent],
  ["chs", changeSign],
  ["back", deleteDigit],
  ["enter", enter],
  ["add", two("+", (y, x) => y + x)],
  ["sub", two("−", (y, x) => y - x)],
  ["mul", two("×", (y, x) => y * x)],
  ["div", two("÷", (y, x) => y / x)],
  ["yx", two("yˣ", (y, x) => y ** x)],
  ["sqrt", one("√x", Math.sqrt)],
  ["ex", one("eˣ", Math.exp)],
  ["10x", one("10ˣ", (x) => 10 ** x)],
  ["inv", one("1/x", (x) => 1 / x)],
  ["sin", one("SIN", sine)],
  ["cos", one("COS", cosine)],
  ["tan", one("TAN", tangent)],
  ["swap", reorder(([x, y, z, t]) => [y, x, z, t])],
  ["rdn", reorder(([x, y, z, t]) => [y, z, t, x])],
  ["on", (state) => ({ ...state, entry: null })],
  ...["sst", "gto", "rs", "gsb", "sto", "rcl", "sigma"].map((key) => [key, showRunning] as const),
]);

/** After the f key; what isn't here acts as without it. */
export const fActions: ActionTable = new Map([
  ["7", askDigits("FIX")],
  ["8", askDigits("SCI")],
  ["9", askDigits("ENG")],
  ["0", one("x!", (x) => factorial(x, 69) ?? Number.NaN)],
  ["enter", bring(Math.random)],
]);

/** After the g key; what isn't here acts as without it. */
export const gActions: ActionTable = new Map([
  ["sqrt", one("x²", (x) => x * x)],
  ["ex", one("LN", Math.log)],
  ["10x", one("LOG", Math.log10)],
  ["yx", two("%", (y, x) => (y * x) / 100)],
  ["chs", one("ABS", Math.abs)],
  ["sin", one("SIN⁻¹", inverse(Math.asin))],
  ["cos", one("COS⁻¹", inverse(Math.acos))],
  ["tan", one("TAN⁻¹", inverse(Math.atan))],
  ["eex", bring(() => Math.PI)],
  ["back", clearX],
  ["rdn", reorder(([x, y, z, t]) => [t, x, y, z])],
  ["enter", bring(({ lastX }) => lastX)],
  ["7", measureIn("DEG")],
  ["8", measureIn("RAD")],
  ["9", measureIn("GRAD")],
]);
