/*
 * Describes one calculator as plain data: its key rows, the computer keys that press them, its
 * prefix keys and its number pad. The key ids in the rows tie all of it together, since the
 * keyboard, prefix and section tables refer to keys by id alone. The soft keys come first because
 * both the rows and the keyboard table use them, and the letter shortcuts are then derived from
 * the finished rows. A keyboard entry that names an id missing from the rows raises no error:
 * `keyboardMap` leaves it out, so a renamed key has to be changed in each table.
 */
import type { KeyDef, ModelPack } from "./pack.ts";

/**
 * The index counts from 0 and the ids from 1, so "A" becomes key `f1` with label `F1`, and "F"
 * becomes `f6`. The label does double duty: the keyboard table below uses it as the name of the
 * computer key, so another label would also move the shortcut. The letters reach that table
 * through `rows`, where "A" gives `alpha+f1` and "a" gives `alpha+lshift+f1`.
 */
const softKeys: readonly KeyDef[] = [..."ABCDEF"].map((alpha, index) => ({
  id: `f${index + 1}`,
  label: `F${index + 1}`,
  alpha,
  style: "menu",
}));

/** A shift legend holds what the left shift and what the right shift selects, two blanks between them. */
const rows: ModelPack["rows"] = [
  softKeys,
  [
    { id: "apps", label: "APPS", shift: "MTH  CPLX", alpha: "G", style: "fn", a11y: "a11y.applicationsMenu" },
    { id: "mode", label: "MODE", shift: "PRG  TEST", alpha: "H", style: "fn", a11y: "a11y.modeMenu" },
    { id: "tool", label: "TOOL", shift: "STACK  LIST", alpha: "I", style: "fn", a11y: "a11y.toolMenu" },
    { id: "var", label: "VAR", shift: "MATRX  STR", alpha: "J", style: "fn", a11y: "a11y.variablesMenu" },
    { id: "sto", label: "STO▶", shift: "RCL  PURGE", alpha: "K", style: "fn", a11y: "a11y.store" },
    { id: "nxt", label: "NXT", shift: "PREV  BASE", alpha: "L", style: "fn", a11y: "a11y.nextMenuPage" },
  ],
  [
    { id: "hist", label: "HIST", shift: "UNDO  LAST", alpha: "M", style: "fn", a11y: "a11y.commandHistory" },
    { id: "eval", label: "EVAL", shift: "→NUM  ∂", alpha: "N", style: "fn", a11y: "a11y.evaluate" },
    { id: "quote", label: "'", shift: "SYMB  ∫", alpha: "O", style: "fn", a11y: "a11y.quote" },
    { id: "sqrt", label: "√x", shift: "x²  ˣ√y", alpha: "P", style: "fn" },
    { id: "left", label: "◀", style: "nav" },
    { id: "up", label: "▲", style: "nav" },
  ],
  [
    { id: "sin", label: "SIN", shift: "ASIN  LOG", alpha: "Q", style: "fn", a11y: "a11y.sine" },
    { id: "cos", label: "COS", shift: "ACOS  10ˣ", alpha: "R", style: "fn", a11y: "a11y.cosine" },
    { id: "tan", label: "TAN", shift: "ATAN  π", alpha: "S", style: "fn", a11y: "a11y.tangent" },
    { id: "pow", label: "yˣ", shift: "eˣ  LN", alpha: "T", style: "fn" },
    { id: "down", label: "▼", style: "nav" },
    { id: "right", label: "▶", style: "nav" },
  ],
  [
    { id: "enter", label: "ENTER", shift: "→  EDIT", style: "enter", w: 2 },
    { id: "chs", label: "+/−", shift: "=  ≠", alpha: "U", style: "fn", a11y: "a11y.chs" },
    { id: "eex", label: "EEX", shift: "#  :", alpha: "V", style: "fn" },
    { id: "del", label: "DEL", shift: "CLEAR", alpha: "W", style: "clear" },
    { id: "back", label: "←", shift: "DEL→", style: "clear" },
  ],
  [
    { id: "alpha", label: "α", style: "alpha", a11y: "a11y.alpha" },
    { id: "7", label: "7", shift: '« »  " "', style: "num" },
    { id: "8", label: "8", shift: "{ }  ( )", style: "num" },
    { id: "9", label: "9", shift: "[ ]  ,", style: "num" },
    { id: "div", label: "÷", shift: "1/x  MOD", alpha: "X", style: "op" },
  ],
  [
    { id: "lshift", label: "◀", style: "shift", a11y: "a11y.leftShift" },
    { id: "4", label: "4", shift: "<  ≤", style: "num" },
    { id: "5", label: "5", shift: ">  ≥", style: "num" },
    { id: "6", label: "6", shift: "==  SAME", style: "num" },
    { id: "mul", label: "×", shift: "ABS  %", alpha: "Y", style: "op" },
  ],
  [
    { id: "rshift", label: "▶", style: "shift", a11y: "a11y.rightShift" },
    { id: "1", label: "1", shift: "R→C  C→R", style: "num" },
    { id: "2", label: "2", shift: "i  e", style: "num" },
    { id: "3", label: "3", shift: "!  ΣLIST", style: "num" },
    { id: "sub", label: "−", shift: "( )  NEG", alpha: "Z", style: "op" },
  ],
  [
    { id: "on", label: "ON", style: "clear", a11y: "a11y.cancel" },
    { id: "0", label: "0", shift: "DEPTH  SWAP", style: "num" },
    { id: "dot", label: ".", shift: ",", style: "num" },
    { id: "spc", label: "SPC", shift: "_", style: "num", a11y: "a11y.space" },
    { id: "add", label: "+", shift: "ADD  ΠLIST", style: "op" },
  ],
];

