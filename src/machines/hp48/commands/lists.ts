/*
 * Takes lists, strings, arrays and other composite objects apart, changes them and puts them
 * together. Lists and strings share one view, a row of items plus a function that rebuilds the
 * original kind, so cutting and reversing need no separate code for each. Positions count from 1
 * for the user and are turned into checked indices from 0 before any access. Changes are made on
 * copies, which leaves the original object as it was.
 */
import type { DecNum } from "../../../numeric/index.ts";
import { v42Complex } from "../../value42/index.ts";
import { rplSame } from "../objects/compare.ts";
import { rplRaise } from "../objects/errors.ts";
import {
  isArray,
  type RplArray,
  type RplObject,
  realArg,
  realArray,
  rplList,
  rplReal,
  rplString,
  untag,
} from "../objects/objects.ts";
import { inlineText, objectText } from "../objects/text.ts";
import type { RplRuntime } from "../runtime/runtime.ts";
import { countArg, intArg, isSymbolic, listArg } from "./arguments.ts";
import { arithOp } from "./arithmetic.ts";
import { type CommandFamily, command, rawCommand } from "./command.ts";
import { partsOf, withComplexEntry } from "./complexArrays.ts";

/** The elements of a list, or the characters of a string, with the way back. */
interface Sequence {
  readonly items: readonly RplObject[];
  /**
   * Turns items back into the kind they came from, so part of a string is a string again.
   */
  readonly rebuild: (items: readonly RplObject[]) => RplObject;
}

/**
 * Spreading splits by code points, so a character that takes two UTF-16 units stays one item.
 */
const characters = (text: string): RplObject[] => [...text].map((s) => ({ t: "s", s }));
const joinedText = (items: readonly RplObject[]): RplObject =>
  rplString(items.map((item) => (item.t === "s" ? item.s : "")).join(""));

function sequenceArg(object: RplObject): Sequence {
  const bare = untag(object);
  if (bare.t === "l") return { items: bare.a, rebuild: rplList };
  return bare.t === "s" ? { items: characters(bare.s), rebuild: joinedText } : rplRaise("Bad Argument Type");
}

/** A place counted from 1, as an index. */
function placeArg(object: RplObject, count: number): number {
  // Of 5 items, place 3 becomes index 2, while 0 and 6 raise an error.
  const place = intArg(object);
  return place >= 1 && place <= count ? place - 1 : rplRaise("Bad Argument Value");
}

/**
 * Entries lie row by row in one flat array. In a matrix of 2 rows and 3 columns, { 2 1 } gives 1 ·
 * 3 + 0 = 3, and so does the plain number 4.
 */
function arrayPlace(array: RplArray, index: RplObject): number {
  if (index.t !== "l") return placeArg(index, array.r * array.c);
  // An empty index list turns into place 0, which `placeArg` refuses.
  if (array.vec) return placeArg(index.a[0] ?? rplReal(0), array.c);
  const [row, column, ...others] = index.a;
  if (!row || !column || others.length > 0) return rplRaise("Bad Argument Value");
  return placeArg(row, array.r) * array.c + placeArg(column, array.c);
}

const listPlace = (index: RplObject, count: number): number =>
  placeArg(index.t === "l" ? (index.a[0] ?? rplReal(0)) : index, count);

function getElement(container: RplObject, position: RplObject): RplObject {
  const [from, index] = [untag(container), untag(position)];
  if (from.t === "m") return rplReal(from.d[arrayPlace(from, index)]!);
  if (from.t === "cm") {
    const place = arrayPlace(from, index);
    return v42Complex(from.re[place]!, from.im[place]!);
  }
  const { items } = sequenceArg(from);
  return items[listPlace(index, items.length)]!;
}

const replaced = <Item>(items: readonly Item[], place: number, item: Item): Item[] => {
  // The copy matters because the same container may still be referred to elsewhere.
  const changed = [...items];
  changed[place] = item;
  return changed;
};

function putElement(container: RplObject, position: RplObject, value: RplObject): RplObject {
  const [into, index] = [untag(container), untag(position)];
  // A list takes the value as it is, tag included; arrays take only the untagged number.
  if (into.t === "l") return rplList(replaced(into.a, listPlace(index, into.a.length), value));
  if (!isArray(into)) return rplRaise("Bad Argument Type");
  const place = arrayPlace(into, index);
  const entry = untag(value);
  // A complex value put into a real array also goes this way, since `realArg` below is meant for
  // real entries.
  if (into.t === "cm" || entry.t === "c") return withComplexEntry(into, place, entry);
  return realArray(into.r, into.c, replaced(into.d, place, realArg(entry)), into.vec);
}

/**
 * A vector of 3 gives { 3 }, a matrix of 2 by 3 gives { 2 3 }.
 */
const sizeList = ({ vec, r, c }: RplArray): RplObject =>
  rplList((vec ? [c] : [r, c]).map((count) => rplReal(count)));

function sizeOf(object: RplObject): RplObject {
  const bare = untag(object);
  if (isArray(bare)) return sizeList(bare);
  // These objects count as 1 and must be caught here, because `sequenceArg` accepts only lists and
  // strings.
  if (partsOf(bare) || isSymbolic(bare)) return rplReal(1);
  return rplReal(sequenceArg(bare).items.length);
}

/** The parts of an object; none for what has no parts. */
export function explodeObject(object: RplObject): readonly RplObject[] {
  // The argument is not untagged first, since a tag is itself something to take apart. The last
  // part tells how to rebuild: the item count, the dimensions or the tag's text. An empty list
  // yields just 0.
  switch (object.t) {
    case "l":
    case "p":
      return [...object.a, rplReal(object.a.length)];
    case "c":
      return [rplReal(object.re), rplReal(object.im)];
    case "tag":
      return [object.o, { t: "s", s: object.tag }];
    case "m":
      return [...object.d.map((entry) => rplReal(entry)), sizeList(object)];
    case "cm":
      return [...object.re.map((re, place) => v42Complex(re, object.im[place]!)), sizeList(object)];
    default:
      return rplRaise("Bad Argument Type");
  }
}

