/*
 * Writes objects as text for the stack, for use inside other objects and as source. Generators
 * yield an object's words one at a time, calling each other for nested parts, and joined puts
 * spaces between them. Because the words are made on demand, a caller with a length limit does not
 * pay for the rest of a long list. topWords differs from words just in how it writes names and
 * tags at the outermost level.
 */
import type { AngleUnit } from "../../../numeric/index.ts";
import { type ComplexParts, v42FittingText, v42Parts } from "../../value42/index.ts";
import { algebraicText } from "../symbolic/write.ts";
import { formatRplNumber, type RplFormat } from "./numberText.ts";
import type { RplArray, RplObject, Structure } from "./objects.ts";

/** The modes that decide how objects are written. */
export interface RplView {
  readonly fmt: RplFormat;
  readonly polar: boolean;
  readonly angle: AngleUnit;
  /** Of binary integers. */
  readonly base: NumberBase;
}

export type NumberBase = 16 | 10 | 8 | 2;

/**
 * sourceText builds on this view, and rplSame compares such texts, so a change here reaches
 * further than the display.
 */
export const defaultView: RplView = { fmt: { mode: "std", n: 0 }, polar: false, angle: "RAD", base: 16 };

type Words = Iterable<string>;

const baseMarks: Readonly<Record<NumberBase, string>> = { 16: "h", 10: "d", 8: "o", 2: "b" };

/**
 * The shared fitting function calls the full format "all" where this code says "std", so the mode
 * is translated on the way in and back again for each part. Without a length the limit is
 * infinite.
 */
function complexText(z: ComplexParts, view: RplView, length = Number.POSITIVE_INFINITY): string {
  const parts = v42Parts(z, view.polar, view.angle);
  const { mode, n } = view.fmt;
  return v42FittingText(
    length,
    { mode: mode === "std" ? "all" : mode, n },
    (part, disp) => formatRplNumber(part, { mode: disp.mode === "all" ? "std" : disp.mode, n: disp.n }),
    (partText) => `(${parts.map(partText).join(view.polar ? ",∠" : ",")})`,
  );
}

function entryText(array: RplArray, place: number, view: RplView): string {
  // Entries lie row by row in one flat array, so the caller passes row * columns + column.
  if (array.t === "m") return formatRplNumber(array.d[place]!, view.fmt);
  return complexText({ re: array.re[place]!, im: array.im[place]! }, view);
}

function* arrayWords(array: RplArray, view: RplView): Words {
  if (array.vec) {
    yield "[";
    for (let place = 0; place < array.c; place++) yield entryText(array, place, view);
    yield "]";
    return;
  }
  // A matrix of two rows gives "[[ 1 2 ] [ 3 4 ]]", and a single row gets both double brackets.
  // With no rows the loop yields nothing, which is why the empty matrix has a word of its own
  // below.
  for (let row = 0; row < array.r; row++) {
    yield row === 0 ? "[[" : "[";
    for (let column = 0; column < array.c; column++) yield entryText(array, row * array.c + column, view);
    yield row === array.r - 1 ? "]]" : "]";
  }
  if (array.r === 0) yield "[[ ]]";
}

function* allWords(objects: readonly RplObject[], view: RplView): Words {
  for (const object of objects) yield* words(object, view);
}

function* structureWords(structure: Structure, view: RplView): Words {
  const all = (objects: readonly RplObject[]) => allWords(objects, view);
  switch (structure.t) {
    case "if":
      yield structure.err ? "IFERR" : "IF";
      yield* all(structure.c);
      yield "THEN";
      yield* all(structure.th);
      // An empty ELSE part is still an array and keeps its word; it is left out when el is
      // undefined.
      if (structure.el) {
        yield "ELSE";
        yield* all(structure.el);
      }
      yield "END";
      return;
    case "case":
      yield "CASE";
      for (const [test, body] of structure.cl) {
        yield* all(test);
        yield "THEN";
        yield* all(body);
        yield "END";
      }
      // The default objects have no word to announce them: they stand between the END of the last
      // branch and the END of the whole.
      yield* all(structure.dflt ?? []);
      yield "END";
      return;
    case "for":
      if (structure.v === undefined) yield "START";
      else {
        yield "FOR";
        yield structure.v;
      }
      yield* all(structure.body);
      yield structure.step ? "STEP" : "NEXT";
      return;
    case "while":
      yield "WHILE";
      yield* all(structure.c);
      yield "REPEAT";
      yield* all(structure.body);
      yield "END";
      return;
    case "do":
      yield "DO";
      yield* all(structure.body);
      yield "UNTIL";
      yield* all(structure.c);
      yield "END";
      return;
    case "loc":
      yield "→";
      yield* structure.names;
      yield* words(structure.body, view);
  }
}

