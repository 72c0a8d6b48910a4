import type { SectionId } from "./keypadSections.ts";

export interface SectionOverride {
  readonly assign?: Partial<Readonly<Record<SectionId, readonly string[]>>>;
  /**
   * The number pad's rows: key ids, `_` for a gap. `:w2` and `:h1` give a key another width or height
   * than it has on the device.
   */
  readonly numpad?: readonly string[];
}

const rpnHandheld: SectionOverride = {
  numpad: ["chs 7 8 9 div", "eex 4 5 6 mul", "enter 1 2 3 sub", "0 dot sigma add"],
};

/** Where a model's keys belong elsewhere than their style and place on the device tell. */
export const sectionOverrides: Readonly<Record<string, SectionOverride | undefined>> = {
  ti84: { assign: { numpad: ["comma", "lparen", "rparen"] } },
  ti30: {
    numpad: ["lparen rparen ee div", "7 8 9 mul", "4 5 6 sub", "1 2 3 add", "0 dot neg enter"],
  },
  ba2: {
    assign: { function: ["cpt", "enter", "cf", "npv", "irr"] },
    numpad: ["lp rp yx div", "7 8 9 mul", "4 5 6 sub", "1 2 3 add", "0 dot neg eq:h1"],
  },
  hp15c: rpnHandheld,
  hp12c: rpnHandheld,
  hp42s: {
    numpad: ["enter:w2 chs eex", "7 8 9 div", "4 5 6 mul", "1 2 3 sub", "0 dot rs add"],
  },
  hp48: {
    numpad: ["enter:w2 chs eex", "7 8 9 div", "4 5 6 mul", "1 2 3 sub", "0 dot spc add"],
  },
  nspire: {
    numpad: ["7 8 9 div", "4 5 6 mul", "1 2 3 sub", "0 dot neg add", "enter:w4"],
  },
};
