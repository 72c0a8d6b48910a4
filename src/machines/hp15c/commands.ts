/*
 * Carries out a parsed command on the machine it is given and tells whether a running program goes
 * on with its next step. `execute` is the way in: in complex mode it offers the command to
 * `executeComplex` first, then looks for the operation in the conditions, the function tables, the
 * program keys and last in `actions`. Functions return numbers that `execute` puts on the stack,
 * while actions change the machine themselves. The real stack `st` and the imaginary stack `im`
 * have to stay level by level in step. The sets at the end sort commands for the history and carry
 * nothing out.
 */
import { DEC_ZERO, DecNum, noteDouble, piInUse } from "../../numeric/index.ts";
import { normaliseHp } from "../rpn/arithmetic.ts";
import { type DisplayMode, formatHpDisplay, mantissaText } from "../rpn/display.ts";
import { hpFail } from "../rpn/errors.ts";
import { hpNegate, toPolar, toRect } from "../rpn/functions.ts";
import { sumEstimate, sumLinReg, sumMeans, sumStdDev, sumUpdate } from "../rpn/statistics.ts";
import { endComplexMode, exchangeParts, executeComplex, joinParts, startComplexMode } from "./complex.ts";
import { errorCodes } from "./errors.ts";
import { binaryFunctions, percentFunctions, unaryFunctions } from "./functions.ts";
import type { Hp15c } from "./machine.ts";
import { type Command, has, type Operation, operationTable } from "./operations.ts";
import { programActions } from "./programKeys.ts";
import {
  count,
  emptyRegisters,
  exchange,
  INDEX_REGISTER,
  recall,
  store,
  storeSums,
  sumsOf,
} from "./registers.ts";
import { COMPLEX_FLAG } from "./settings.ts";
import { integrateFunction, solve } from "./solveAndIntegrate.ts";

type Action = (machine: Hp15c, command: Command) => void;

const nothing: Action = () => {};
const notProvided: Action = () => hpFail(errorCodes.notProvided);

function setDisplay(machine: Hp15c, mode: DisplayMode["mode"], digits = ""): void {
  const n = digits === "I" ? machine.regs[INDEX_REGISTER]!.abs().trunc().toNumber() : Number(digits);
  machine.disp = { mode, n: Math.min(n, 9) };
}

/**
 * A number that the machine has no flag for ends in Error 6, before the caller has changed
 * anything.
 */
function flagNumber({ flags }: Hp15c, arg = ""): number {
  const number = Number(arg);
  return number in flags ? number : hpFail(errorCodes.noFlag);
}

/**
 * The new sums are complete before they are stored, and X and Y are read before the count replaces
 * X.
 */
function sumPoint(machine: Hp15c, direction: 1 | -1): void {
  const { st } = machine;
  storeSums(machine, sumUpdate(sumsOf(machine), st.x, st.y, direction));
  machine.replaceX(sumsOf(machine).n);
  // The next point replaces the count.
  st.lift = false;
}

/** The estimate in X and the correlation in Y; what stood in Y moves up. */
function estimate(machine: Hp15c): void {
  // X must be read for the estimate before the correlation overwrites it; the push then lifts the
  // correlation to Y.
  const { st, im } = machine;
  const [estimated, correlation] = sumEstimate(sumsOf(machine), st.x);
  machine.replaceX(correlation);
  // The correlation is real, so the imaginary part of the old X must not stay beside it.
  im.x = DEC_ZERO;
  machine.push(estimated);
}

/**
 * The last table `execute` turns to, and it does so without a `has` check. An operation that no
 * earlier table knows therefore needs an entry here, even if that is `nothing`.
 */
