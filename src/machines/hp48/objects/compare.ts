/*
 * Compares two objects by kind and content, going down into lists, programs and tags. Algebraics
 * and structures have no case of their own and are compared by their source text.
 */
import type { DecNum } from "../../../numeric/index.ts";
import type { RplObject } from "./objects.ts";
import { sourceText } from "./text.ts";

const allEqual = (a: readonly DecNum[], b: readonly DecNum[]): boolean =>
  a.length === b.length && a.every((entry, place) => entry.eq(b[place]!));

/** Whether two objects are of the same kind and hold the same. */
export function rplSame(a: RplObject, b: RplObject): boolean {
  switch (a.t) {
    case "r":
      return b.t === "r" && a.v.eq(b.v);
    case "c":
      return b.t === "c" && a.re.eq(b.re) && a.im.eq(b.im);
    case "m":
      // A missing vec counts like a false one, but the vector [ 1 2 ] differs from the matrix [[ 1
      // 2 ]].
      return b.t === "m" && a.r === b.r && a.c === b.c && !a.vec === !b.vec && allEqual(a.d, b.d);
    case "cm": {
      if (b.t !== "cm" || a.r !== b.r || a.c !== b.c || !a.vec !== !b.vec) return false;
      return allEqual(a.re, b.re) && allEqual(a.im, b.im);
    }
    case "s":
    case "n":
    case "k":
      // The u flag of a name is ignored.
      return b.t === a.t && a.s === b.s;
    case "b":
      return b.t === "b" && a.v === b.v;
    case "dir":
      // Directories are the same when they share one map; equal contents are not enough.
      return b.t === "dir" && a.v === b.v;
    case "l":
    case "p": {
      if (b.t !== a.t || a.a.length !== b.a.length) return false;
      return a.a.every((item, place) => rplSame(item, b.a[place]!));
    }
    case "tag":
      return b.t === "tag" && a.tag === b.tag && rplSame(a.o, b.o);
    default:
      return a.t === b.t && sourceText(a) === sourceText(b);
  }
}
