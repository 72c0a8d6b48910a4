import type { MathNode } from "../../../base/mathNode.ts";
import { type Cursor, listAt, type SlotStep, withListAt } from "./cursor.ts";
import {
  type EditItem,
  type EditItems,
  hasTemplate,
  isDigitItem,
  isEmptyTemplate,
  isToken,
  type TemplateItem,
  type TokenItem,
  tokenItem,
  tokensIn,
} from "./items.ts";
import { layoutOf } from "./layout.ts";
import { digitsStart, factorStart, groupStart, hasOpenBracket } from "./operands.ts";
import { openGroups, sourceOf } from "./source.ts";
import { type TemplateKind, templateFacts } from "./templates.ts";
import { textOf } from "./text.ts";
import { CURSOR_MARK, withoutMark } from "./textForms.ts";
import { variablesOf } from "./variables.ts";

export interface RenderedLine {
  readonly text: string;
  readonly math: MathNode;
  /** Where the cursor stands in the text; behind it when the cursor isn't drawn. */
  readonly col: number;
}

/** What a typed bracket has closed. */
interface ClosedSlot {
  readonly inside: Cursor;
  /** Where the cursor went, in which line. */
  readonly outside: Cursor;
  readonly root: EditItems;
  /** What follows may still belong to it, as in 2^(3)^2. */
  readonly isExponent: boolean;
}

/** The bracket of exp(3), whose square is that of the whole; e^(3)^2 is e to the 9th. */
export const callBracket = tokenItem("(");

const signSources = new Set(["-", "‾", "+"]);
const isSign = (item: EditItem | undefined): boolean => item?.k === "tok" && signSources.has(item.s);

/** Where the number or template begins that a fraction typed at `end` takes as its numerator. */
function numeratorStart(items: EditItems, end: number): number {
  const digits = digitsStart(items, end);
  if (digits < end) return digits;
  const last = items[end - 1];
  // An exponent without its base would be no numerator.
  if (last?.k === "tpl" && last.kind === "pow") return factorStart(items, end);
  return last?.k === "tpl" || isToken(last, "π") || isToken(last, "e") ? digitsStart(items, end - 1) : end;
}

/**
 * An entry line that is written as in a textbook: items in a row, some of them templates with slots that hold
 * further items, and a cursor that walks through them.
 */
export class MathEditor {
  root: EditItems = [];
  private path: readonly SlotStep[] = [];
  private pos = 0;
  private closed: ClosedSlot | undefined;

  clear(): void {
    this.load([]);
  }

  /** Replaces the line and puts the cursor behind it. */
  load(items: EditItems): void {
    this.root = items;
    this.end();
  }

  /** The whole line. Items never change, so nobody needs a copy. */
  items(): EditItems {
    return this.root;
  }

  isEmpty(): boolean {
    return this.root.length === 0;
  }

  cursor(): Cursor {
    return { path: this.path, pos: this.pos };
  }

  moveTo({ path, pos }: Cursor): void {
    this.path = path;
    this.pos = pos;
  }

  /** The list reached by the first steps of the way to the cursor. */
  slotAt(depth: number): EditItems {
    return listAt(this.root, this.path.slice(0, depth));
  }

  /** The list that holds the cursor. */
  slot(): EditItems {
    return this.slotAt(this.path.length);
  }

  /** The template whose slot holds the cursor. */
  parentTpl(): TemplateItem | null {
    return this.templateAt(this.path.length - 1);
  }

  private templateAt(depth: number): TemplateItem | null {
    const step = this.path[depth];
    const item = step && this.slotAt(depth)[step.i];
    return item?.k === "tpl" ? item : null;
  }

  before(): EditItem | undefined {
    return this.slot()[this.pos - 1];
  }

  /** What stands before the cursor in its slot. */
  allBefore(): EditItems {
    return this.slot().slice(0, this.pos);
  }

  replaceBefore(item: EditItem): void {
    if (this.pos > 0) this.splice(this.pos - 1, 1, [item]);
  }

  /** The items between `start` and the cursor, taken out of the line. */
  private takeFrom(start: number): EditItems {
    const taken = this.slot().slice(start, this.pos);
    this.splice(start, taken.length, []);
    this.pos = start;
    return taken;
  }

  /** The number being typed right before the cursor, taken out of the line. */
  takeDigits(): EditItems {
    return this.takeFrom(digitsStart(this.slot(), this.pos));
  }

  private splice(start: number, count: number, added: EditItems): void {
    const list = this.slot();
    const changed = [...list.slice(0, start), ...added, ...list.slice(start + count)];
    this.root = withListAt(this.root, this.path, changed);
  }

