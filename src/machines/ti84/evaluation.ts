import {
  type CalcValue,
  type DecNum,
  evaluateSource,
  isCalcError,
  type NumberFormat,
  numlibCodeOf,
  realValue,
  roundValue,
  type YFunction,
} from "../../numeric/index.ts";
import { errorKindOf, Ti84Error } from "./errors.ts";
import { isFunctionSlot, isParametricSlot, modeVariables, slotVariable, type YSlot } from "./graph/slots.ts";
import { isMachineVariable, machineVariable } from "./machineVariables.ts";
import {
  decimalOf,
  editableNumber,
  fittedNumber,
  numberFormat,
  numberText,
  valueLines,
} from "./numberText.ts";
import { Ti84State } from "./state.ts";
import { placeOf } from "./tokenPlace.ts";
import { type SourceText, tokensToSource, UNDEFINED_MARK } from "./tokenSource.ts";
import { type Token, tokenizeEntry } from "./tokens.ts";

/** The machine's state with the means to evaluate entries in it and to show numbers as the modes ask. */
export class Ti84Evaluation extends Ti84State {
  /** Counts changes that a graph or a table depends on. */
  gver = 0;
  private slotFunctions: Readonly<Record<string, YFunction>> = {};

  toSrc(tokens: readonly Token[]): SourceText {
    return tokensToSource(this, tokens);
  }

  /** Null for a name without a value, undefined for what isn't a machine variable. */
  machineVar(name: string): number | null | undefined {
    return machineVariable(this, name);
  }

  evalToks(tokens: readonly Token[], setAns = true): CalcValue {
    const source = this.toSrc(tokens);
    const missing = source.src.indexOf(UNDEFINED_MARK);
    const start = placeOf(tokens);
    if (missing >= 0) throw new Ti84Error("UNDEFINED", start + (source.map[missing] ?? 0));
    try {
      return evaluateSource(source.src, this.env, { setAns });
    } catch (error) {
      throw this.placedError(error, source, start);
    } finally {
      if (tokens.includes("→")) this.adoptStoredFunctions();
    }
  }

  /**
   * An evaluator's failure in this model's words, placed on the token that caused it. `start` is the place of
   * the tokens in their line.
   */
  placedError(error: unknown, source: SourceText, start = 0): unknown {
    if (isCalcError(error)) {
      const last = source.map.length - 1;
      const index = error.pos === undefined ? undefined : source.map[Math.min(error.pos, last)];
      return new Ti84Error(errorKindOf(error), index === undefined ? undefined : start + index);
    }
    return numlibCodeOf(error) ? new Ti84Error(errorKindOf(error)) : error;
  }

  evalDec(tokens: readonly Token[]): DecNum {
    const value = this.evalToks(tokens, false);
    if (value.k !== "real") throw new Ti84Error("DATA TYPE");
    return value.v;
  }

  evalNum(tokens: readonly Token[]): number {
    return this.evalDec(tokens).toNumber();
  }

  ySrc(name: string): string {
    return this.toSrc(this.yeq[name]?.toks ?? []).src;
  }

  /** A slot's value, or null where it has no real one. `index` picks a member of a list. */
  evalY(name: string, x: number | DecNum, index?: number): DecNum | null {
    const source = this.ySrc(name);
    if (source === "") return null;
    return this.withVariable(slotVariable(name), x, () => {
      try {
        const value = evaluateSource(source, this.env, { setAns: false });
        const item = value.k === "list" && index !== undefined ? value.v[index] : value;
        return item?.k === "real" ? item.v : null;
      } catch {
        return null;
      }
    });
  }

  /** Runs an action while a variable holds a number; the variable is put back whatever happens. */
  withVariable<Result>(name: string, x: number | DecNum, action: () => Result): Result {
    const { vars } = this.env;
    const before = vars[name];
    vars[name] = realValue(typeof x === "number" ? decimalOf(x) : x);
    try {
      return action();
    } finally {
      if (before) vars[name] = before;
      else delete vars[name];
    }
  }

  /** Stores a number as results are stored: rounded to 14 digits. */
  setVar(name: string, value: number | DecNum): void {
    this.env.vars[name] = roundValue(realValue(typeof value === "number" ? decimalOf(value) : value));
  }

  /** The token of the X,T,θ,n key. */
  xtToken(): Token {
    return modeVariables[this.mode.graph];
  }

  applyMode(): void {
    this.env.angle = this.mode.angle;
    this.env.complex = this.mode.complex;
  }

  /** Changes a function slot and tells the evaluator. */
  changeSlot(name: string, changes: Partial<YSlot>): void {
    const slot = this.yeq[name];
    if (!slot) return;
    this.yeq = { ...this.yeq, [name]: { ...slot, ...changes } };
    this.syncY();
  }

  /** Makes the function slots known to the evaluator, which reads Y1 to Y0 and r1 to r6 by name. */
  syncY(): void {
    this.slotFunctions = Object.fromEntries(
      Object.keys(this.yeq)
        .filter(isFunctionSlot)
        .map((name) => [name, this.slotFunction(name)]),
    );
    Object.assign(this.env.yfuncs, this.slotFunctions);
    this.gver++;
  }

  /** A window variable inside a function, such as Xmax, follows its value in every evaluation. */
  private slotFunction(name: string): YFunction {
    const machine = this;
    const slot = this.yeq[name];
    const follows = slot?.toks.some(
      (token) => isMachineVariable(token) || isParametricSlot(token) || token === "RegEQ",
    );
    const source = this.ySrc(name);
    return {
      indep: slotVariable(name),
      on: slot?.on ?? true,
      get src() {
        return follows ? machine.ySrc(name) : source;
      },
    };
  }

  /** Text that the evaluator itself stored into functions, as in "X"→Y1→Y2, becomes their slots' equations. */
  private adoptStoredFunctions(): void {
    for (const [name, known] of Object.entries(this.slotFunctions)) {
      const stored = this.env.yfuncs[name];
      if (stored && stored !== known) this.changeSlot(name, { toks: tokenizeEntry(stored.src) });
    }
  }

  fmtOpts(digits = 10): Partial<NumberFormat> {
    return numberFormat(this.mode, digits);
  }

  /** The display lines of a value. */
  fmtValue(value: CalcValue): string[] {
    return valueLines(value, this.mode);
  }

  /** One number as shown; an empty text when it isn't finite. */
  num(value: number | DecNum, digits = 10): string {
    return numberText(value, this.mode, digits);
  }

  /** One number in at most `width` cells. */
  numFit(value: number | DecNum, width: number): string {
    return fittedNumber(value, this.mode, width);
  }

  /** One number as it would be typed. */
  lit(value: number | DecNum): string {
    return editableNumber(value);
  }
}
