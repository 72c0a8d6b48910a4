/*
 * Maps each operation to its effect on the calculator. An effect gets the calculator, the command
 * with its argument, and whether a program is running; it changes the calculator in place and
 * returns nothing. Functions of one or two numbers are wrapped so that the stack applies them,
 * while larger tasks such as bonds, cash flows and statistics go to their own modules. Two sets at
 * the end sort operations into asides and those with a result for the history.
 */
import type { DecNum } from "../../numeric/index.ts";
import { normaliseHp } from "../rpn/arithmetic.ts";
import { formatHpDisplay, mantissaText } from "../rpn/display.ts";
import { hpFail } from "../rpn/errors.ts";
import {
  factorialHp,
  hpAdd,
  hpDeltaPercent,
  hpDiv,
  hpExp,
  hpFracPart,
  hpIntPart,
  hpInv,
  hpLn,
  hpMul,
  hpNegate,
  hpPercent,
  hpPow,
  hpSqrt,
  hpSquare,
  hpSub,
} from "../rpn/functions.ts";
import { amortize, simpleInterest } from "./amortization.ts";
import { priceBond, yieldToMaturity } from "./bonds.ts";
import { internalRate, netPresentValue, repeatFlow, storeFirstFlow, storeNextFlow } from "./cashFlows.ts";
import { addDays, countDays } from "./dates.ts";
import { depreciate } from "./depreciation.ts";
import { errorCodes } from "./errors.ts";
import { financialKey, storeMonthly } from "./financialKeys.ts";
import type { Command, FinancialKey, Operation } from "./keys.ts";
import type { Hp12c } from "./machine.ts";
import { enterProgramMode, lineOf, runProgram, runSingleStep, skipNextLine, stepBack } from "./program.ts";
import { clearFinancial, clearRegisters, REGISTERS, recall, store } from "./registers.ts";
import {
  addPoint,
  clearSums,
  estimateX,
  estimateY,
  showDeviations,
  showMeans,
  showWeightedMean,
} from "./statistics.ts";

type Effect = (calculator: Hp12c, command: Command, running: boolean) => void;

const unary =
  (compute: (x: DecNum) => DecNum): Effect =>
  ({ st }) =>
    st.unary(compute);

const binary =
  (compute: (y: DecNum, x: DecNum) => DecNum): Effect =>
  ({ st }) =>
    st.binary(compute);

const keepY =
  (compute: (y: DecNum, x: DecNum) => DecNum): Effect =>
  ({ st }) =>
    st.keepY(compute);

/**
 * Makes an effect that assigns fixed values to the calculator's settings.
 */
const setting =
  (change: Partial<Pick<Hp12c, "begin" | "dmy" | "disp">>): Effect =>
  (calculator) => {
    // Each use assigns the same objects again, so `disp` has to be replaced, as `fix` does, and
    // not altered in place.
    Object.assign(calculator, change);
  };

/** Numbers are typed before a command is looked up here. */
const typed: Effect = () => {};
const nothing: Effect = () => {};

/**
 * X as a percentage of Y, the total: 50 in X and 200 in Y give 25. A zero total fails before the
 * division.
 */
const percentOfTotal = (y: DecNum, x: DecNum): DecNum =>
  y.isZero() ? hpFail(errorCodes.arithmetic) : normaliseHp(x.times(100).div(y));

/**
 * A number with a fraction, such as 3.5, is refused before the factorial is computed.
 */
const wholeFactorial = (x: DecNum): DecNum =>
  x.isInteger() ? factorialHp(x) : hpFail(errorCodes.arithmetic);

/**
 * Tests matter only in a running program: one that holds does nothing, and one that doesn't hold
 * skips a line. With 3 in X and 5 in Y, `xley` holds and the next line stays in.
 */
const test =
  (holds: (x: DecNum, y: DecNum) => boolean): Effect =>
  (calculator, _, running) => {
    const { x, y } = calculator.st;
    if (running && !holds(x, y)) skipNextLine(calculator);
  };

/**
 * The type demands an entry for every `Operation`, so a new one without an effect doesn't compile.
 */