  insert(item: EditItem): void {
    if (!this.takesItem(item)) this.leaveBehind();
    if (item.k === "tok") {
      this.splice(this.pos, 0, [item]);
      this.pos++;
      return;
    }
    const takesNumerator = item.kind === "frac" && item.slots[0]?.length === 0;
    const numerator = takesNumerator ? this.takeFrom(numeratorStart(this.slot(), this.pos)) : [];
    if (numerator.length > 0) this.place({ ...item, slots: [numerator, ...item.slots.slice(1)] });
    else this.place(item);
  }

  insertAll(items: EditItems): void {
    for (const item of items) this.insert(item);
  }

  /** Makes the group that ends before the cursor the numerator; false when there is none. */
  insertFracAfterGroup(fraction: TemplateItem): boolean {
    if (fraction.slots[0]?.length !== 0 || !isToken(this.before(), ")")) return false;
    const start = groupStart(this.slot(), this.pos);
    return start !== undefined && this.insertFracFrom(start, fraction);
  }

  /** The same for every other factor that `insert` doesn't take, such as x, 3² and 5!, with the digits before a name. */
  insertFracAfterFactor(fraction: TemplateItem): boolean {
    const items = this.slot();
    if (fraction.slots[0]?.length !== 0 || numeratorStart(items, this.pos) < this.pos) return false;
    const start = factorStart(items, this.pos);
    if (start === this.pos) return false;
    return this.insertFracFrom(isDigitItem(items[start]) ? start : digitsStart(items, start), fraction);
  }

  private insertFracFrom(start: number, fraction: TemplateItem): true {
    this.place({ ...fraction, slots: [this.takeFrom(start), ...fraction.slots.slice(1)] });
    return true;
  }

  /** Puts a template at the cursor, which enters the first empty slot or goes on behind it. */
  private place(template: TemplateItem): void {
    this.splice(this.pos, 0, [template]);
    const slot = template.slots.findIndex((items) => items.length === 0);
    if (slot < 0) this.pos++;
    else this.enter(this.pos, slot, "start");
  }

  /** A power of ten is a part of its number: 3×10^5×2 has the exponent 5, not 5×2. */
  private takesItem(item: EditItem): boolean {
    if (this.parentTpl()?.kind !== "e10") return true;
    if (item.k === "tok" && /^[0-9]$/.test(item.d)) return this.pos > 0 || !isSign(this.slot()[0]);
    return isSign(item) && this.pos === 0 && !isSign(this.slot()[0]);
  }

  private enter(i: number, s: number, side: "start" | "end"): void {
    this.path = [...this.path, { i, s }];
    this.pos = side === "start" ? 0 : this.slot().length;
  }

  private leaveBefore(): void {
    this.pos = this.path.at(-1)?.i ?? 0;
    this.path = this.path.slice(0, -1);
  }

  private leaveBehind(): void {
    this.leaveBefore();
    this.pos++;
  }

  /** Changes to another slot of the same template. */
  private enterSibling(s: number, side: "start" | "end"): void {
    this.leaveBefore();
    this.enter(this.pos, s, side);
  }

  /** False when the cursor stands at the end of the line. */
  right(): boolean {
    // Many leave an exponent that way, and a bracket has just done it.
    const closed = this.justClosed();
    this.closed = undefined;
    if (closed?.isExponent) return true;
    const next = this.slot()[this.pos];
    if (next?.k === "tpl") this.enter(this.pos, 0, "start");
    else if (next) this.pos++;
    else {
      const parent = this.parentTpl();
      const step = this.path.at(-1);
      if (!parent || !step) return false;
      if (step.s + 1 < parent.slots.length) this.enterSibling(step.s + 1, "start");
      else this.leaveBehind();
    }
    return true;
  }

  /** False when the cursor stands at the start of the line. */
  left(): boolean {
    this.returnToExponent();
    const previous = this.before();
    if (previous?.k === "tpl") this.enter(this.pos - 1, previous.slots.length - 1, "end");
    else if (previous) this.pos--;
    else {
      const step = this.path.at(-1);
      if (!step) return false;
      if (step.s > 0) this.enterSibling(step.s - 1, "end");
      else this.leaveBefore();
    }
    return true;
  }

  home(): void {
    this.path = [];
    this.pos = 0;
  }

  end(): void {
    this.path = [];
    this.pos = this.root.length;
  }

  /** Between numerator and denominator and the like; false where there is nothing above or below. */
  vertical(direction: "up" | "down"): boolean {
    for (let depth = this.path.length - 1; depth >= 0; depth--) {
      const template = this.templateAt(depth);
      const target = template && templateFacts(template.kind)[direction]?.[this.path[depth]!.s];
      if (target !== undefined && target !== null) {
        this.path = this.path.slice(0, depth + 1);
        this.enterSibling(target, "end");
        return true;
      }
    }
    return false;
  }

