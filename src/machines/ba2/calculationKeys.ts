import type { DecNum } from "../../numeric/index.ts";
import { applyOp, type BinaryOperator, ba2Normalize } from "./arithmetic.ts";
import type { Ba2Machine } from "./machine.ts";
import { operatorSymbol } from "./tape.ts";

export function binary(machine: Ba2Machine, op: BinaryOperator): void {
  const { calc, tape } = machine;
  const value = machine.val();
  const replaced = machine.afterOp && !machine.entry ? calc.top()?.op : undefined;
  if (replaced) tape.replaceOperator(op);
  else tape.operator(op, machine.operandText(value));
  machine.showValue(calc.binary(op, value, replaced !== undefined));
  // In algebraic order 2 + 3 + is already 5, and × 4 instead of the last + multiplies all of it.
  if (replaced && calc.prec(op) > calc.prec(replaced)) machine.resumeTape();
  machine.afterOp = true;
  machine.kconst = null;
}

/** Behind a number that was typed, or behind a closed group, a parenthesis multiplies: 2(3 + 4) is 14. */
export function lparen(machine: Ba2Machine): void {
  if (isOperand(machine)) binary(machine, "*");
  machine.calc.lparen();
  machine.tape.open();
  machine.showValue(machine.x);
}

export function rparen(machine: Ba2Machine): void {
  const value = machine.val();
  machine.tape.close(machine.operandText(value));
  machine.showValue(machine.calc.rparen(value));
  machine.operand = true;
}

const isOperand = ({ entry, operand }: Ba2Machine): boolean => operand || (entry !== null && entry.s !== "");

/** A function of the value shown or typed. */
export function unary(machine: Ba2Machine, of: (x: DecNum) => DecNum): void {
  // With nothing pending, the function has given a result, and whatever comes next begins anew.
  const staysOperand = isOperand(machine) && machine.calc.pending();
  machine.result(of(machine.val()));
  machine.operand = staysOperand;
  machine.ans = machine.x;
}

/** After + or −, the percentage of the number before it: 200 + 5 % adds 10. */
export function percent(machine: Ba2Machine): void {
  const top = machine.calc.top();
  const share = top && (top.op === "+" || top.op === "-") ? top.left : undefined;
  unary(machine, (x) => (share ? share.times(x) : x).div(100));
}

export function equals(machine: Ba2Machine): void {
  const value = machine.val();
  const { calc, kconst, tape } = machine;
  let result: DecNum;
  if (calc.pending()) {
    const input = tape.textWith(machine.operandText(value));
    result = calc.equals(value);
    machine.push(input, machine.fmt(result));
  } else if (kconst) {
    result = applyOp(value, kconst.op, kconst.b);
    const input = [machine.operandText(value), operatorSymbol(kconst.op), machine.operandText(kconst.b)].join(
      " ",
    );
    machine.push(input, machine.fmt(result));
  } else {
    result = value;
  }
  tape.clear();
  machine.result(result);
  machine.ans = machine.x;
}

/** Keeps the pending operator and its right operand for the following calculations. */
export function kConstant(machine: Ba2Machine): void {
  const top = machine.calc.top();
  const b = ba2Normalize(machine.val());
  equals(machine);
  if (top) machine.kconst = { op: top.op, b };
}

/** The value that a key takes from the display: the result of a pending calculation, or the number itself. */
export function storeValue(machine: Ba2Machine): DecNum {
  if (machine.calc.pending()) equals(machine);
  else machine.commitEntry();
  return ba2Normalize(machine.x);
}