const actions = operationTable<Action>()({
  // Both stacks move together, or real parts would end up beside the imaginary parts of other
  // numbers.
  enter: ({ st, im }) => {
    st.enter();
    im.enter();
  },
  clx: ({ st }) => st.clx(),
  back: ({ st }) => st.clx(),
  rdn: ({ st, im }) => {
    st.rollDown();
    im.rollDown();
  },
  rup: ({ st, im }) => {
    st.rollUp();
    im.rollUp();
  },
  swap: ({ st, im }) => {
    st.swap();
    im.swap();
  },
  // The complex functions don't include this operation, so in complex mode too just the real part
  // changes its sign: 3 + 4i becomes −3 + 4i.
  chs: ({ st }) => {
    st.x = hpNegate(st.x);
  },
  lastx: (machine) => machine.push(machine.st.lastX, machine.im.lastX),
  pi: (machine) => machine.push(normaliseHp(piInUse())),
  // Ten significant digits go over as text, so the decimal number gets exactly those:
  // 0.123456789012 becomes 0.1234567890.
  ran: (machine) => machine.push(normaliseHp(new DecNum(machine.rng.next().toPrecision(10)))),
  // X becomes the number that the display shows: with FIX 2, 2.236 turns into 2.24.
  rnd: (machine) => {
    noteDouble();
    machine.replaceX(normaliseHp(formatHpDisplay(machine.st.x, machine.disp).shown));
  },
  // These two work on X and Y. In complex mode `executeComplex` takes them first and converts the
  // two parts of X instead.
  toP: ({ st, angle }) => st.pair((x, y) => toPolar(x, y, angle)),
  toR: ({ st, angle }) => st.pair((radius, argument) => toRect(radius, argument, angle)),

  "sigma+": (machine) => sumPoint(machine, 1),
  "sigma-": (machine) => sumPoint(machine, -1),
  mean: (machine) => machine.pushPair(sumMeans(sumsOf(machine))),
  sdev: (machine) => machine.pushPair(sumStdDev(sumsOf(machine))),
  lr: (machine) => machine.pushPair(sumLinReg(sumsOf(machine))),
  yhat: estimate,
  clrSigma: (machine) => {
    storeSums(machine);
    machine.st.clearAll();
    machine.clearImaginary();
  },

  sto: store,
  rcl: recall,
  xch: exchange,
  // The machine gets the shared object itself, not a copy. Registers have to be changed by putting
  // a new object in place, since writing into this one would spoil it for the next clearing.
  clrReg: (machine) => {
    machine.regs = emptyRegisters;
  },

  fix: (machine, { arg }) => setDisplay(machine, "fix", arg),
  sci: (machine, { arg }) => setDisplay(machine, "sci", arg),
  eng: (machine, { arg }) => setDisplay(machine, "eng", arg),
  deg: (machine) => {
    machine.angle = "DEG";
  },
  rad: (machine) => {
    machine.angle = "RAD";
  },
  grad: (machine) => {
    machine.angle = "GRAD";
  },
  user: (machine) => {
    machine.user = !machine.user;
  },
  sf: (machine, { arg }) => {
    const flag = flagNumber(machine, arg);
    // This has to come before `setFlag`: once the flag is set, `startComplexMode` returns at once
    // and old imaginary parts would stay.
    if (flag === COMPLEX_FLAG) startComplexMode(machine);
    machine.setFlag(flag, true);
  },
  cf: (machine, { arg }) => {
    const flag = flagNumber(machine, arg);
    if (flag === COMPLEX_FLAG) endComplexMode(machine);
    machine.setFlag(flag, false);
  },

  clrPrefix: (machine) => {
    machine.msg = mantissaText(machine.st.x);
  },
  // The number of program steps with at least three digits: seven steps read P-007.
  mem: (machine) => {
    machine.msg = ` P-${String(machine.prog.length).padStart(3, "0")}`;
  },
  // Shows the imaginary part as a message and leaves the stack alone; outside complex mode nothing
  // happens.
  idx: (machine) => {
    if (machine.flags[COMPLEX_FLAG]) machine.msg = formatHpDisplay(machine.im.x, machine.disp).text;
  },

  cplxI: joinParts,
  reim: exchangeParts,
  integ: (machine, { arg }) => integrateFunction(machine, arg),
  matrix: notProvided,
  result: notProvided,
  lbl: nothing,
  pse: nothing,
  dim: nothing,
  on: nothing,
  // Numbers are typed before commands are carried out.
  digit: nothing,
  dot: nothing,
  eex: nothing,
});

