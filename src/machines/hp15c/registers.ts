/*
 * Turns the register addresses of commands into places in one array, which storing, recalling,
 * exchanging and loop counting share with the statistics sums. Nothing here writes into that
 * array: a change gives the machine another one. Register values are normalised on their way to
 * the stack, since the sums are kept with all their digits.
 */
import { DEC_ONE, DEC_ZERO, type DecNum } from "../../numeric/index.ts";
import { normaliseHp } from "../rpn/arithmetic.ts";
import { hpFail } from "../rpn/errors.ts";
import { registerArithmetic } from "../rpn/functions.ts";
import { type SumRegisters, sumsIn, withSums } from "../rpn/statistics.ts";
import { errorCodes } from "./errors.ts";
import type { Hp15c } from "./machine.ts";
import type { Command } from "./operations.ts";

/** R0 to R9 and R.0 to R.9; the index register I follows them. */
const NUMBERED_REGISTERS = 20;
export const INDEX_REGISTER = NUMBERED_REGISTERS;

export const emptyRegisters: readonly DecNum[] = Array<DecNum>(NUMBERED_REGISTERS + 1).fill(DEC_ZERO);

function registerNumber({ regs }: Hp15c, address = ""): number {
  if (address === "I") return INDEX_REGISTER;
  if (address === "(i)") {
    const pointed = regs[INDEX_REGISTER]!.abs().trunc().toNumber();
    return pointed < NUMBERED_REGISTERS ? pointed : hpFail(errorCodes.noRegister);
  }
  return address.startsWith(".") ? 10 + Number(address.slice(1)) : Number(address);
}

export function store(machine: Hp15c, { arg, arith }: Command): void {
  const { st, regs, rng } = machine;
  if (arg === "RAN#") {
    machine.seed = st.x;
    // The generator gets a whole number below 2^32, 500000000 for 0.5, while RCL RAN# gives back X
    // as it was.
    rng.seed(
      st.x
        .abs()
        .times(1e9)
        .trunc()
        .mod(2 ** 32)
        .toNumber(),
    );
    return;
  }
  const number = registerNumber(machine, arg);
  machine.setRegister(number, arith ? registerArithmetic[arith](regs[number]!, st.x) : st.x);
}

export function recall(machine: Hp15c, { arg, arith }: Command): void {
  if (arg === "RAN#") {
    machine.push(machine.seed);
  } else if (arg === "Σ") {
    const { sx, sy } = sumsOf(machine);
    machine.push(normaliseHp(sy));
    machine.push(normaliseHp(sx));
  } else {
    const value = normaliseHp(machine.regs[registerNumber(machine, arg)]!);
    if (arith) machine.replaceX(registerArithmetic[arith](machine.st.x, value));
    else machine.push(value);
  }
}

export function exchange(machine: Hp15c, { arg }: Command): void {
  const { st, regs } = machine;
  const number = registerNumber(machine, arg);
  machine.setRegister(number, st.x);
  // Here regs is still the array from before setRegister, so this reads the old value.
  st.x = normaliseHp(regs[number]!);
  st.lift = true;
}

/**
 * Moves the counter of a loop: of nnnnn.xxxyy, nnnnn counts, xxx is the goal and yy the step. Returns whether the
 * loop goes on.
 */
export function count(machine: Hp15c, { op, arg }: Command): boolean {
  const number = registerNumber(machine, arg);
  // With ISG, 5.01002 has the goal 10 and the step 2: it becomes 7.01002, and the loop goes on
  // because 7 ≤ 10.
  const value = machine.regs[number]!;
  const fraction = value.minus(value.trunc()).abs();
  const goal = fraction.times(1000).trunc();
  const typedStep = fraction.times(1000).minus(goal).times(100).round();
  const step = typedStep.isZero() ? DEC_ONE : typedStep;
  const isDown = op === "dse";
  const counter = isDown ? value.trunc().minus(step) : value.trunc().plus(step);
  // The fraction takes the sign of the counter, so goal and step survive below zero: -2 and
  // 0.01002 give -2.01002.
  const moved = counter.isNeg() ? counter.minus(fraction) : counter.plus(fraction);
  machine.setRegister(number, normaliseHp(moved));
  return isDown ? counter.gt(goal) : counter.lte(goal);
}

/**
 * The sums lie among the numbered registers, from R2 on.
 */
const FIRST_SUM = 2;

/** Of the points entered with Σ+, all digits. */
export const sumsOf = ({ regs }: Hp15c): SumRegisters => sumsIn(regs, FIRST_SUM);

/** Clears the sums when there are no others. */
export function storeSums(machine: Hp15c, sums?: SumRegisters): void {
  machine.regs = withSums(machine.regs, FIRST_SUM, sums);
}
