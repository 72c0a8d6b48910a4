/**
 * The scientific model with a stack: its registers and settings. The road of a key, the display and the history stand
 * in `../rpn/keystrokeMachine.ts`.
 *
 * Where things are:
 * - A key: `keys.ts` collects keys until they form a command; `operations.ts` lists and names the commands.
 * - What a command does: `commands.ts`, with functions in `functions.ts`, registers and counters in `registers.ts`. In
 *   complex mode `complex.ts` comes first.
 * - Programs: `programKeys.ts` for the keyboard, `run.ts` for the steps, `solveAndIntegrate.ts` for what calls a
 *   program as a function, `listing.ts` for their text.
 * - Errors: `hpFail` with one of `errors.ts`, from anywhere below `press`.
 */

import { type AngleUnit, createRandom, DEC_ZERO, type DecNum } from "../../numeric/index.ts";
import { hpFail } from "../rpn/errors.ts";
import { KeystrokeMachine } from "../rpn/keystrokeMachine.ts";
import { RpnStack } from "../rpn/stack.ts";
import type { ScreenIndicators } from "../screen.ts";
import { execute, givesResult, isAside } from "./commands.ts";
import { errorCodes } from "./errors.ts";
import { KeyParser } from "./keys.ts";
import { listing } from "./listing.ts";
import type { Command, Operation } from "./operations.ts";
import { editProgram, shownLine } from "./programKeys.ts";
import { emptyRegisters } from "./registers.ts";
import { restoreState, savedText } from "./savedState.ts";
import { COMPLEX_FLAG, noFlags, OVERFLOW_FLAG, START_DISPLAY } from "./settings.ts";

export class Hp15c extends KeystrokeMachine<Operation> {
  readonly model = "hp15c";
  readonly parser = new KeyParser();
  protected readonly listing = listing;
  /** The imaginary parts, level for level. Outside complex mode all are 0. */
  im = new RpnStack();
  /** The numbered registers and, behind them, I. */
  regs: readonly DecNum[] = emptyRegisters;
  flags: readonly boolean[] = noFlags;
  angle: AngleUnit = "DEG";
  disp = START_DISPLAY;
  readonly rng = createRandom(0);
  /** What STO RAN# stored last. */
  seed = DEC_ZERO;

  /** The lines to which the subroutines of a stopped program return. */
  ret: number[] = [];
  /** Subroutines and functions that are running inside each other. */
  depth = 0;
  solving = false;
  integrating = false;

  protected edit(command: Command): void {
    editProgram(this, command);
  }

  protected carryOut(command: Command): void {
    this.depth = 0;
    const holds = this.execute(command);
    if (!holds && command.op === "solve") hpFail(errorCodes.noRoot);
  }

  /** Carries out a command that isn't part of a number. False when a program skips its next step. */
  execute(command: Command): boolean {
    return execute(this, command);
  }

  protected isAside(command: Command): boolean {
    return isAside(command);
  }

  protected isResult(command: Command): boolean {
    return givesResult(command);
  }

  protected override onOverflow(): void {
    this.setFlag(OVERFLOW_FLAG, true);
  }

  protected programLine(): string {
    return shownLine(this);
  }

  protected indicators(): ScreenIndicators {
    const { angle, user, prgm, flags } = this;
    const words = [user && "USER", prgm && "PRGM", flags[COMPLEX_FLAG] && "C"];
    return { angle, extra: words.filter((word) => typeof word === "string") };
  }

  override push(value: DecNum, imaginary = DEC_ZERO): void {
    this.im.lift = this.st.lift;
    this.im.push(imaginary);
    super.push(value);
  }

  /** Ends with `x` in X and `y` in Y. */
  pushPair([x, y]: readonly [x: DecNum, y: DecNum]): void {
    this.push(y);
    this.push(x);
  }

  /** Replaces the real part of X. */
  replaceX(value: DecNum): void {
    this.st.unary(() => value);
    this.im.unary((imaginary) => imaginary);
  }

  /** Puts one real number in place of X and Y. */
  replaceXAndY(value: DecNum): void {
    this.st.binary(() => value);
    this.im.binary(() => DEC_ZERO);
  }

  clearImaginary(): void {
    this.im = new RpnStack();
  }

  setRegister(index: number, value: DecNum): void {
    this.regs = this.regs.map((old, place) => (place === index ? value : old));
  }

  setFlag(number: number, isSet: boolean): void {
    this.flags = this.flags.map((old, place) => (place === number ? isSet : old));
  }

  override setProgram(name: string, text: string): void {
    super.setProgram(name, text);
    this.ret = [];
  }

  serialize(): string {
    return savedText(this);
  }

  /** A text that isn't this model's changes nothing; a damaged one leaves the start state. */
  restore(text: string): void {
    restoreState(this, text);
  }

  reset(): void {
    Object.assign(this, new Hp15c());
  }
}