export const commands: Readonly<Record<Operation, Effect>> = {
  digit: typed,
  dot: typed,
  eex: typed,
  chs: ({ st }) => {
    st.x = hpNegate(st.x);
  },

  enter: ({ st }) => st.enter(),
  clx: ({ st }) => st.clx(),
  rdn: ({ st }) => st.rollDown(),
  swap: ({ st }) => st.swap(),
  lastx: ({ st }) => st.push(st.lastX),

  add: binary(hpAdd),
  sub: binary(hpSub),
  mul: binary(hpMul),
  div: binary(hpDiv),
  pow: binary(hpPow),
  pct: keepY(hpPercent),
  dpct: keepY(hpDeltaPercent),
  pctT: keepY(percentOfTotal),
  sqrt: unary(hpSqrt),
  sq: unary(hpSquare),
  exp: unary(hpExp),
  ln: unary(hpLn),
  inv: unary(hpInv),
  frac: unary(hpFracPart),
  intg: unary(hpIntPart),
  fact: unary(wholeFactorial),
  // Replaces X by the number that the current display format shows: with two decimals, 3.14159
  // becomes 3.14.
  rnd: ({ st, disp }) => st.unary((x) => normaliseHp(formatHpDisplay(x, disp).shown)),

  "sigma+": (calculator) => addPoint(calculator, 1),
  "sigma-": (calculator) => addPoint(calculator, -1),
  mean: showMeans,
  sdev: showDeviations,
  xw: showWeightedMean,
  yhat: estimateY,
  xhat: estimateX,
  clrSigma: clearSums,

  sto: store,
  rcl: recall,
  clrReg: clearRegisters,
  clrFin: clearFinancial,

  // The cast isn't checked here, so the command has to carry a financial key as its argument.
  tvm: (calculator, { arg }) => financialKey(calculator, arg as FinancialKey),
  // Years become months: 30 turns into 360.
  x12: (calculator) => storeMonthly(calculator, "n", (x) => normaliseHp(x.times(12))),
  // A yearly rate becomes a monthly one: 6 turns into 0.5.
  d12: (calculator) => storeMonthly(calculator, "i", (x) => normaliseHp(x.div(12))),
  amort: amortize,
  int: simpleInterest,
  cf0: storeFirstFlow,
  cfj: storeNextFlow,
  nj: repeatFlow,
  npv: netPresentValue,
  irr: (calculator) => internalRate(calculator, false),
  irrGuess: (calculator) => internalRate(calculator, true),
  sl: (calculator) => depreciate(calculator, "SL"),
  soyd: (calculator) => depreciate(calculator, "SYD"),
  db: (calculator) => depreciate(calculator, "DB"),
  price: priceBond,
  ytm: yieldToMaturity,
  // `addDays` needs to know whether a program runs, since it shows the day of the week only
  // outside one.
  date: (calculator, _, running) => addDays(calculator, running),
  ddys: countDays,

  fix: (calculator, { arg }) => {
    calculator.disp = { mode: "fix", n: Number(arg) };
  },
  sci: setting({ disp: { mode: "sci", n: 6 } }),
  beg: setting({ begin: true }),
  end: setting({ begin: false }),
  dmy: setting({ dmy: true }),
  mdy: setting({ dmy: false }),
  // One operation switches both ways, unlike the pairs `beg` and `end` or `dmy` and `mdy`.
  stoC: (calculator) => {
    calculator.compound = !calculator.compound;
  },
  clrPrefix: (calculator) => {
    calculator.msg = mantissaText(calculator.st.x);
  },
  mem: (calculator) => {
    // Eight program lines read P-08; a count of three digits is shown in full.
    calculator.msg = ` P-${String(calculator.prog.length).padStart(2, "0")} r-${REGISTERS}`;
  },
  pse: nothing,
  on: nothing,

  pr: (calculator) => enterProgramMode(calculator, true),
  clrPrgm: nothing,
  rs: runProgram,
  sst: runSingleStep,
  bst: stepBack,
  gto: (calculator, command) => {
    calculator.pc = Math.max(0, lineOf(calculator, command) - 1);
  },
  gotoLine: (calculator, command) => {
    calculator.pc = lineOf(calculator, command);
  },
  xley: test((x, y) => x.lte(y)),
  xeq0: test((x) => x.isZero()),
};

/** Settings and looks at the program are no part of a calculation: neither the history nor a row of financial keys notices them. */
const asides: ReadonlySet<Operation> = new Set([
  "fix",
  "sci",
  "beg",
  "end",
  "dmy",
  "mdy",
  "stoC",
  "clrPrefix",
  "mem",
  "pse",
  "on",
  "pr",
  "sst",
  "bst",
  "gotoLine",
]);
/**
 * `gotoLine` is an aside, but `gto` isn't.
 */
export const isAside = (operation: Operation): boolean => asides.has(operation);

/** The operations whose result goes to the history. */
const results: ReadonlySet<Operation> = new Set([
  "add",
  "sub",
  "mul",
  "div",
  "pow",
  "sqrt",
  "sq",
  "exp",
  "ln",
  "inv",
  "pct",
  "dpct",
  "pctT",
  "frac",
  "intg",
  "rnd",
  "fact",
  "mean",
  "sdev",
  "yhat",
  "xhat",
  "xw",
  "amort",
  "int",
  "npv",
  "irr",
  "irrGuess",
  "x12",
  "d12",
  "date",
  "ddys",
  "sl",
  "soyd",
  "db",
  "price",
  "ytm",
  "rs",
]);
/**
 * The two sets don't cover everything: `enter` and `sto`, for example, are neither asides nor
 * results.
 */
export const isResult = (operation: Operation): boolean => results.has(operation);
