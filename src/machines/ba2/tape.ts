import type { PendingMark } from "./operatorStack.ts";

const symbols: Readonly<Record<PendingMark, string>> = {
  "(": "(",
  "+": "+",
  "-": "−",
  "*": "×",
  "/": "÷",
  "^": "^",
  root: "x√",
  nPr: "P",
  nCr: "C",
};

/** The pending calculation as the history will print it. */
export class CalculationTape {
  private tokens: string[] = [];
  /** Where the group begins that the newest ")" closed, while its value is still the one on the display. */
  private closedFrom: number | undefined;

  clear(): void {
    this.tokens = [];
    this.closedFrom = undefined;
  }

  /** Prints a pending calculation from its parts: each operator after its operand. */
  resume(values: readonly string[], marks: readonly PendingMark[]): void {
    this.clear();
    let next = 0;
    for (const mark of marks) {
      if (mark !== "(") this.tokens.push(values[next++]!);
      this.tokens.push(symbols[mark]);
    }
  }

  /** Another value takes the display from the closed group: (2+3)² counts on as 25. */
  dropClosedGroup(): void {
    if (this.closedFrom !== undefined) this.tokens.length = this.closedFrom;
    this.closedFrom = undefined;
  }

  operator(op: PendingMark, operand: string): void {
    this.operand(operand);
    this.tokens.push(symbols[op]);
    this.closedFrom = undefined;
  }

  replaceOperator(op: PendingMark): void {
    this.tokens.pop();
    this.tokens.push(symbols[op]);
  }

  open(): void {
    this.dropClosedGroup();
    this.tokens.push("(");
  }

  close(lastValue: string): void {
    const start = this.closedFrom ?? this.tokens.length;
    this.operand(lastValue);
    this.tokens.push(")");
    this.closedFrom = this.openingOfLastGroup() ?? start;
  }

  /** The whole calculation, ended by its last operand. */
  textWith(lastValue: string): string {
    this.operand(lastValue);
    return this.tokens.join(" ");
  }

  private operand(value: string): void {
    if (this.closedFrom === undefined) this.tokens.push(value);
  }

  private openingOfLastGroup(): number | undefined {
    let depth = 0;
    for (let index = this.tokens.length - 1; index >= 0; index--) {
      if (this.tokens[index] === ")") depth++;
      if (this.tokens[index] === "(") depth--;
      if (depth === 0) return index;
    }
    return undefined;
  }
}

export function operatorSymbol(op: PendingMark): string {
  return symbols[op];
}
