/** What the functions of algebraics are called in the symbolic engine. */
const engineNames: Readonly<Record<string, string>> = {
  SIN: "sin",
  COS: "cos",
  TAN: "tan",
  ASIN: "asin",
  ACOS: "acos",
  ATAN: "atan",
  SINH: "sinh",
  COSH: "cosh",
  TANH: "tanh",
  ASINH: "asinh",
  ACOSH: "acosh",
  ATANH: "atanh",
  LN: "ln",
  LOG: "log",
  EXP: "exp",
  ALOG: "tenpow",
  ABS: "abs",
  SQRT: "sqrt",
  IP: "ipart",
  FP: "fpart",
  FLOOR: "floor",
  CEIL: "ceiling",
  SIGN: "sign",
  RE: "real",
  IM: "imag",
  CONJ: "conj",
  ARG: "angle",
  MAX: "max",
  MIN: "min",
  MOD: "mod",
  COMB: "ncr",
  PERM: "npr",
  XROOT: "root",
  SQ: "rplsq",
  INV: "rplinv",
  NEG: "rplneg",
};

/** Functions that only the engine writes. */
const furtherNames: Readonly<Record<string, string>> = {
  integral: "∫",
  derivative: "∂",
  sec: "SEC",
  csc: "CSC",
  cot: "COT",
  xor: "XOR",
  // Printed as X!
  factorial: "factorial",
};

const namesByEngine: ReadonlyMap<string, string> = new Map([
  ...Object.entries(engineNames).map(([name, engine]) => [engine, name] as const),
  ...Object.entries(furtherNames),
]);

export const engineFunction = (name: string): string | undefined =>
  Object.hasOwn(engineNames, name) ? engineNames[name] : undefined;

/** Their arguments are numbers. */
export const numberFunctions: ReadonlySet<string> = new Set(Object.values(engineNames));

/** In capitals the engine's printer leaves a name alone. */
export const functionName = (engine: string): string => namesByEngine.get(engine) ?? engine.toUpperCase();

/** Their values depend on the angle mode, which may change after they were typed. */
export const angleFunctions: ReadonlySet<string> = new Set(
  "sin cos tan sec csc cot asin acos atan angle".split(" "),
);

/** How many arguments those take that the engine accepts with any number of them. */
export const argumentCounts: ReadonlyMap<string, readonly [least: number, most: number]> = new Map([
  ["rplsq", [1, 1]],
  ["rplinv", [1, 1]],
  ["rplneg", [1, 1]],
  ["rplnot", [1, 1]],
  ["xor", [2, 2]],
  ["root", [2, 2]],
  ["max", [1, Number.POSITIVE_INFINITY]],
  ["min", [1, Number.POSITIVE_INFINITY]],
  ["derivative", [2, 2]],
  ["integral", [2, 4]],
]);
