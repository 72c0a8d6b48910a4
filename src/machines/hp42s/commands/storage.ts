/*
 * Commands that move values between X and a register or variable, and that clear or resize this
 * storage.
 */
import { v42Add, v42Div, v42Mul, v42Sub, v42Zero } from "../../value42/index.ts";
import { getTarget, numberArgument, setTarget, variableArgument } from "../addresses.ts";
import { fail } from "../errors.ts";
import type { Arithmetic } from "../state.ts";
import { type Action, type CommandTable, plain, wholeNumber } from "./command.ts";

const MOST_REGISTERS = 9999;

const operations = { "+": v42Add, "-": v42Sub, "×": v42Mul, "÷": v42Div } satisfies Record<
  Arithmetic,
  unknown
>;

const store: Action = (m, { arg, arith }) => {
  const { x } = m.st;
  // The stored value is the left operand: with 10 stored and 4 in X, STO- leaves 6.
  setTarget(m, arg, arith ? operations[arith](getTarget(m, arg), x) : x);
};

const recall: Action = (m, { arg, arith }) => {
  const value = getTarget(m, arg);
  // Here X is the left operand: with 10 in X and 4 stored, RCL- gives 6.
  if (arith) m.st.unary((x) => operations[arith](x, value));
  else m.st.push(value);
};

const exchange: Action = (m, { arg }) => {
  const { x } = m.st;
  // Read before the write, which would otherwise overwrite the value that X is to receive.
  const value = getTarget(m, arg);
  setTarget(m, arg, x);
  m.st.x = value;
  m.st.lift = true;
};

const resize: Action = (m, { arg }) => {
  const size = numberArgument(m, arg, MOST_REGISTERS);
  if (size === 0) fail("Invalid Data");
  m.regs = Array.from({ length: size }, (_, register) => m.regs[register] ?? v42Zero);
  // Keeps the start of the sums inside the registers that are left.
  if (m.sigReg >= size) m.sigReg = 0;
};

export const storageCommands: CommandTable = {
  STO: plain(store),
  RCL: plain(recall),
  "X<>": plain(exchange),
  CLRG: plain((m) => {
    m.regs = m.regs.map(() => v42Zero);
  }),
  CLV: plain((m, { arg }) => {
    m.vars.delete(variableArgument(m, arg));
  }),
  SIZE: plain(resize),
  "SIZE?": plain((m) => m.st.push(wholeNumber(m.regs.length))),
};
