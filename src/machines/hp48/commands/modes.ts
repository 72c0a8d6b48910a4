/*
 * Commands that replace entries of the modes record, and commands that work on binary integers
 * under the word size kept there. Each mode command goes through one helper that builds a new
 * record, so entries it doesn't name stay as they were. Shifts and rotations read the word size
 * when they run, not when the table is built, and so follow the last STWS.
 */
import { clamp } from "../../../base/clamp.ts";
import { DecNum } from "../../../numeric/index.ts";
import { rplRaise } from "../objects/errors.ts";
import type { RplFormat } from "../objects/numberText.ts";
import { binaryInteger, type RplObject, realArg, rplReal, untag } from "../objects/objects.ts";
import type { RplModes, RplRuntime } from "../runtime/runtime.ts";
import { countArg, intArg } from "./arguments.ts";
import { wordMask } from "./arithmetic.ts";
import { type Command, type CommandFamily, command } from "./command.ts";

/**
 * The merge is shallow: `fmt` is replaced whole, so a caller must give both its mode and its `n`.
 */
function change(rpl: RplRuntime, modes: Partial<RplModes>): void {
  rpl.modes = { ...rpl.modes, ...modes };
}

const setMode = (modes: Partial<RplModes>): Command => command(0, (rpl) => change(rpl, modes));

const MOST_SHOWN_DIGITS = 11;

/**
 * The digit count is the command's one argument, and a larger one is lowered, not refused: 15 FIX
 * gives `n` = 11.
 */
const setFormat = (mode: RplFormat["mode"]): Command =>
  command(1, (rpl, digits) =>
    change(rpl, { fmt: { mode, n: Math.min(countArg(digits), MOST_SHOWN_DIGITS) } }),
  );

function wordArg(object: RplObject): bigint {
  const bare = untag(object);
  return bare.t === "b" ? bare.v : rplRaise("Bad Argument Type");
}

/** Moves the bits of a word by a step; `rest` is the size of the word without it. */
const shift = (bits: number, move: (word: bigint, step: bigint, rest: bigint) => bigint): Command =>
  command(1, (rpl, object) => {
    const size = BigInt(rpl.modes.ws);
    // With a step above the word size `rest` would be negative, and a BigInt shift by a negative
    // count goes the other way. For 4 bits RLB has step 4 and rest 0, which gives the word back.
    const step = BigInt(Math.min(bits, rpl.modes.ws));
    // The mask is needed twice: before the move, so that bits above the word size don't come down
    // in a right shift, and after it, to drop what a left shift pushed out.
    const mask = wordMask(rpl);
    return binaryInteger(move(wordArg(object) & mask, step, size - step) & mask);
  });

const left = (word: bigint, step: bigint): bigint => word << step;
const right = (word: bigint, step: bigint): bigint => word >> step;
/**
 * With 4 bits, 1001 by one step: 10010 from the left shift, 1 from the right shift by 3, together
 * 10011, which the mask in `shift` cuts to 0011.
 */
const rotatedLeft = (word: bigint, step: bigint, rest: bigint): bigint => (word << step) | (word >> rest);
const rotatedRight = (word: bigint, step: bigint, rest: bigint): bigint => (word >> step) | (word << rest);
/** The highest bit, which is the sign, stays. */
const halved = (word: bigint, _: bigint, rest: bigint): bigint => (word >> 1n) | (word & (1n << rest));

export const modeCommands: CommandFamily = {
  STD: setMode({ fmt: { mode: "std", n: 0 } }),
  FIX: setFormat("fix"),
  SCI: setFormat("sci"),
  ENG: setFormat("eng"),
  DEG: setMode({ angle: "DEG" }),
  RAD: setMode({ angle: "RAD" }),
  GRAD: setMode({ angle: "GRAD" }),
  RECT: setMode({ polar: false }),
  POLAR: setMode({ polar: true }),
  HEX: setMode({ base: 16 }),
  DEC: setMode({ base: 10 }),
  OCT: setMode({ base: 8 }),
  BIN: setMode({ base: 2 }),
  STWS: command(1, (rpl, size) => {
    const bare = untag(size);
    // Sizes out of range go to the nearest limit: 0 becomes 1, and 100 becomes 64.
    change(rpl, { ws: clamp(bare.t === "b" ? Number(bare.v) : intArg(bare), 1, 64) });
  }),
  RCWS: command(0, (rpl) => rplReal(rpl.modes.ws)),
  "R→B": command(1, (rpl, object) => {
    const x = realArg(object);
    // `toFixed` writes all digits without an exponent, which `BigInt` couldn't read.
    return binaryInteger(x.isNeg() ? 0n : BigInt(x.trunc().toFixed()) & wordMask(rpl));
  }),
  // By way of its text: a double has fewer digits than a word.
  "B→R": command(1, (_, object) => rplReal(new DecNum(wordArg(object).toString()))),
  SL: shift(1, left),
  SR: shift(1, right),
  RL: shift(1, rotatedLeft),
  RR: shift(1, rotatedRight),
  SLB: shift(8, left),
  SRB: shift(8, right),
  RLB: shift(8, rotatedLeft),
  RRB: shift(8, rotatedRight),
  ASR: shift(1, halved),
};
