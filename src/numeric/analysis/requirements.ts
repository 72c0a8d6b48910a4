/** The library reports every failure as a RangeError whose message is its code. */
export function requireDomain(condition: boolean): void {
  if (!condition) throw new RangeError("DOMAIN");
}

export function requireInteger(x: number, lowest: number): void {
  requireDomain(Number.isInteger(x) && x >= lowest);
}
