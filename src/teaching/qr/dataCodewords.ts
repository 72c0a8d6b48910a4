/*
 * Packs a text into the data codewords of one QR version: mode, character count, payload,
 * terminator and padding, in that order. The mode decides both how characters are packed and, with
 * the version, how wide the count is. Size is checked before any bit is written, and null tells
 * the caller to try a larger version.
 */
import { blocksOfVersion } from "./versionTables.ts";

export type QrMode = "alnum" | "byte";

/**
 * A character's place is its value in the code (A is 10, the space 36), so the order must not
 * change.
 */
const alphanumeric = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ $%*+-./:";

interface ModeRules {
  readonly indicator: number;
  /** Bits of the character count in versions 1 to 9, 10 to 26 and 27 to 40. */
  readonly countBits: readonly [number, number, number];
}

const modeRules: Readonly<Record<QrMode, ModeRules>> = {
  alnum: { indicator: 0b0010, countBits: [9, 11, 13] },
  byte: { indicator: 0b0100, countBits: [8, 16, 16] },
};

const paddingBytes = [0xec, 0x11] as const;

export function modeOfText(text: string): QrMode {
  // An empty text counts as "alnum"; a single lowercase letter makes the whole text "byte".
  return [...text].every((character) => alphanumeric.includes(character)) ? "alnum" : "byte";
}

class BitList {
  readonly bits: number[] = [];

  append(value: number, length: number): void {
    for (let bit = length - 1; bit >= 0; bit--) this.bits.push((value >> bit) & 1);
  }

  toBytes(): number[] {
    // The number of bits must be a multiple of 8, as a fractional array length throws.
    const bytes: number[] = new Array(this.bits.length / 8).fill(0);
    this.bits.forEach((bit, place) => {
      bytes[place >> 3]! |= bit << (7 - (place & 7));
    });
    return bytes;
  }
}

/** Characters in pairs of 11 bits, a last one alone in 6. */
function appendAlphanumeric(text: string, list: BitList): void {
  for (let at = 0; at < text.length; at += 2) {
    const [first, second] = [alphanumeric.indexOf(text[at]!), alphanumeric.indexOf(text[at + 1] ?? "")];
    // "HE" becomes 45 * 17 + 14 = 779.
    if (at + 1 < text.length) list.append(45 * first + second, 11);
    else list.append(first, 6);
  }
}

/** The text as the version's data codewords; null when it doesn't fit. */
export function qrDataCodewords(text: string, version: number, mode: QrMode): number[] | null {
  const { indicator, countBits } = modeRules[mode];
  const bytes = mode === "byte" ? new TextEncoder().encode(text) : null;
  // Byte mode counts UTF-8 bytes, not characters: "é" counts as 2.
  const count = bytes?.length ?? text.length;
  const countLength = countBits[version < 10 ? 0 : version < 27 ? 1 : 2];
  if (count >= 2 ** countLength) return null;

  const { codewords, correction, count: blocks } = blocksOfVersion(version);
  const capacity = codewords - correction * blocks;
  // Before the bits are made: every version up to the fitting one is tried.
  const payload = bytes ? 8 * count : 11 * (count >> 1) + 6 * (count & 1);
  // "HELLO WORLD" in version 1 needs 4 + 9 + 61 = 74 bits.
  if (4 + countLength + payload > 8 * capacity) return null;

  const list = new BitList();
  list.append(indicator, 4);
  list.append(count, countLength);
  if (bytes) for (const byte of bytes) list.append(byte, 8);
  else appendAlphanumeric(text, list);
  // The terminator is cut short when fewer than four bits are left.
  list.append(0, Math.min(4, 8 * capacity - list.bits.length));
  // Fills up the last byte: 78 bits get 2 more.
  list.append(0, -list.bits.length & 7);
  const data = list.toBytes();
  for (let place = 0; data.length < capacity; place++) data.push(paddingBytes[place % 2]!);
  return data;
}
