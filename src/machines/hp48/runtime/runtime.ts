import { type Expr, withSettings } from "../../../cas/index.ts";
import { checkTimeBudget, createRandom, hasMoreDigits, type SeededRandom } from "../../../numeric/index.ts";
import { commandOf, lookupCommand } from "../commands/table.ts";
import { parseRpl } from "../language/parser.ts";
import { rplRaise } from "../objects/errors.ts";
import { isStructure, quotedName, type RplObject, untag } from "../objects/objects.ts";
import { defaultView, type RplView } from "../objects/text.ts";
import { exprToObject } from "../symbolic/convert.ts";
import { evalAlgObj } from "./algebraic.ts";
import { runStructure } from "./control.ts";
import { copyOf, Directories, type Variables } from "./directories.ts";
import { normalizeRplError } from "./errors.ts";
import { depthOf, dropped, pushed, type Stack, topObjects } from "./stack.ts";

export interface RplModes extends RplView {
  /** Bits of a binary integer. */
  readonly ws: number;
}

export const defaultModes: RplModes = { ...defaultView, ws: 64 };

/** Local variables, the innermost frame last. */
export type Frames = readonly Variables[];

/** Where DOSUBS stands. */
export interface SublistPlace {
  readonly index: number;
  readonly count: number;
}

const MOST_STEPS = 2_000_000;
const DEEPEST_NESTING = 300;

/**
 * The interpreter of the stack language. Whatever runs works on it: the structures of programs (control.ts),
 * algebraics (algebraic.ts) and the commands.
 */
export class RplRuntime {
  st: Stack = null;
  dirs = new Directories();
  frames: Frames = [];
  modes: RplModes = defaultModes;
  /** What LASTARG gives back. */
  lastArgs: readonly RplObject[] = [];
  /** The last error that IFERR caught. */
  errm = "";
  errn = 0;
  rng: SeededRandom = createRandom(0);
  sublists: readonly SublistPlace[] = [];
  private steps = 0;
  private depth = 0;

  /** Begins one action of the person at the keys, which has all its steps before it. */
  begin(): void {
    this.steps = 0;
    this.depth = 0;
  }

  push(...objects: readonly RplObject[]): void {
    this.st = pushed(this.st, objects);
  }

  pop(): RplObject {
    const [object] = this.args(1);
    return object!;
  }

  /** Takes the top objects off the stack; the deepest comes first. */
  args(count: number): RplObject[] {
    const objects = topObjects(this.st, count);
    this.st = dropped(this.st, count);
    return objects;
  }

  /** Called for every object that runs. A program without an end would stop the page for good. */
  tick(): void {
    if (!hasMoreDigits()) this.steps++;
    if (this.steps > MOST_STEPS) rplRaise("Interrupted");
    checkTimeBudget();
  }

  /** Runs something inside what runs already. */
  enter<Result>(action: () => Result): Result {
    if (this.depth >= DEEPEST_NESTING) return rplRaise("Insufficient Memory");
    this.depth++;
    try {
      return action();
    } finally {
      this.depth--;
    }
  }

  withFrames<Result>(frames: Frames, action: () => Result): Result {
    const before = this.frames;
    this.frames = frames;
    try {
      return action();
    } finally {
      this.frames = before;
    }
  }

  /** Runs something that sees these local variables too. */
  withLocals<Result>(locals: Variables, action: () => Result): Result {
    return this.withFrames([...this.frames, locals], action);
  }

  /** The place of the innermost frame that has the name, or −1. */
  frameOf(name: string): number {
    for (let place = this.frames.length - 1; place >= 0; place--) {
      if (this.frames[place]!.has(name)) return place;
    }
    return -1;
  }

  /** What a local variable holds, else a global one. */
  lookup(name: string): RplObject | undefined {
    return this.frames[this.frameOf(name)]?.get(name) ?? this.dirs.find(name)?.value;
  }

  store(name: string, object: RplObject): void {
    const frame = this.frames[this.frameOf(name)];
    if (frame) frame.set(name, copyOf(object));
    else this.dirs.store(name, object);
  }

  runText(text: string): void {
    this.run(parseRpl(text, lookupCommand, this.modes.base));
  }

  run(objects: readonly RplObject[]): void {
    for (const object of objects) this.exec(object);
  }

  /** Executes an object as a step of a program. */
  exec(object: RplObject): void {
    this.tick();
    if (object.t === "k") this.call(object.s);
    else if (object.t === "n" && object.u) this.evalName(object.s);
    else if (isStructure(object)) runStructure(this, object);
    else this.push(object);
  }

  /** What EVAL does with an object. */
  evalObj(object: RplObject): void {
    switch (object.t) {
      case "n":
        this.evalName(object.s);
        break;
      case "a":
        this.push(evalAlgObj(this, object, false));
        break;
      case "p":
      case "l":
        this.enter(() => this.run(object.a));
        break;
      case "tag":
        this.evalObj(untag(object));
        break;
      default:
        this.exec(object);
    }
  }

  evalName(name: string): void {
    const local = this.frames[this.frameOf(name)]?.get(name);
    const found = local ? undefined : this.dirs.find(name);
    if (found?.value.t === "dir") this.dirs.setPath([...found.path, name]);
    // A program counts itself.
    else if (found?.value.t === "p") this.evalObj(found.value);
    else if (found && found.value.t !== "l") this.enter(() => this.evalObj(found.value));
    else this.push(local ?? found?.value ?? evalAlgObj(this, quotedName(name), false));
  }

  /** Pops a condition. */
  test(): boolean {
    return isTrue(this, this.pop());
  }

  /**
   * Runs a command. After a failure the stack is what it was before, but for commands that run a person's own
   * objects, and for a run that took too long.
   */
  call(name: string): void {
    const command = commandOf(name) ?? rplRaise("Undefined Name");
    const { arity } = command;
    const before = this.st;
    const args = topObjects(before, Math.min(Math.max(0, arity), depthOf(before)));
    try {
      const isTaken = arity > 0 && !command.raw;
      if (args.length < arity) rplRaise("Too Few Arguments");
      if (isTaken) this.st = dropped(before, arity);
      const result = command.run(this, ...args);
      if (result) this.st = pushed(this.st, "t" in result ? [result] : result);
    } catch (thrown) {
      const error = normalizeRplError(thrown, name);
      if (!command.raw && !error.is("Interrupted")) this.st = before;
      throw error;
    } finally {
      if (arity > 0) this.lastArgs = args;
    }
  }

  /** Runs something of the symbolic engine in the angle mode of the machine. */
  cas<Result>(action: () => Result): Result {
    return withSettings({ angle: this.modes.angle, complex: "rect" }, action);
  }

  /** The object that a result of the symbolic engine is. */
  readonly objectOf = (e: Expr): RplObject => this.cas(() => exprToObject(e));
}

function isTrue(rpl: RplRuntime, object: RplObject): boolean {
  const bare = untag(object);
  switch (bare.t) {
    case "r":
      return !bare.v.isZero();
    case "b":
      return bare.v !== 0n;
    case "a":
    case "n": {
      const value = untag(evalAlgObj(rpl, bare, true));
      return value.t === "r" ? !value.v.isZero() : rplRaise("Bad Argument Type");
    }
    default:
      return rplRaise("Bad Argument Type");
  }
}
