/*
 * Stores, recalls and clears the numbered registers and the five financial ones. The argument of a
 * command names the register: a financial key, a digit, or a dot with a digit. Lists and records
 * are replaced, not changed in place, so the shared empty record stays zero.
 */
import { DEC_ZERO, type DecNum } from "../../numeric/index.ts";
import { normaliseHp } from "../rpn/arithmetic.ts";
import { hpFail } from "../rpn/errors.ts";
import { registerArithmetic } from "../rpn/functions.ts";
import { errorCodes } from "./errors.ts";
import { type Command, type FinancialKey, isFinancialKey } from "./keys.ts";
import type { Hp12c } from "./machine.ts";

export const REGISTERS = 20;

/**
 * An index outside the list gives an unchanged copy.
 */
export function withItem<Item>(items: readonly Item[], index: number, item: Item): Item[] {
  return items.map((known, position) => (position === index ? item : known));
}

/** ".3" is the thirteenth register after R0. */
function registerIndex(address: string): number {
  // ".9" gives 19, the last valid index.
  const index = address.startsWith(".") ? 10 + Number(address.slice(1)) : Number(address);
  return index < REGISTERS ? index : hpFail(errorCodes.register);
}

export function store(calculator: Hp12c, { arg = "", arith }: Command): void {
  const { x } = calculator.st;
  // The register is the first operand, which matters for − and ÷.
  const changed = (register: DecNum) => (arith ? registerArithmetic[arith](register, x) : x);
  // Goes through `setFinancial` because a new PV must also reset `amortized`.
  if (isFinancialKey(arg)) calculator.setFinancial(arg, changed(calculator.fin[arg]));
  else {
    const index = registerIndex(arg);
    calculator.setRegister(index, changed(calculator.regs[index]!));
  }
}

export function recall({ st, fin, regs }: Hp12c, { arg = "" }: Command): void {
  const value = isFinancialKey(arg) ? fin[arg] : regs[registerIndex(arg)]!;
  // Sums are kept with more digits than X has.
  st.push(normaliseHp(value));
}

export const emptyFinancial: Readonly<Record<FinancialKey, DecNum>> = {
  n: DEC_ZERO,
  i: DEC_ZERO,
  pv: DEC_ZERO,
  pmt: DEC_ZERO,
  fv: DEC_ZERO,
};

export function clearFinancial(calculator: Hp12c): void {
  calculator.fin = emptyFinancial;
  calculator.amortized = false;
}

export function clearRegisters(calculator: Hp12c): void {
  clearFinancial(calculator);
  calculator.regs = calculator.regs.map(() => DEC_ZERO);
  // One, not zero: each cash flow counts once by default.
  calculator.nj = calculator.nj.map(() => 1);
  calculator.st.clearAll();
  calculator.st.lastX = DEC_ZERO;
}
