import {
  type ModPoly,
  modPolyDivMod,
  modPolyGcd,
  modPolyPowMod,
  modPolyRem,
  modPolySub,
  modPolyTrim,
} from "../polynomials/modularPoly.ts";

const SPLIT_ATTEMPTS = 200;

/** The same draws at every call, so that factors always come out in the same order. */
function drawsFrom(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state * 1103515245 + 12345) % 2147483648;
    return state;
  };
}

/** Splits a product of irreducible factors that all have the given degree. */
function splitEqualDegree(h: ModPoly, degree: number, p: number, draw: () => number): ModPoly[] {
  const size = h.length - 1;
  if (size === degree) return [h];
  const exponent = (BigInt(p) ** BigInt(degree) - 1n) / 2n;
  for (let attempt = 0; attempt < SPLIT_ATTEMPTS; attempt++) {
    const a = modPolyTrim(Array.from({ length: size }, () => draw() % p));
    if (a.length < 2) continue;
    const part = modPolyGcd(h, modPolySub(modPolyPowMod(a, exponent, h, p), [1], p), p);
    if (part.length < 2 || part.length === h.length) continue;
    const rest = modPolyDivMod(h, part, p)[0];
    return [...splitEqualDegree(part, degree, p, draw), ...splitEqualDegree(rest, degree, p, draw)];
  }
  return [h];
}

/** The monic irreducible factors of a monic square-free polynomial modulo p. */
export function modFactor(f: ModPoly, p: number): ModPoly[] {
  const draw = drawsFrom(12345);
  const groups: [group: ModPoly, degree: number][] = [];
  let rest = f;
  let power: ModPoly = [0, 1];
  for (let degree = 1; 2 * degree <= rest.length - 1; degree++) {
    power = modPolyPowMod(power, BigInt(p), rest, p);
    const group = modPolyGcd(rest, modPolySub(power, [0, 1], p), p);
    if (group.length < 2) continue;
    groups.push([group, degree]);
    rest = modPolyDivMod(rest, group, p)[0];
    power = modPolyRem(power, rest, p);
  }
  if (rest.length > 1) groups.push([rest, rest.length - 1]);
  return groups.flatMap(([group, degree]) => splitEqualDegree(group, degree, p, draw));
}
