import type { Operation } from "./operations.ts";

/** A piece of a line: a number, or an operation with what it works on. */
export interface Term {
  readonly value: number;
  /** How far off the value may be: by rounding, or since an answer was shown with few digits. */
  readonly doubt: number;
  /** A number has its text here. */
  readonly does: Operation | string;
  readonly parts: readonly Term[];
  /** How many pieces it has, since a habit may write its value more than once. */
  readonly size: number;
}

/** What a double loses in one step, with some to spare for functions. */
const lost = 4 * Number.EPSILON;

export const numberTerm = (text: string, value = Number(text), doubt = 0): Term => ({
  value,
  doubt: doubt + Math.abs(value) * lost,
  does: text,
  parts: [],
  size: 1,
});

/** `turn`: the radians in one of the angle unit. */
export function operationTerm(does: Operation, parts: readonly Term[], turn: number): Term {
  const values = parts.map(({ value }) => value);
  // Otherwise 1/ln(0) would be 0, and something to the power of 0 always 1.
  const isKnown = values.every(Number.isFinite);
  let value = isKnown ? does.value(values, turn) : Number.NaN;
  let doubt = Math.abs(value) * lost;
  parts.forEach((part, place) => {
    if (part.doubt === 0) return;
    const changes = [part.doubt, -part.doubt].map((change) => {
      const changed = values.map((known, at) => (at === place ? known + change : known));
      return Math.abs(does.value(changed, turn) - value);
    });
    // Beside the end of a domain only one of them is a number.
    doubt += Math.max(...changes.filter((change) => !Number.isNaN(change)), 0);
  });
  // Beside a pole, as tan 90°, it could be anything.
  if (doubt > Math.max(1, Math.abs(value))) value = Number.NaN;
  return { value, doubt, does, parts, size: parts.reduce((size, part) => size + part.size, 1) };
}
