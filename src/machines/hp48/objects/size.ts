import { children, type Expr } from "../../../cas/index.ts";
import { rplRaise } from "./errors.ts";
import type { RplObject } from "./objects.ts";

/** Doubling a list or a text thirty times would otherwise take all memory of the page. */
const MOST_ENTRIES = 1_000_000;
/** Deeper objects could be neither printed nor stored. */
const DEEPEST_OBJECT = 200;
const DEEPEST_EXPRESSION = 400;

interface Extent {
  /** Entries and characters; a part that occurs twice counts twice, as it does when it is printed or stored. */
  readonly size: number;
  readonly depth: number;
}

const single: Extent = { size: 1, depth: 0 };

const measured = new WeakMap<RplObject, Extent>();

function partsOf(object: RplObject): readonly RplObject[] {
  switch (object.t) {
    case "l":
    case "p":
      return object.a;
    case "tag":
      return [object.o];
    case "dir":
      return [...object.v.values()];
    case "if":
      return [...object.c, ...object.th, ...(object.el ?? [])];
    case "case":
      return [...object.cl.flat(2), ...(object.dflt ?? [])];
    case "for":
      return object.body;
    case "while":
    case "do":
      return [...object.c, ...object.body];
    case "loc":
      return [object.body];
    default:
      return [];
  }
}

function extentOf(object: RplObject): Extent {
  switch (object.t) {
    case "s":
      return { size: 1 + object.s.length, depth: 0 };
    case "m":
    case "cm":
      return { size: 1 + object.r * object.c, depth: 0 };
    case "a":
      return { size: object.e.size, depth: 0 };
  }
  const parts = partsOf(object);
  if (parts.length === 0) return single;
  const known = measured.get(object);
  if (known) return known;
  let size = 1;
  let depth = 0;
  for (const part of parts) {
    const inner = extentOf(part);
    size += inner.size;
    depth = Math.max(depth, inner.depth);
  }
  const extent = { size, depth: depth + 1 };
  // A directory changes.
  if (object.t !== "dir") measured.set(object, extent);
  return extent;
}

export function totalSize(objects: Iterable<RplObject>): number {
  let total = 0;
  for (const object of objects) total += extentOf(object).size;
  return total;
}

export function checkCount(count: number): void {
  if (count > MOST_ENTRIES) rplRaise("Insufficient Memory");
}

/** The object, unless it has grown too large to be kept. */
export function checkSize<Checked extends RplObject>(object: Checked): Checked {
  const { size, depth } = extentOf(object);
  checkCount(size - 1);
  return depth > DEEPEST_OBJECT ? rplRaise("Insufficient Memory") : object;
}

const isDeeper = (e: Expr, limit: number): boolean =>
  e.size > limit && (limit === 0 || children(e).some((part) => isDeeper(part, limit - 1)));

export function checkExpression(e: Expr): Expr {
  return isDeeper(e, DEEPEST_EXPRESSION) ? rplRaise("Insufficient Memory") : e;
}
