import type { GraphNode } from "../language/index.ts";
import type { GraphValue } from "./graphValue.ts";

/** The plane variables of an evaluation: whoever evaluates sets them first. */
export interface EvalEnv {
  x: number;
  y: number;
  t: number;
  th: number;
  /** Set when the value may belong to this place alone, as (−2)^x has values at whole x only. */
  mayBeSingle: boolean;
}

export const newEvalEnv = (): EvalEnv => ({ x: 0, y: 0, t: 0, th: 0, mayBeSingle: false });

export type VariableAccessor = NumberAccessor | ValueAccessor;

interface NumberAccessor {
  readonly isNumber: true;
  /** It runs through all numbers, as x does along a curve. */
  readonly isContinuous?: boolean;
  get(env: EvalEnv): number;
  /** Only for variables that can be varied, as d/dx does. */
  set?(env: EvalEnv, value: number): void;
}

interface ValueAccessor {
  readonly isNumber: false;
  readonly isContinuous?: boolean;
  get(env: EvalEnv): GraphValue;
  set?(env: EvalEnv, value: GraphValue): void;
}

const DEGREES = 180 / Math.PI;

function angleOf({ x, y }: EvalEnv): number {
  const angle = Math.atan2(y, x);
  return angle < 0 ? angle + 2 * Math.PI : angle;
}

export const xAccessor: VariableAccessor = {
  isNumber: true,
  isContinuous: true,
  get: (env) => env.x,
  set: (env, value) => {
    env.x = value;
  },
};
export const yAccessor: VariableAccessor = {
  isNumber: true,
  isContinuous: true,
  get: (env) => env.y,
  set: (env, value) => {
    env.y = value;
  },
};
export const tAccessor: VariableAccessor = {
  isNumber: true,
  isContinuous: true,
  get: (env) => env.t,
  set: (env, value) => {
    env.t = value;
  },
};
export const thetaAccessor: VariableAccessor = {
  isNumber: true,
  isContinuous: true,
  get: (env) => env.th,
  set: (env, value) => {
    env.th = value;
  },
};
/** The distance of (x, y) from the origin. */
export const radiusAccessor: VariableAccessor = {
  isNumber: true,
  isContinuous: true,
  get: ({ x, y }) => Math.hypot(x, y),
};
/** The angle of (x, y), from 0 up to a whole turn. */
export const angleAccessor: VariableAccessor = { isNumber: true, isContinuous: true, get: angleOf };
export const angleDegreesAccessor: VariableAccessor = {
  isNumber: true,
  isContinuous: true,
  get: (env) => angleOf(env) * DEGREES,
};

/** A variable of its own, such as a function's input or the n of a sum. */
export interface Cell {
  v: GraphValue;
}

/** With `isNumber`, the caller promises that the cell only ever holds numbers: what reads it is faster then. */
export function cellAccessor(cell: Cell, isNumber = false, isContinuous = false): VariableAccessor {
  return {
    isNumber,
    isContinuous,
    get: () => cell.v,
    set: (_env: EvalEnv, value: GraphValue) => {
      cell.v = value;
    },
  } as VariableAccessor;
}

export interface GraphFunction {
  readonly params: readonly string[];
  readonly body: GraphNode;
}

/** What the lines of a document give names to. */
export interface GraphScope {
  readonly consts: ReadonlyMap<string, GraphValue>;
  readonly fns: ReadonlyMap<string, GraphFunction>;
  /** Angles are in degrees. */
  readonly deg: boolean;
  /** Names without a fixed value yet: the unknowns of a fit. Function bodies see them too. */
  readonly unknowns?: ReadonlyMap<string, VariableAccessor>;
}

export const EMPTY_SCOPE: GraphScope = { consts: new Map(), fns: new Map(), deg: false };

export interface GraphCompileContext {
  readonly scope: GraphScope;
  readonly locals: ReadonlyMap<string, VariableAccessor>;
  /** The functions whose bodies are being compiled around this place. */
  readonly stack?: readonly string[];
}
