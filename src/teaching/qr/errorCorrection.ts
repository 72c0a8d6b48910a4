/*
 * Adds Reed–Solomon error correction to the data codewords and puts them in the order in which
 * they are drawn. The data is cut into blocks, each block is divided by one shared generator
 * polynomial, and the remainder is its check. Blocks are then read across, so that damage in one
 * spot is spread over several of them.
 */
import { blocksOfVersion } from "./versionTables.ts";

/** The product in the field of 256 elements that the standard computes in. */
function multiply(a: number, b: number): number {
  let product = 0;
  for (let bit = 7; bit >= 0; bit--) {
    // Doubles the product; when the top bit is shifted out, the XOR brings it back to 8 bits, so
    // 0x80 becomes 0x1d.
    product = (product << 1) ^ (product & 0x80 ? 0x11d : 0);
    if ((b >> bit) & 1) product ^= a;
  }
  return product;
}

/** The coefficients of (x − 1)(x − 2)(x − 4)…, without the leading 1. */
function generatorOf(degree: number): number[] {
  let generator = [1];
  let root = 1;
  for (let factor = 0; factor < degree; factor++) {
    const scaled = [0, ...generator.map((coefficient) => multiply(coefficient, root))];
    // Multiplies by (x − root), where minus is XOR: degree 2 goes from [1] to [1, 1] to [1, 3, 2].
    generator = [...generator, 0].map((coefficient, place) => coefficient ^ scaled[place]!);
    root = multiply(root, 2);
  }
  return generator.slice(1);
}

function remainderOf(data: readonly number[], generator: readonly number[]): number[] {
  let remainder: number[] = generator.map(() => 0);
  for (const codeword of data) {
    // One step of long division; the leading term cancels, so only the shifted rest is kept.
    const factor = codeword ^ remainder[0]!;
    remainder = generator.map(
      (coefficient, place) => (remainder[place + 1] ?? 0) ^ multiply(coefficient, factor),
    );
  }
  return remainder;
}

/** The codewords in the order of the symbol: those of all blocks in turn, then their error correction. */
export function qrInterleave(data: readonly number[], version: number): number[] {
  const { count, correction, codewords } = blocksOfVersion(version);
  const shortLength = Math.floor(codewords / count) - correction;
  // Blocks from this one on hold one data codeword more: 70 codewords in 4 blocks would make
  // blocks 2 and 3 the long ones.
  const longFrom = count - (codewords % count);
  const generator = generatorOf(correction);
  let start = 0;
  const blocks = Array.from({ length: count }, (_, block) => {
    const end = start + shortLength + (block < longFrom ? 0 : 1);
    const part = data.slice(start, end);
    start = end;
    return { part, check: remainderOf(part, generator) };
  });
  const inTurn = (
    length: number,
    at: (block: (typeof blocks)[number], place: number) => number | undefined,
  ) => Array.from({ length }, (_, place) => blocks.flatMap((block) => at(block, place) ?? [])).flat();
  // The extra round serves the long blocks; short ones yield undefined there and are skipped,
  // while a codeword of 0 stays.
  return [
    ...inTurn(shortLength + 1, ({ part }, place) => part[place]),
    ...inTurn(correction, ({ check }, place) => check[place]),
  ];
}
