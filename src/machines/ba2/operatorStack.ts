import { invariant } from "../../base/invariant.ts";
import { type DecNum, toDec } from "../../numeric/index.ts";
import { applyOp, type BinaryOperator } from "./arithmetic.ts";
import { raise } from "./errors.ts";

export type PendingMark = BinaryOperator | "(";

export interface SavedOperations {
  readonly nums: readonly string[];
  readonly ops: readonly PendingMark[];
}

const MOST_PENDING = 24;
const MOST_PARENTHESES = 15;

const precedence: Readonly<Record<BinaryOperator, number>> = {
  "+": 1,
  "-": 1,
  "*": 2,
  "/": 2,
  "^": 3,
  root: 3,
  nPr: 4,
  nCr: 4,
};

/** The calculation that waits for its next operand: one number for each operator. */
export class Ba2OperatorStack {
  /** Algebraic precedence; otherwise all operators have one rank and run in the order of their keys. */
  aos = false;
  private nums: DecNum[] = [];
  private ops: PendingMark[] = [];

  clear(): void {
    this.nums = [];
    this.ops = [];
  }

  pending(): boolean {
    return this.ops.length > 0;
  }

  /** The newest operator and its left operand, unless a parenthesis has been opened since. */
  top(): { readonly op: BinaryOperator; readonly left: DecNum } | undefined {
    const op = this.ops.at(-1);
    return op === undefined || op === "(" ? undefined : { op, left: this.nums.at(-1)! };
  }

  prec(op: BinaryOperator): number {
    return this.aos ? precedence[op] : 1;
  }

  /** Answers what the display shows after the operator key. With `replace`, it takes the newest one's place. */
  binary(op: BinaryOperator, value: DecNum, replace: boolean): DecNum {
    let operand = value;
    if (replace && this.top()) {
      this.ops.pop();
      operand = this.takeNumber();
    }
    if (this.ops.length >= MOST_PENDING) raise("tooManyPending");
    this.nums.push(operand);
    for (let top = this.top(); top && this.prec(top.op) >= this.prec(op); top = this.top()) this.reduce();
    this.ops.push(op);
    return this.nums.at(-1)!;
  }

  lparen(): void {
    if (this.ops.filter((op) => op === "(").length >= MOST_PARENTHESES) raise("tooManyPending");
    this.ops.push("(");
  }

  /** A parenthesis that nothing opened leaves the value alone. */
  rparen(value: DecNum): DecNum {
    if (!this.ops.includes("(")) return value;
    this.nums.push(value);
    while (this.top()) this.reduce();
    this.ops.pop();
    return this.takeNumber();
  }

  /** Ends the calculation; open parentheses close by themselves. */
  equals(value: DecNum): DecNum {
    this.nums.push(value);
    while (this.pending()) {
      if (this.top()) this.reduce();
      else this.ops.pop();
    }
    const result = this.takeNumber();
    this.clear();
    return result;
  }

  save(): SavedOperations {
    return { nums: this.nums.map(String), ops: [...this.ops] };
  }

  load(saved: SavedOperations): void {
    this.nums = saved.nums.map(toDec);
    this.ops = [...saved.ops];
  }

  private reduce(): void {
    const op = this.ops.pop();
    invariant(op !== undefined && op !== "(", "an operator to reduce");
    const right = this.takeNumber();
    const left = this.takeNumber();
    this.nums.push(applyOp(left, op, right));
  }

  private takeNumber(): DecNum {
    const number = this.nums.pop();
    invariant(number, "every operator has its operand");
    return number;
  }
}