/** One letter each, also while letters are off: capitals as they stand on the keys, small ones by the left shift. */
const letters = Object.fromEntries(
  rows.flat().flatMap(({ id, alpha }) =>
    alpha
      ? [
          [alpha, `alpha+${id}`],
          [alpha.toLowerCase(), `alpha+lshift+${id}`],
        ]
      : [],
  ),
);

/**
 * Shift chords must agree with the legend halves: 8 carries "{ }  ( )", so `lshift` (part 0)
 * reaches the braces and `rshift` (part 1) the parentheses. Digits and the signs + - * / . have no
 * entry because `keyboardMap` supplies them from its aliases. Several entries exist to replace an
 * alias: without them "," would press `dot`, ":" would press `div`, "=" would press `enter` and
 * Backspace would press `del`. The soft keys and letters are spread last, so they would win over
 * an earlier entry of the same name. In `numpad`, `enter:w2` is the id `enter` with a width of 2.
 */
const pack: ModelPack = {
  model: "hp48",
  family: "hp",
  displayName: "RPN Power 48",
  screen: { kind: "pixel", cols: 33, rows: 8 },
  dpad: { up: "up", down: "down", left: "left", right: "right" },
  rows,
  keyboard: {
    Escape: "on",
    Backspace: "back",
    Delete: "del",
    Enter: "enter",
    " ": "spc",
    "'": "quote",
    '"': "rshift+7",
    "(": "rshift+8",
    // A closing bracket stands there already: its key steps over it.
    ")": "rshift+right",
    "}": "rshift+right",
    "]": "rshift+right",
    "»": "rshift+right",
    "{": "lshift+8",
    "[": "lshift+9",
    "«": "lshift+7",
    "<": "lshift+4",
    ">": "lshift+5",
    "=": "lshift+chs",
    ",": "rshift+9",
    "#": "lshift+eex",
    ":": "rshift+eex",
    "!": "lshift+3",
    "%": "rshift+mul",
    _: "lshift+spc",
    "^": "pow",
    ArrowLeft: "left",
    ArrowRight: "right",
    ArrowUp: "up",
    ArrowDown: "down",
    Home: "lshift+left",
    End: "lshift+right",
    PageDown: "nxt",
    PageUp: "lshift+nxt",
    ...Object.fromEntries(softKeys.map(({ id, label }) => [label, id])),
    ...letters,
  },
  keyInfo: {
    prefixes: {
      lshift: { layer: "shift", part: 0 },
      rshift: { layer: "shift", part: 1 },
      alpha: { layer: "alpha", locks: true },
    },
    names: { shift: "◀ / ▶", alpha: "α" },
    start: ["on"],
  },
  sections: {
    assign: { sci: ["mode"] },
    numpad: ["enter:w2 chs eex", "7 8 9 div", "4 5 6 mul", "1 2 3 sub", "0 dot spc add"],
  },
};

export default pack;
