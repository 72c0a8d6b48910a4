import { alignmentCenters, sizeOfVersion } from "./versionTables.ts";

/** Where a mask inverts the module in column x and row y. */
const maskConditions: readonly ((x: number, y: number) => boolean)[] = [
  (x, y) => (x + y) % 2 === 0,
  (_, y) => y % 2 === 0,
  (x) => x % 3 === 0,
  (x, y) => (x + y) % 3 === 0,
  (x, y) => (Math.floor(x / 3) + Math.floor(y / 2)) % 2 === 0,
  (x, y) => ((x * y) % 2) + ((x * y) % 3) === 0,
  (x, y) => (((x * y) % 2) + ((x * y) % 3)) % 2 === 0,
  (x, y) => (((x + y) % 2) + ((x * y) % 3)) % 2 === 0,
];

export const MASK_COUNT = maskConditions.length;

/** The bits of `value`, followed by their remainder: readers recognise them although some are damaged. */
function withCheckBits(value: number, checkBits: number, generator: number): number {
  let remainder = value << checkBits;
  for (let bit = 31 - Math.clz32(remainder); bit >= checkBits; bit = 31 - Math.clz32(remainder))
    remainder ^= generator << (bit - checkBits);
  return (value << checkBits) | remainder;
}

const bitOf = (value: number, bit: number): boolean => ((value >> bit) & 1) === 1;

/** What readers could take for a finder pattern: its proportions with four light modules on one side. */
const finderLookalikes: readonly number[] = [0b10111010000, 0b00001011101];

/** A line of modules rated for what makes it hard to read. */
function linePenalty(line: readonly boolean[]): number {
  let penalty = 0;
  let run = 0;
  let lastBits = 0;
  line.forEach((dark, place) => {
    run = dark === line[place - 1] ? run + 1 : 1;
    if (run === 5) penalty += 3;
    else if (run > 5) penalty += 1;
    lastBits = ((lastBits << 1) | Number(dark)) & 0x7ff;
    if (finderLookalikes.includes(lastBits)) penalty += 40;
  });
  // The quiet zone completes a pattern at the edge; `lastBits` began with it on the other side.
  for (let margin = 0; margin < 4; margin++) {
    lastBits = (lastBits << 1) & 0x7ff;
    if (finderLookalikes.includes(lastBits)) penalty += 40;
  }
  return penalty;
}

/** The modules of one code while it is drawn. */
export class QrGrid {
  readonly ver: number;
  readonly size: number;
  /** Rows of modules, true for a dark one. */
  readonly mod: boolean[][];
  /** True where a pattern or information about the code stands, which data and masks leave alone. */
  readonly fn: boolean[][];

  constructor(version: number) {
    this.ver = version;
    this.size = sizeOfVersion(version);
    const empty = () => Array.from({ length: this.size }, () => new Array<boolean>(this.size).fill(false));
    this.mod = empty();
    this.fn = empty();
  }

  set(x: number, y: number, dark: boolean): void {
    this.mod[y]![x] = dark;
    this.fn[y]![x] = true;
  }

  drawFunctionPatterns(): void {
    for (let place = 0; place < this.size; place++) {
      this.set(6, place, place % 2 === 0);
      this.set(place, 6, place % 2 === 0);
    }
    const far = this.size - 4;
    this.finder(3, 3);
    this.finder(far, 3);
    this.finder(3, far);
    const centers = alignmentCenters(this.ver);
    const last = centers.at(-1);
    for (const x of centers)
      for (const y of centers) {
        const isInCorner = (x === 6 && y === 6) || (x === 6 && y === last) || (x === last && y === 6);
        if (!isInCorner) this.alignment(x, y);
      }
    // Takes the place of the information, which follows with the mask.
    this.drawFormat(0);
    this.drawVersion();
  }

  /** With its light border, as far as that lies inside. */
  finder(centerX: number, centerY: number): void {
    this.#squares(centerX, centerY, 4, (ring) => ring !== 2 && ring !== 4);
  }

  alignment(centerX: number, centerY: number): void {
    this.#squares(centerX, centerY, 2, (ring) => ring !== 1);
  }

  #squares(centerX: number, centerY: number, radius: number, isDark: (ring: number) => boolean): void {
    for (let y = centerY - radius; y <= centerY + radius; y++)
      for (let x = centerX - radius; x <= centerX + radius; x++) {
        const isInside = x >= 0 && y >= 0 && x < this.size && y < this.size;
        if (isInside) this.set(x, y, isDark(Math.max(Math.abs(x - centerX), Math.abs(y - centerY))));
      }
  }

  /** Level M and the mask, once around the first finder pattern and once divided between the two others. */
  drawFormat(mask: number): void {
    const levelM = 0b00;
    const bits = withCheckBits((levelM << 3) | mask, 10, 0x537) ^ 0x5412;
    const aroundFirst = [0, 1, 2, 3, 4, 5, 7, 8];
    for (let bit = 0; bit < 15; bit++) {
      const dark = bitOf(bits, bit);
      if (bit < 8) {
        this.set(8, aroundFirst[bit]!, dark);
        this.set(this.size - 1 - bit, 8, dark);
      } else {
        this.set(aroundFirst[14 - bit]!, 8, dark);
        this.set(8, this.size - 15 + bit, dark);
      }
    }
    this.set(8, this.size - 8, true);
  }

  drawVersion(): void {
    if (this.ver < 7) return;
    const bits = withCheckBits(this.ver, 12, 0x1f25);
    for (let bit = 0; bit < 18; bit++) {
      const [near, far] = [Math.floor(bit / 3), this.size - 11 + (bit % 3)];
      this.set(near, far, bitOf(bits, bit));
      this.set(far, near, bitOf(bits, bit));
    }
  }

  /** Up and down in pairs of columns, from the right edge to the left. */
  drawCodewords(codewords: readonly number[]): void {
    let bit = 0;
    let isUpward = true;
    for (let right = this.size - 1; right > 0; right -= 2) {
      // The timing pattern takes a whole column.
      if (right === 6) right = 5;
      for (let step = 0; step < this.size; step++) {
        const y = isUpward ? this.size - 1 - step : step;
        for (const x of [right, right - 1]) {
          if (this.fn[y]![x]) continue;
          this.mod[y]![x] = bitOf(codewords[bit >> 3] ?? 0, 7 - (bit & 7));
          bit++;
        }
      }
      isUpward = !isUpward;
    }
  }

  applyMask(mask: number): void {
    const inverts = maskConditions[mask]!;
    this.mod.forEach((row, y) => {
      row.forEach((dark, x) => {
        if (!this.fn[y]![x] && inverts(x, y)) row[x] = !dark;
      });
    });
  }

  /** The standard's measure of how hard the code is to read. */
  penalty(): number {
    const { mod, size } = this;
    let penalty = 0;
    let darkCount = 0;
    mod.forEach((row, y) => {
      penalty += linePenalty(row) + linePenalty(mod.map((other) => other[y]!));
      row.forEach((dark, x) => {
        if (dark) darkCount++;
        const [right, below, across] = [row[x + 1], mod[y + 1]?.[x], mod[y + 1]?.[x + 1]];
        if (dark === right && dark === below && dark === across) penalty += 3;
      });
    });
    const total = size * size;
    return penalty + (Math.ceil(Math.abs(20 * darkCount - 10 * total) / total) - 1) * 10;
  }
}