  /**
   * Leaves exponents, indices and denominators that are finished, for who types 2^3+1 in one go. With `behindOnly`
   * not what another slot follows, as the base of a logarithm.
   */
  exitScript(behindOnly = false): void {
    for (;;) {
      const parent = this.parentTpl();
      const slot = this.slot();
      const s = this.path.at(-1)?.s ?? 0;
      const isScript = parent && templateFacts(parent.kind).scripts?.includes(s);
      // The sign behind 1.5ᴇ belongs to the number.
      const isFinished =
        slot.length > 0 && this.pos === slot.length && openGroups(slot) === 0 && !isToken(slot.at(-1), "ᴇ");
      if (!isScript || !isFinished || (behindOnly && s + 1 < parent.slots.length)) return;
      this.right();
    }
  }

  /** Leaves a root, absolute value or exponent whose brackets have just been closed, for who types √(16)+1 or 2^(3)(4) in one go. */
  exitBracketed(): void {
    const kind = this.parentTpl()?.kind;
    const slot = this.slot();
    const isRadicand = kind === "sqrt" || kind === "abs" || (kind === "root" && this.path.at(-1)?.s === 1);
    const isExponent = kind === "pow" || kind === "exp" || kind === "tenpow";
    if (!(isRadicand || isExponent) || this.pos < slot.length || groupStart(slot, this.pos) !== 0) return;
    const inside = this.cursor();
    this.leaveBehind();
    this.closed = {
      inside,
      outside: this.cursor(),
      root: this.root,
      isExponent: isExponent && slot[0] !== callBracket,
    };
  }

  /** What a bracket has closed, if that was the last thing typed. */
  private justClosed(): ClosedSlot | undefined {
    const { closed, root, path, pos } = this;
    const isLast = closed?.root === root && closed.outside.path === path && closed.outside.pos === pos;
    return isLast ? closed : undefined;
  }

  /** Back into the exponent just left, whose end a power, a mark or an arrow key goes on from: 2^(3)! is 2^6. */
  returnToExponent(): void {
    const closed = this.justClosed();
    if (closed?.isExponent) this.moveTo(closed.inside);
  }

  /**
   * Leaves finished roots and the like for a bracket or comma that belongs to a group around them, as in (1+√5)*2.
   * Where nothing was opened outside, the cursor stays, unless a relation follows: √x=3.
   */
  exitToGroup(isRelation = false): void {
    const from = this.cursor();
    while (!hasOpenBracket(this.allBefore())) {
      const slot = this.slot();
      if (isRelation && (this.path.length === 0 || slot.some((item) => isToken(item, "|")))) return;
      const isLastSlot = this.path.at(-1)?.s === (this.parentTpl()?.slots.length ?? 0) - 1;
      if (!isLastSlot || slot.length === 0 || this.pos < slot.length) {
        this.moveTo(from);
        return;
      }
      this.leaveBehind();
    }
  }

  /** Leaves all that is finished, for a relation or condition behind it: √x>2, x^2|x=3. */
  exitToRelation(): void {
    this.exitScript();
    this.exitToGroup(true);
  }

  backspace(): void {
    const closed = this.justClosed();
    if (closed) this.moveTo(closed.inside);
    const previous = this.before();
    if (previous?.k === "tpl" && !isEmptyTemplate(previous)) {
      this.enter(this.pos - 1, previous.slots.length - 1, "end");
    } else if (previous) {
      this.pos--;
      this.splice(this.pos, 1, []);
    } else if ((this.path.at(-1)?.s ?? 0) > 0) {
      this.left();
    } else {
      this.dissolve();
    }
  }

  /** Puts the content of the template around the cursor in its place. */
  private dissolve(): void {
    const template = this.parentTpl();
    if (!template) return;
    this.leaveBefore();
    this.splice(this.pos, 1, template.slots.flat());
  }

  /** Deletes the item at the cursor; at the end of a list the one before it. */
  deleteForward(): void {
    const next = this.slot()[this.pos];
    if (!next) this.backspace();
    else if (next.k === "tpl" && !isEmptyTemplate(next)) this.enter(this.pos, 0, "start");
    else this.splice(this.pos, 1, []);
  }

  /** What the evaluator reads. */
  linearize(): string {
    return sourceOf(this.root);
  }

  vars(): string[] {
    return variablesOf(this.root);
  }

  /** True when some token of the line, at any depth, passes the test. */
  has(test: (token: TokenItem) => boolean): boolean {
    return [...tokensIn(this.root)].some(test);
  }

  hasDecimalPoint(): boolean {
    return this.has((token) => token.d === ".");
  }

  hasTpl(kind: TemplateKind): boolean {
    return hasTemplate(this.root, kind);
  }

  render(withCursor: boolean): RenderedLine {
    const cursor = withCursor ? this.cursor() : undefined;
    const marked = textOf(this.root, cursor);
    const text = withoutMark(marked);
    const mark = marked.indexOf(CURSOR_MARK);
    return { text, math: layoutOf(this.root, cursor), col: mark < 0 ? text.length : mark };
  }
}