function part(object: RplObject, from: RplObject, to: RplObject): RplObject {
  // Out-of-range limits are clamped rather than refused. From 2 to 4 of "ABCDE" slices 1 to 4 and
  // gives "BCD"; a start after the end gives an empty list or string.
  const [first, last] = [Math.max(1, intArg(from)), Math.max(0, intArg(to))];
  const { items, rebuild } = sequenceArg(object);
  return rebuild(items.slice(first - 1, last));
}

/**
 * Answers with a place counted from 1, or 0 if nothing matches.
 */
function position(object: RplObject, sought: RplObject): number {
  const [within, target] = [untag(object), untag(sought)];
  if (within.t === "l") return within.a.findIndex((item) => rplSame(untag(item), target)) + 1;
  if (within.t !== "s" || target.t !== "s") return rplRaise("Bad Argument Type");
  const start = within.s.indexOf(target.s);
  // `indexOf` counts UTF-16 units, so the text before the match is spread to count characters,
  // which keeps the place consistent with `part`.
  return start < 0 ? 0 : [...within.s.slice(0, start)].length + 1;
}

function order(a: RplObject, b: RplObject): number {
  if (a.t === "r" && b.t === "r") return a.v.cmp(b.v);
  if (a.t !== "s" || b.t !== "s") return rplRaise("Bad Argument Type");
  // Strings compare by their UTF-16 units, and equal ones give 0.
  return a.s < b.s ? -1 : Number(a.s > b.s);
}

function sorted(object: RplObject): RplObject {
  // `map` makes a new array, so sorting in place below does not disturb the argument; tags are
  // dropped from the result.
  const items = listArg(object).map(untag);
  // A single element is never compared.
  for (const item of items) order(item, item);
  return rplList(items.sort(order));
}

const requireItems = (items: readonly RplObject[], least: number): readonly RplObject[] =>
  items.length < least ? rplRaise("Bad Argument Value") : items;

const folded = (sign: "+" | "*") =>
  command(1, (rpl, list) =>
    requireItems(listArg(list), 1).reduce((total, item) => arithOp(rpl, sign, total, item)),
  );

function differences(rpl: RplRuntime, list: RplObject): RplObject {
  const items = requireItems(listArg(list), 2);
  // `slice` shifts the items by one, so `place` points at the predecessor: { 1 4 9 } gives { 3 5
  // }.
  return rplList(items.slice(1).map((item, place) => arithOp(rpl, "-", item, items[place]!)));
}

/**
 * The highest Unicode code point; `String.fromCodePoint` throws a RangeError beyond it.
 */
const LAST_CODE = 0x10ffff;

export const listCommands: CommandFamily = {
  "→LIST": command(-1, (rpl) => {
    const count = countArg(rpl.pop());
    return rplList(rpl.args(count));
  }),
  "LIST→": command(1, (_, list) => explodeObject({ t: "l", a: listArg(list) })),
  "OBJ→": rawCommand(1, (rpl, object) => {
    // Taken apart before the pop, so an unsuitable object raises its error while still on the
    // stack. A string is popped first and then run, and its results are whatever the text leaves.
    const parts = object.t === "s" ? [] : explodeObject(object);
    rpl.pop();
    if (object.t === "s") rpl.runText(object.s);
    return parts;
  }),
  GET: command(2, (_, container, index) => getElement(container, index)),
  PUT: command(3, (_, container, index, value) => putElement(container, index, value)),
  SIZE: command(1, (_, x) => sizeOf(x)),
  HEAD: command(1, (_, x) => requireItems(sequenceArg(x).items, 1)[0]!),
  TAIL: command(1, (_, x) => {
    const { items, rebuild } = sequenceArg(x);
    return rebuild(requireItems(items, 1).slice(1));
  }),
  SUB: command(3, (_, x, from, to) => part(x, from, to)),
  POS: command(2, (_, x, target) => rplReal(position(x, target))),
  REVLIST: command(1, (_, x) => {
    const { items, rebuild } = sequenceArg(x);
    // `reverse` works in place and `items` may be the list's own array, hence the copy.
    return rebuild([...items].reverse());
  }),
  SORT: command(1, (_, list) => sorted(list)),
  "ΣLIST SLIST": folded("+"),
  "ΠLIST PLIST": folded("*"),
  "ΔLIST DLIST": command(1, differences),
};

export const stringCommands: CommandFamily = {
  "→STR": command(1, (rpl, x) =>
    rplString(x.t === "tag" ? inlineText(x, rpl.modes) : objectText(x, rpl.modes)),
  ),
  "STR→": rawCommand(1, (rpl) => {
    const text = untag(rpl.pop());
    if (text.t !== "s") rplRaise("Bad Argument Type");
    else rpl.runText(text.s);
  }),
  NUM: command(1, (_, x) => {
    const text = untag(x);
    // An empty string has no first code point, so it ends in the same error as an argument that is
    // no string.
    const code = text.t === "s" ? text.s.codePointAt(0) : undefined;
    return rplReal(code ?? rplRaise("Bad Argument Type"));
  }),
  CHR: command(1, (_, code) => rplString(String.fromCodePoint(charCode(realArg(code))))),
};

/**
 * Cuts off the fraction and clamps, so 65.9 gives 65 and −3 gives 0.
 */
const charCode = (x: DecNum): number => Math.min(LAST_CODE, Math.max(0, x.trunc().toNumber()));
