/*
 * Describes one calculator model as plain data: its screen, its rows of keys, the computer keys
 * that press them and the groups they are laid out in. Key ids tie the parts together: `keyboard`,
 * `keyInfo` and `sections` refer to ids given in `rows`, so renaming a key means changing each of
 * these places. allPacks.ts imports the object and files it under its `model`.
 */
import type { ModelPack } from "./pack.ts";

/**
 * The first two rows have six keys; the third has five, but ENTER is two wide and fills the sixth
 * place. The number pad repeats that width as `enter:w2`, so that its first line takes four places
 * like the lines below it. In `keyboard`, capitals count: l is LN and L is LOG, s swaps and S
 * stores. A value with `shift+` means the second label of a key, so ^ reaches yˣ on `inv`, and p
 * reaches π on `rdn`.
 */
const pack: ModelPack = {
  model: "hp42s",
  family: "hp",
  displayName: "RPN Advanced 42",
  screen: { kind: "pixel", cols: 23, rows: 2 },
  rows: [
    [
      { id: "sigma", label: "Σ+", shift: "Σ−", style: "fn" },
      { id: "inv", label: "1/x", shift: "yˣ", style: "fn" },
      { id: "sqrt", label: "√x", shift: "x²", style: "fn" },
      { id: "log", label: "LOG", shift: "10ˣ", style: "fn", a11y: "a11y.commonLog" },
      { id: "ln", label: "LN", shift: "eˣ", style: "fn", a11y: "a11y.naturalLog" },
      { id: "xeq", label: "XEQ", shift: "GTO", style: "fn", a11y: "a11y.execute" },
    ],
    [
      { id: "sto", label: "STO", shift: "COMPLEX", style: "fn", a11y: "a11y.store" },
      { id: "rcl", label: "RCL", shift: "%", style: "fn", a11y: "a11y.recall" },
      { id: "rdn", label: "R↓", shift: "π", style: "fn" },
      { id: "sin", label: "SIN", shift: "ASIN", style: "fn", a11y: "a11y.sine" },
      { id: "cos", label: "COS", shift: "ACOS", style: "fn", a11y: "a11y.cosine" },
      { id: "tan", label: "TAN", shift: "ATAN", style: "fn", a11y: "a11y.tangent" },
    ],
    [
      { id: "enter", label: "ENTER", shift: "ALPHA", style: "enter", w: 2 },
      { id: "swap", label: "x⇄y", shift: "LASTx", style: "fn" },
      { id: "chs", label: "+/−", shift: "MODES", style: "fn", a11y: "a11y.chs" },
      { id: "eex", label: "E", shift: "DISP", style: "fn", a11y: "a11y.eex" },
      { id: "back", label: "←", shift: "CLEAR", style: "clear" },
    ],
    [
      { id: "up", label: "▲", shift: "BST", style: "nav" },
      { id: "7", label: "7", shift: "SOLVER", style: "num" },
      { id: "8", label: "8", shift: "∫f(x)", style: "num" },
      { id: "9", label: "9", shift: "MATRIX", style: "num" },
      { id: "div", label: "÷", shift: "STAT", style: "op" },
    ],
    [
      { id: "down", label: "▼", shift: "SST", style: "nav" },
      { id: "4", label: "4", shift: "BASE", style: "num" },
      { id: "5", label: "5", shift: "CONVERT", style: "num" },
      { id: "6", label: "6", shift: "FLAGS", style: "num" },
      { id: "mul", label: "×", shift: "PROB", style: "op" },
    ],
    [
      { id: "shift", label: "⇧", style: "shift", a11y: "a11y.shift" },
      { id: "1", label: "1", shift: "ASSIGN", style: "num" },
      { id: "2", label: "2", shift: "CUSTOM", style: "num" },
      { id: "3", label: "3", shift: "PGM.FCN", style: "num" },
      { id: "sub", label: "−", shift: "PRINT", style: "op" },
    ],
    [
      { id: "exit", label: "EXIT", shift: "OFF", style: "clear", a11y: "a11y.exit" },
      { id: "0", label: "0", shift: "TOP.FCN", style: "num" },
      { id: "dot", label: ".", shift: "SHOW", style: "num" },
      { id: "rs", label: "R/S", shift: "PRGM", style: "fn", a11y: "a11y.runStop" },
      { id: "add", label: "+", shift: "CATALOG", style: "op" },
    ],
  ],
  keyboard: {
    Escape: "exit",
    ArrowUp: "up",
    ArrowDown: "down",
    Backspace: "back",
    Delete: "back",
    s: "swap",
    r: "rdn",
    n: "chs",
    e: "eex",
    q: "sqrt",
    i: "inv",
    l: "ln",
    L: "log",
    x: "xeq",
    S: "sto",
    R: "rcl",
    "^": "shift+inv",
    "%": "shift+rcl",
    p: "shift+rdn",
  },
  keyInfo: {
    prefixes: { shift: { layer: "shift" } },
    names: { shift: "⇧" },
    start: ["exit", "exit", "exit", "exit"],
  },
  sections: {
    // Under the display in one row: they choose the items of the menu line.
    assign: { function: ["sigma", "inv", "sqrt", "log", "ln", "xeq"] },
    numpad: ["enter:w2 chs eex", "7 8 9 div", "4 5 6 mul", "1 2 3 sub", "0 dot rs add"],
  },
};

/**
 * The list in allPacks.ts takes this default export. Its `model` has to equal an id in the
 * registry, or `packModelIds` leaves the model out.
 */
export default pack;
