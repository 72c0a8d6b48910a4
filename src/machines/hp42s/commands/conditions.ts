/*
 * Flag commands and the tests that programs branch on. A test only works out a boolean; condition
 * passes it on to be shown as an answer or to skip a program line. Equality works across types,
 * while the order comparisons need real numbers and fail on anything else.
 */
import type { DecNum } from "../../../numeric/index.ts";
import type { Value42 } from "../../value42/index.ts";
import { numberArgument } from "../addresses.ts";
import { flag, setFlag } from "../flags.ts";
import type { Hp42s } from "../machine.ts";
import type { ProgramLine } from "../state.ts";
import { type Command, type CommandTable, condition, plain, realOf, realX } from "./command.ts";

const LAST_FLAG = 99;

/**
 * The argument is limited to flags 0 to 99 before a flag is read or changed.
 */
const flagArgument = (m: Hp42s, { arg }: ProgramLine): number => numberArgument(m, arg, LAST_FLAG);

/** Reads the flag and then clears it; a flag that can't be cleared gives no answer. */
function takeFlag(m: Hp42s, line: ProgramLine): boolean {
  const number = flagArgument(m, line);
  const value = flag(m, number);
  // The value is read before this line, since afterwards it would be false. FC?C goes through here
  // too: with flag 5 set it answers no and leaves the flag clear.
  setFlag(m, number, false);
  return value;
}

function isZero(x: Value42): boolean {
  // A text or a matrix fails in realOf, so X≠0? fails for them as well instead of answering yes.
  return x.t === "c" ? x.re.isZero() && x.im.isZero() : realOf(x).isZero();
}

/**
 * Values of different types are unequal and cause no error: the real number 1 isn't the same as
 * the complex number 1 + 0i, and a text differs from a number.
 */
function isSame(a: Value42, b: Value42): boolean {
  if (a.t === "r" && b.t === "r") return a.v.eq(b.v);
  if (a.t === "c" && b.t === "c") return a.re.eq(b.re) && a.im.eq(b.im);
  if (a.t === "s" && b.t === "s") return a.s === b.s;
  // Past this line both are matrices of the same shape, so each index of a.d exists in b.d.
  if (a.t !== "m" || b.t !== "m" || a.r !== b.r || a.c !== b.c) return false;
  return a.d.every((element, index) => element.eq(b.d[index]!));
}

type Comparison = (a: DecNum, b: DecNum | number) => boolean;

const withZero = (holds: Comparison): Command => condition((m) => holds(realX(m), 0));
const withY = (holds: Comparison): Command =>
  condition((m) => {
    // X is checked first, so its error comes before one for Y. The comparison reads from X to Y:
    // X<Y? holds for 2 in X and 3 in Y.
    const x = realX(m);
    return holds(x, realOf(m.st.y));
  });

const less: Comparison = (a, b) => a.lt(b);
const greater: Comparison = (a, b) => a.gt(b);
const atMost: Comparison = (a, b) => a.lte(b);
const atLeast: Comparison = (a, b) => a.gte(b);

export const conditionCommands: CommandTable = {
  SF: plain((m, line) => setFlag(m, flagArgument(m, line), true)),
  CF: plain((m, line) => setFlag(m, flagArgument(m, line), false)),
  "FS?": condition((m, line) => flag(m, flagArgument(m, line))),
  "FC?": condition((m, line) => !flag(m, flagArgument(m, line))),
  "FS?C": condition(takeFlag),
  "FC?C": condition((m, line) => !takeFlag(m, line)),
  "X=0?": condition(({ st }) => isZero(st.x)),
  "X≠0?": condition(({ st }) => !isZero(st.x)),
  "X<0?": withZero(less),
  "X>0?": withZero(greater),
  "X≤0?": withZero(atMost),
  "X≥0?": withZero(atLeast),
  "X=Y?": condition(({ st }) => isSame(st.x, st.y)),
  "X≠Y?": condition(({ st }) => !isSame(st.x, st.y)),
  "X<Y?": withY(less),
  "X>Y?": withY(greater),
  "X≤Y?": withY(atMost),
  "X≥Y?": withY(atLeast),
  "CPX?": condition(({ st }) => st.x.t === "c"),
  "REAL?": condition(({ st }) => st.x.t === "r"),
  "MAT?": condition(({ st }) => st.x.t === "m"),
  "STR?": condition(({ st }) => st.x.t === "s"),
};
