import type { Token } from "./tokens.ts";

/** Where parts of a typed line begin in it, so that an error inside an argument is found again in the line. */
const places = new WeakMap<readonly Token[], number>();

export const placeOf = (tokens: readonly Token[]): number => places.get(tokens) ?? 0;

/** A part of a line that remembers its place. */
export function partOf(tokens: readonly Token[], from: number, to?: number): Token[] {
  const part = tokens.slice(from, to);
  places.set(part, placeOf(tokens) + from);
  return part;
}

/** Other tokens in the place of a part, one for one. */
export function inPlaceOf(part: readonly Token[], tokens: Token[]): Token[] {
  places.set(tokens, placeOf(part));
  return tokens;
}
