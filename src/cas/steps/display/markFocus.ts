import type { MathNode } from "../../../base/mathNode.ts";

function sameNode(a: MathNode, b: MathNode): boolean {
  if (typeof a === "string" || typeof b === "string") return a === b;
  if (a.t === "cursor" || b.t === "cursor") return a.t === b.t;
  const [left, right] = [partsOf(a), partsOf(b)];
  return a.t === b.t && left.length === right.length && left.every((part, i) => sameNode(part, right[i]!));
}

function partsOf(node: Exclude<MathNode, string | { t: "cursor" }>): readonly MathNode[] {
  switch (node.t) {
    case "row":
      return node.c;
    case "frac":
      return [node.n, node.d];
    case "sup":
      return [node.b, node.e];
    case "sub":
      return [node.b, node.s];
    case "root":
      return [node.c, node.i];
    default:
      return [node.c];
  }
}

function withParts(node: MathNode, parts: readonly MathNode[]): MathNode {
  if (typeof node === "string") return node;
  const [first, second] = parts as readonly [MathNode, MathNode];
  switch (node.t) {
    case "row":
      return { t: "row", c: parts };
    case "frac":
      return { t: "frac", n: first, d: second };
    case "sup":
      return { t: "sup", b: first, e: second };
    case "sub":
      return { t: "sub", b: first, s: second };
    case "root":
      return { t: "root", c: first, i: second };
    case "sqrt":
    case "abs":
      return { t: node.t, c: first };
    default:
      return node;
  }
}

/** What is read, in reading order, with the names of the two-dimensional forms between. */
function tokensOf(node: MathNode): readonly string[] {
  if (typeof node === "string") return [node];
  if (node.t === "cursor") return [];
  const tokens = partsOf(node).flatMap(tokensOf);
  return node.t === "row" ? tokens : [node.t, ...tokens];
}

interface Place {
  /** Among the tokens. */
  readonly start: number;
  readonly end: number;
  /** The whole display with this place highlighted. */
  readonly marked: MathNode;
}

/** Every place where the target stands, as a node of its own or as items side by side in a longer row. */
function placesOf(node: MathNode, target: MathNode): readonly Place[] {
  if (sameNode(node, target)) return [{ start: 0, end: tokensOf(node).length, marked: { t: "hl", c: node } }];
  if (typeof node === "string" || node.t === "cursor" || node.t === "hl") return [];
  const parts = partsOf(node);
  const offsets = [node.t === "row" ? 0 : 1];
  for (const part of parts) offsets.push(offsets.at(-1)! + tokensOf(part).length);
  const withMark = (from: number, count: number, marked: MathNode): MathNode =>
    withParts(node, [...parts.slice(0, from), marked, ...parts.slice(from + count)]);
  const places = parts.flatMap((part, i) =>
    placesOf(part, target).map(({ start, end, marked }) => ({
      start: offsets[i]! + start,
      end: offsets[i]! + end,
      marked: withMark(i, 1, marked),
    })),
  );
  if (node.t !== "row" || typeof target === "string" || target.t !== "row") return places;
  const run = target.c;
  const starts = parts.flatMap((_, i) =>
    i + run.length <= parts.length && run.every((item, k) => sameNode(item, parts[i + k]!)) ? [i] : [],
  );
  const runs = starts.map((i) => ({
    start: offsets[i]!,
    end: offsets[i + run.length]!,
    marked: withMark(i, run.length, { t: "hl", c: target }),
  }));
  return [...places, ...runs];
}

function sharedStart(a: readonly string[], b: readonly string[]): number {
  const end = a.findIndex((token, i) => token !== b[i]);
  return end < 0 ? a.length : end;
}

/**
 * Highlights the target inside a displayed step, or answers null when it isn't there. Of several places it is the
 * one where the display begins to differ from the line before; else a single token is marked where it stands last,
 * since the result of an operation stands behind its origin, and anything larger where it stands first.
 */
export function markFocus(node: MathNode, target: MathNode, before?: MathNode): MathNode | null {
  const unchanged = before === undefined ? 0 : sharedStart(tokensOf(node), tokensOf(before));
  const places = placesOf(node, target).filter(({ end }) => end > unchanged);
  const changed = before === undefined ? undefined : places.find(({ start }) => start <= unchanged);
  const usual = typeof target === "string" ? places.at(-1) : places[0];
  return (changed ?? usual)?.marked ?? null;
}
