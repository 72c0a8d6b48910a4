/**
 * The financial RPN model: its registers and settings. The road of a key, the display and the history stand in
 * `../rpn/keystrokeMachine.ts`.
 *
 * Where things are:
 * - A key: `keys.ts` joins keys to commands, `commands.ts` names what each command does.
 * - A financial command: `financialKeys.ts` (n, i, PV, PMT, FV), `amortization.ts`, `cashFlows.ts`, `bonds.ts`,
 *   `depreciation.ts`, `dates.ts`.
 * - The program: `program.ts`, while it is written and while it runs.
 * - Errors: `hpFail` with one of `errorCodes` (`errors.ts`) from any command; the machine shows the number.
 */

import { DEC_ZERO, type DecNum } from "../../numeric/index.ts";
import { KeystrokeMachine } from "../rpn/keystrokeMachine.ts";
import type { ScreenIndicators } from "../screen.ts";
import { commands, isAside, isResult } from "./commands.ts";
import { type Command, type FinancialKey, KeyParser, listingSpec, type Operation } from "./keys.ts";
import { editProgram, programLine } from "./program.ts";
import { emptyFinancial, REGISTERS, withItem } from "./registers.ts";
import { restoreState, savedText } from "./savedState.ts";
import { indicatorsOf, START_DISPLAY } from "./screen.ts";

export class Hp12c extends KeystrokeMachine<Operation> {
  readonly model = "hp12c";
  readonly parser = new KeyParser();
  protected readonly listing = listingSpec;
  /**
   * R0 to R9, then R.0 to R.9. R0 is also the first cash flow and R1 to R19 the later ones; R1 to R6 are the
   * sums of the statistics.
   */
  regs: readonly DecNum[] = Array(REGISTERS).fill(DEC_ZERO);
  fin = emptyFinancial;
  /** How often each cash flow comes in a row. */
  nj: readonly number[] = Array(REGISTERS).fill(1);
  disp = START_DISPLAY;
  /** Payments at the beginning of periods. */
  begin = false;
  /** Dates with the day first. */
  dmy = false;
  /** Compound interest for the odd part of a period. */
  compound = false;
  /** AMORT has run since PV was set: with payments in advance, only the very first one bears no interest. */
  amortized = false;

  /** The last command was a financial key: the next one computes instead of storing. */
  finFlag = false;
  /** The last financial key computed. */
  lastTvmComputed = false;

  protected edit(command: Command): void {
    editProgram(this, command);
  }

  protected carryOut(command: Command, goesOn: boolean): void {
    if (command.op === "rs" && !goesOn) this.finFlag = false;
    this.perform(command, false);
  }

  protected isAside({ op }: Command): boolean {
    return isAside(op);
  }

  protected isResult({ op }: Command): boolean {
    return op === "tvm" ? this.lastTvmComputed : isResult(op);
  }

  protected override onFailure(): void {
    this.finFlag = false;
  }

  protected programLine(): string {
    return programLine(this);
  }

  protected indicators(): ScreenIndicators {
    return indicatorsOf(this);
  }

  /** A step of the program. */
  runStep(step: Command): void {
    if (this.typeNumber(step)) return;
    this.entry = undefined;
    if (step.op === "rs") this.finFlag = false;
    else this.perform(step, true);
  }

  private perform(command: Command, running: boolean): void {
    const { op } = command;
    commands[op](this, command, running);
    if (op === "tvm" || op === "x12" || op === "d12") this.finFlag = true;
    else if (!isAside(op) && op !== "rs") this.finFlag = false;
  }

  override typeNumber(command: Command): boolean {
    const isTyped = super.typeNumber(command);
    if (isTyped) this.finFlag = false;
    return isTyped;
  }

  setRegister(index: number, value: DecNum): void {
    this.regs = withItem(this.regs, index, value);
  }

  setFinancial(key: FinancialKey, value: DecNum): void {
    this.fin = { ...this.fin, [key]: value };
    if (key === "pv") this.amortized = false;
  }

  serialize(): string {
    return savedText(this);
  }

  /** A text that is none of this model's changes nothing; one that is damaged leaves the start state. */
  restore(text: string): void {
    restoreState(this, text);
  }

  reset(): void {
    Object.assign(this, new Hp12c());
  }
}