/** The words of an object inside another one. Whoever needs only the first of them stops early. */
function* words(object: RplObject, view: RplView): Words {
  switch (object.t) {
    case "r":
      yield formatRplNumber(object.v, view.fmt);
      return;
    case "c":
      yield complexText(object, view);
      return;
    case "s":
      yield `"${object.s}"`;
      return;
    case "m":
    case "cm":
      yield* arrayWords(object, view);
      return;
    case "l":
      yield "{";
      yield* allWords(object.a, view);
      yield "}";
      return;
    case "p":
      yield "«";
      yield* allWords(object.a, view);
      yield "»";
      return;
    case "n":
      // Inside a program the quotes carry meaning: a bare name is evaluated, a quoted one is
      // pushed.
      yield object.u ? object.s : `'${object.s}'`;
      return;
    case "a":
      yield `'${algebraicText(object.e)}'`;
      return;
    case "b":
      // Capitals are applied to the digits before the mark is added, so 255 in base 16 becomes "#
      // FFh" with a small h.
      yield `# ${object.v.toString(view.base).toUpperCase()}${baseMarks[view.base]}`;
      return;
    case "tag": {
      // The tag is glued to the first word of its object and then emptied, so a tagged list begins
      // ":A:{" and its later words stay plain.
      let before = `:${object.tag}:`;
      for (const word of words(object.o, view)) {
        yield before + word;
        before = "";
      }
      return;
    }
    case "dir":
      yield "DIR";
      // Just the names are written, the last stored first, as in the VAR menu; the values are not
      // visited.
      yield* [...object.v.keys()].reverse();
      yield "END";
      return;
    case "k":
      yield object.s;
      return;
    default:
      yield* structureWords(object, view);
  }
}

function* topWords(object: RplObject, view: RplView): Words {
  // On the stack a name gets its quotes whatever its u flag says.
  if (object.t === "n") yield `'${object.s}'`;
  else if (object.t === "tag") {
    yield `${object.tag}:`;
    // Staying in topWords keeps the outermost form under a tag, so nested tags read "A: B: 5" and
    // not "A: :B:5".
    yield* topWords(object.o, view);
  } else yield* words(object, view);
}

function joined(pieces: Words, length: number): string {
  let text = "";
  for (const piece of pieces) {
    text += text === "" ? piece : ` ${piece}`;
    // The test follows the append, so the text can end beyond the limit: with length 5, { 1 2 3 4
    // } stops at "{ 1 2 3", seven characters. Leaving the loop also ends the generators.
    if (text.length > length) break;
  }
  return text;
}

/**
 * An object as the stack shows it. With a length, a complex number has no more characters, and any other text may end
 * soon after so many.
 */
export function formatRplObject(
  object: RplObject,
  view: RplView = defaultView,
  length = Number.POSITIVE_INFINITY,
): string {
  // The length reaches complexText just for a complex number that is itself the object; one inside
  // a list or under a tag is written in full.
  return object.t === "c" ? complexText(object, view, length) : joined(topWords(object, view), length);
}

/** An object as it stands inside another one. */
export const inlineText = (object: RplObject, view: RplView): string =>
  joined(words(object, view), Number.POSITIVE_INFINITY);

/** The text from which the parser makes the same object again. */
export const sourceText = (object: RplObject, base: NumberBase = 16): string =>
  inlineText(object, { ...defaultView, base });

/** The text of a string, and what the stack shows of anything else. */
export const objectText = (object: RplObject, view: RplView): string =>
  object.t === "s" ? object.s : formatRplObject(object, view);
