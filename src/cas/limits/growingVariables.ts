/**
 * The variable that grows, its logarithm, the logarithm of that and so on: each is a variable of its own, because
 * each grows too, but more slowly than every power of the one before. Nobody can type names with "#".
 */
export const GROWING = "far#0";

export function slowerVariable(t: string): string {
  return `far#${Number(t.slice(GROWING.indexOf("#") + 1)) + 1}`;
}

const USED_LEVELS = 5;

/** The values of all these variables when the first one has reached a place. */
export function valuesAt(place: number): Map<string, number> {
  const values = new Map<string, number>();
  let name = GROWING;
  for (let level = 0, t = place; level < USED_LEVELS; level++, t = Math.log(t)) {
    values.set(name, t);
    name = slowerVariable(name);
  }
  return values;
}
