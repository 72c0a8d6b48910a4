/** From keys to actions: what a key means depends on the prefix before it and on the application. */

export type Layer = Readonly<Record<string, string>>;

const shiftLayer: Layer = {
  on: "off",
  calc: "solve",
  menu: "setup",
  xinv: "fact",
  logb: "sum",
  frac: "mixed",
  sqrt: "cbrt",
  sq: "cube",
  pow: "xroot",
  log: "tenpow",
  ln: "epow",
  neg: "angle",
  dms: "dmsconv",
  hyp: "abs",
  sin: "asin",
  cos: "acos",
  tan: "atan",
  rcl: "sto",
  eng: "engleft",
  lparen: "percent",
  rparen: "comma",
  int: "deriv",
  sd: "abc",
  mplus: "mminus",
  9: "reset",
  del: "ins",
  ac: "off",
  mul: "npr",
  div: "ncr",
  add: "pol",
  sub: "rec",
  dot: "ran",
  ee: "pi",
  ans: "preans",
  eq: "approx",
};

const alphaLayer: Layer = {
  calc: "equals",
  neg: "var:A",
  dms: "var:B",
  hyp: "var:C",
  sin: "var:D",
  cos: "var:E",
  tan: "var:F",
  rparen: "var:X",
  int: "colon",
  sd: "var:Y",
  mplus: "var:M",
  dot: "ranint",
  ee: "e",
};

/** The letters of the variables, with their keys. */
export const variableKeys: Readonly<Record<string, readonly string[]>> = Object.fromEntries(
  Object.entries(alphaLayer).flatMap(([key, action]) =>
    action.startsWith("var:") ? [[action.slice(4), ["alpha", key]]] : [],
  ),
);

/** Without a prefix, in the application of that name. */
const applicationLayers: Readonly<Record<string, Layer>> = {
  base: {
    sq: "base:DEC",
    pow: "base:HEX",
    log: "base:BIN",
    ln: "base:OCT",
    neg: "hex:A",
    dms: "hex:B",
    hyp: "hex:C",
    sin: "hex:D",
    cos: "hex:E",
    tan: "hex:F",
  },
  cplx: { eng: "i" },
};

/** What a letter typed on the computer means in an application, whatever its shortcut is elsewhere. */
const applicationLetters: Readonly<Record<string, Layer>> = { cplx: { i: "i" } };

/** A menu's tenth to twelfth items, by the keys whose ALPHA legends are A, B and C. */
const menuLetters: Layer = {
  neg: "A",
  "var:A": "A",
  "hex:A": "A",
  dms: "B",
  "var:B": "B",
  "hex:B": "B",
  hyp: "C",
  "var:C": "C",
  "hex:C": "C",
};

const renamed: Layer = { on: "clear", ac: "clear", eq: "enter" };

const pick = (layer: Layer | undefined, key: string): string =>
  layer && Object.hasOwn(layer, key) ? layer[key]! : key;

export interface Prefixes {
  readonly shift: boolean;
  readonly alpha: boolean;
  /** STO was pressed: the next key names the variable. */
  readonly stoPending: boolean;
}

interface KeyPlace {
  readonly app: string;
  /** An open menu has items under the letters A, B and C. */
  readonly picksLetters: boolean;
  /** What was typed on the computer. */
  readonly letter?: string | undefined;
}

interface ReadKey {
  /** Nothing when the key was used up. */
  readonly action?: string;
  readonly prefixes: Prefixes;
}

/** What a key does, and which prefixes then hold. */
export function readKey(
  key: string,
  prefixes: Prefixes,
  { app, picksLetters, letter = "" }: KeyPlace,
): ReadKey {
  const { shift, alpha, stoPending } = prefixes;
  if (key === "shift") return { prefixes: { shift: !shift, alpha: false, stoPending } };
  if (key === "alpha") return { prefixes: { shift: false, alpha: !alpha, stoPending } };
  // MENU works from everywhere, also for example playback on a calculator in use.
  if (stoPending && !shift && key !== "menu") {
    const variable = /^var:(.)$/.exec(pick(alphaLayer, key))?.[1];
    // A typed digit names no variable, and is corrected.
    const none = { shift: false, alpha: false, stoPending: /^(?:[\d.,]|Backspace)$/.test(letter) };
    return variable ? { action: `store:${variable}`, prefixes: none } : { prefixes: none };
  }
  const layer = shift ? shiftLayer : alpha ? alphaLayer : applicationLayers[app];
  const letters = shift || alpha ? undefined : applicationLetters[app];
  const typed = letters?.[letter] ?? pick(layer, key);
  const action = pick(renamed, picksLetters ? pick(menuLetters, typed) : typed);
  return { action, prefixes: { shift: false, alpha: false, stoPending: stoPending && action !== "menu" } };
}
