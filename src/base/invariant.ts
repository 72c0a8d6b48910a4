/** For states that cannot happen. A person's mistake is an error value or a CalcError, never this. */
export function invariant(condition: unknown, message: string): asserts condition {
  if (!condition) throw new Error(`Broken invariant: ${message}`);
}