type Condition = (machine: Hp15c, command: Command) => boolean;

/** An imaginary part is 0 outside complex mode, so these hold for real and for complex numbers. */
const isZero: Condition = ({ st, im }) => st.x.isZero() && im.x.isZero();
const isEqual: Condition = ({ st, im }) => st.x.eq(st.y) && im.x.eq(im.y);

/**
 * The position is the number after TEST, so the order is fixed: 0 is x ≠ 0, 5 is x = y and 9 is x
 * ≥ y. Tests for greater or less compare real parts, also in complex mode.
 */
const tests: readonly Condition[] = [
  (machine, command) => !isZero(machine, command),
  ({ st }) => st.x.gt(0),
  ({ st }) => st.x.lt(0),
  ({ st }) => st.x.gte(0),
  ({ st }) => st.x.lte(0),
  isEqual,
  (machine, command) => !isEqual(machine, command),
  ({ st }) => st.x.gt(st.y),
  ({ st }) => st.x.lt(st.y),
  ({ st }) => st.x.gte(st.y),
];

/** A running program skips its next step when one of these is false. */
const conditions = operationTable<Condition>()({
  fq: (machine, { arg }) => machine.flags[flagNumber(machine, arg)] === true,
  xley: ({ st }) => st.x.lte(st.y),
  xeq0: isZero,
  // A missing or unknown test number counts as false, so a program skips its next step.
  test: (machine, command) => tests[Number(command.arg)]?.(machine, command) ?? false,
  dse: count,
  isg: count,
  solve: (machine, { arg }) => solve(machine, arg),
});

/** Carries out any command but the typing of a number. False when a program skips its next step. */
export function execute(machine: Hp15c, command: Command): boolean {
  const { op } = command;
  const { st, angle } = machine;
  // This goes first because the real tables share operations with the complex ones; they would
  // compute with the real part and leave the imaginary one behind. When it returns false, the
  // command takes the usual path.
  if (machine.flags[COMPLEX_FLAG] && executeComplex(machine, command)) return true;
  // The one path that can return false.
  if (has(conditions, op)) return conditions[op](machine, command);
  if (has(unaryFunctions, op)) machine.replaceX(unaryFunctions[op](st.x, angle));
  else if (has(percentFunctions, op)) machine.replaceX(percentFunctions[op](st.y, st.x));
  else if (has(binaryFunctions, op)) machine.replaceXAndY(binaryFunctions[op](st.y, st.x));
  else if (has(programActions, op)) programActions[op](machine, command);
  else actions[op](machine, command);
  return true;
}

const otherResults: ReadonlySet<Operation> = new Set([
  "rnd",
  "toR",
  "toP",
  "mean",
  "sdev",
  "lr",
  "yhat",
  "solve",
  "integ",
  "gsb",
  "rs",
]);

/** Whether the history remembers what the command left in X. */
export function givesResult({ op, arith }: Command): boolean {
  const tables = [unaryFunctions, percentFunctions, binaryFunctions];
  // RCL counts when it computes with the register, as in RCL + 2; a plain RCL just fetches a
  // number.
  return tables.some((table) => has(table, op)) || otherResults.has(op) || (op === "rcl" && !!arith);
}

const asides: ReadonlySet<Operation> = new Set([
  "fix",
  "sci",
  "eng",
  "deg",
  "rad",
  "grad",
  "user",
  "pr",
  "clrPrefix",
  "mem",
  "on",
  "sst",
  "bst",
  "gotoLine",
  "lbl",
  "pse",
  "dim",
  "idx",
]);

/** Settings and looks at something: no part of the calculation that the history tells. */
export const isAside = ({ op }: Command): boolean => asides.has(op);
