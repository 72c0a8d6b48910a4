/** Error correction at level M of versions 1 to 40, as the standard's table gives it. */
// biome-ignore format: ten versions a line
const correctionPerBlock = [
  10, 16, 26, 18, 24, 16, 18, 22, 22, 26,
  30, 22, 22, 24, 24, 28, 28, 26, 26, 26,
  26, 28, 28, 28, 28, 28, 28, 28, 28, 28,
  28, 28, 28, 28, 28, 28, 28, 28, 28, 28,
];
// biome-ignore format: ten versions a line
const blockCounts = [
  1, 1, 1, 2, 2, 4, 4, 4, 5, 5,
  5, 8, 9, 9, 10, 10, 11, 13, 14, 16,
  17, 17, 18, 20, 21, 23, 25, 26, 28, 29,
  31, 33, 35, 37, 38, 40, 43, 45, 47, 49,
];

export const LAST_VERSION = blockCounts.length;

/** How a version's codewords are divided into blocks, each with error correction of its own. */
export interface QrBlocks {
  readonly count: number;
  readonly correction: number;
  /** All codewords, those of the error correction included. */
  readonly codewords: number;
}

export function sizeOfVersion(version: number): number {
  return 4 * version + 17;
}

/** The modules that a version leaves for codewords: all but patterns, format and version information. */
function countDataModules(version: number): number {
  const finders = 3 * 64;
  const formatAndTiming = 31 + 2 * (sizeOfVersion(version) - 16);
  const inLine = alignmentCenters(version).length;
  // All places but the three corners; those on a timing pattern share five modules with it.
  const alignment = inLine === 0 ? 0 : 25 * (inLine * inLine - 3) - 10 * (inLine - 2);
  const versionBlocks = version >= 7 ? 36 : 0;
  return sizeOfVersion(version) ** 2 - finders - formatAndTiming - alignment - versionBlocks;
}

export function blocksOfVersion(version: number): QrBlocks {
  return {
    count: blockCounts[version - 1]!,
    correction: correctionPerBlock[version - 1]!,
    codewords: Math.floor(countDataModules(version) / 8),
  };
}

/** The columns, and rows, in which alignment patterns are centred. */
export function alignmentCenters(version: number): readonly number[] {
  if (version === 1) return [];
  const count = Math.floor(version / 7) + 2;
  const last = sizeOfVersion(version) - 7;
  // The standard's table follows this rule everywhere but in version 32.
  const step = version === 32 ? 26 : 2 * Math.ceil((last - 6) / (2 * (count - 1)));
  return [6, ...Array.from({ length: count - 1 }, (_, place) => last - (count - 2 - place) * step)];
}
