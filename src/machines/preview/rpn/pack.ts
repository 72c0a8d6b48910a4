/*
 * Describes the face of the calculator: four rows of keys with their legends, a one-line screen,
 * and the computer keys that stand for calculator keys. The id that opens a key's entry is what
 * operations.ts and press look up, so renaming one here cuts the key off from its action. Changing
 * a legend doesn't change what the key does.
 */
import { keypad, type PreviewPack } from "../keypad.ts";

/** Above a key stands its f legend, on its face the g legend. */
const rows = keypad([
  [
    ["sqrt", "√x", "fn", "", "x²"],
    ["ex", "eˣ", "fn", "", "LN"],
    ["10x", "10ˣ", "fn", "", "LOG"],
    ["yx", "yˣ", "fn", "", "%"],
    ["inv", "1/x", "fn", "", "Δ%"],
    ["chs", "CHS", "fn", "", "ABS"],
    ["7", "7", "num", "FIX", "DEG"],
    ["8", "8", "num", "SCI", "RAD"],
    ["9", "9", "num", "ENG", "GRD"],
    ["div", "÷", "op"],
  ],
  [
    ["sst", "SST", "fn"],
    ["gto", "GTO", "fn"],
    ["sin", "SIN", "fn", "", "SIN⁻¹"],
    ["cos", "COS", "fn", "", "COS⁻¹"],
    ["tan", "TAN", "fn", "", "TAN⁻¹"],
    ["eex", "EEX", "fn", "", "π"],
    "4",
    "5",
    "6",
    ["mul", "×", "op"],
  ],
  [
    ["rs", "R/S", "fn"],
    ["gsb", "GSB", "fn"],
    ["rdn", "R↓", "fn", "", "R↑"],
    ["swap", "x⇄y", "fn"],
    ["back", "←", "fn", "", "CLx"],
    ["enter", "ENTER", "enter", "RAND", "LSTx"],
    ["1", "1", "num", "→R"],
    ["2", "2", "num", "→P"],
    "3",
    ["sub", "−", "op"],
  ],
  [
    ["on", "ON", "clear"],
    ["f", "f", "shift"],
    ["g", "g", "alpha"],
    ["sto", "STO", "fn"],
    ["rcl", "RCL", "fn"],
    ["0", "0", "num", "x!"],
    ["dot", ".", "num"],
    ["sigma", "Σ+", "fn", "", "Σ−"],
    ["add", "+", "op"],
  ],
]);

/**
 * The column count is also the width that numberText.ts fits numbers into: of 11 cells, 7 remain
 * for a mantissa beside an exponent. The keyboard table must name ids from the rows above.
 */
export const rpnPack: PreviewPack = {
  screen: { kind: "segment", cols: 11, rows: 1 },
  // ENTER reaches down into the last row, which has one key less for it.
  rows: rows.map((row) => row.map((key) => (key.id === "enter" ? { ...key, h: 2 } : key))),
  keyboard: {
    s: "sin",
    c: "cos",
    t: "tan",
    q: "sqrt",
    r: "rdn",
    x: "swap",
    f: "f",
    g: "g",
    e: "eex",
    n: "chs",
    "^": "yx",
    Escape: "back",
  },
};
