/**
 * What a computation with more digits learns about its own numbers. Programs catch errors, so nothing is thrown:
 * a doubt is noted, and whoever asked for the computation reads it afterwards.
 */
export interface Doubts {
  /** A part of it exists only in doubles, and has 15 digits for whatever number of them. */
  onlyDoubles: boolean;
  /** A power was so small that it fell off the last digit of every sum. */
  hasVanished: boolean;
}

const noDoubts = (): Doubts => ({ onlyDoubles: false, hasVanished: false });

let noted = noDoubts();

/** Called by everything that turns a computed double into one of the calculators' numbers. */
export function noteDouble(): void {
  noted.onlyDoubles = true;
}

/** Whether the rest of a computation is in vain, since more digits tell nothing more. */
export const hasOnlyDoubles = (): boolean => noted.onlyDoubles;

export function noteVanished(): void {
  noted.hasVanished = true;
}

/** Runs a computation and gives what it noted. A computation around it learns of that as well. */
export function withDoubts<Result>(compute: () => Result): { readonly result: Result } & Doubts {
  const outer = noted;
  noted = noDoubts();
  try {
    return { result: compute(), ...noted };
  } finally {
    outer.onlyDoubles ||= noted.onlyDoubles;
    outer.hasVanished ||= noted.hasVanished;
    noted = outer;
  }
}
