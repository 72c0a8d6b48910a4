/*
 * Builds the chapter on binary integers: how to type them, what the menu BASE offers, and logic on
 * their bits. Its worked examples open BASE and choose a base before they enter a number, because
 * the chosen base decides how typed digits are read and how the result is shown. They then use the
 * open menu for conversions, or turn to its second page for logic.
 */
import type { ManualChapter } from "../../../records.ts";
import { BASE_MENU, menuPages, workedExample } from "../keys.ts";

/**
 * Digits after # count in the chosen base: 255 typed under HEX is 2·256 + 5·16 + 5 = 597 in base
 * 10, while R→B turns the ordinary number 255 into # FFh. So the step that presses HEX or BIN
 * can't be left out or moved behind the number. The menu stays open after it, which is why f5, f6
 * and "nxt f1" follow without opening BASE again. The logic examples can be checked in base 10: 12
 * AND 10 is 8, or 1000b, and 12 OR 10 is 14, or 1110b.
 */
export const base: ManualChapter = {
  id: "base",
  title: "Binary integers",
  summary: "Whole numbers in base 2, 8, 10 and 16, and logic on their bits.",
  sections: [
    {
      id: "binary-integers",
      title: "Type a binary integer",
      blocks: [
        {
          p: "A binary integer begins with #, which is {{lshift eex}}, and ends with the letter of its base: h is 16, d 10, o 8 and b 2. A new calculator reads and shows base 16, whose digits A to F are {{alpha}} and {{f1}} to {{f6}}.",
        },
        workedExample(
          "The number 255 of base 16",
          [
            ["Open BASE and press HEX.", `${BASE_MENU} f1`],
            ["Press #, type 255 and press ENTER.", "L eex 2 5 5 enter"],
          ],
          ["# 255h"],
        ),
        workedExample(
          "Add 1 to FF",
          [
            ["Open BASE and press HEX.", `${BASE_MENU} f1`],
            ["Press #, type FF and press ENTER. Type 1 and press +.", "L eex @FF enter 1 add"],
          ],
          ["# 100h"],
          { formula: String.raw`255+1=256=1\cdot16^2` },
        ),
        workedExample(
          "1011 + 101 in base 2",
          [
            [
              "Open BASE and press BIN. Enter # 1011 and # 101, and press +.",
              `${BASE_MENU} f4 L eex 1 0 1 1 enter L eex 1 0 1 enter add`,
            ],
          ],
          ["# 10000b"],
        ),
      ],
    },
    {
      id: "base-menu",
      title: "The menu BASE",
      blocks: [
        {
          p: "R→B makes a binary integer of a number, and B→R turns it back. Later pages move bits: SL and SR by one place to the left and right, RL and RR in a circle.",
        },
        ...menuPages(BASE_MENU, [
          "{{rshift nxt}} opens BASE. Page 1: bases and conversions.",
          "BASE, page 2: logic and word size.",
        ]),
        workedExample(
          "255 from base 10 to base 16",
          [["Open BASE and press HEX. Type 255 and press R→B.", `${BASE_MENU} f1 255 f5`]],
          ["# FFh"],
        ),
        workedExample(
          "FF from base 16 to base 10",
          [
            [
              "Open BASE and press HEX. Press #, type FF and press ENTER, then B→R.",
              `${BASE_MENU} f1 L eex @FF enter f6`,
            ],
          ],
          ["1: 255"],
        ),
      ],
    },
    {
      id: "bit-logic",
      title: "Logic on bits",
      blocks: [
        {
          p: "AND, OR, XOR and NOT compare two binary integers bit by bit. AND leaves a 1 where both have one.",
        },
        workedExample(
          "1100 AND 1010",
          [
            [
              "Open BASE and press BIN. Enter # 1100 and # 1010, and press NXT and AND.",
              `${BASE_MENU} f4 L eex 1 1 0 0 enter L eex 1 0 1 0 enter nxt f1`,
            ],
          ],
          ["# 1000b"],
        ),
        workedExample(
          "1100 OR 1010",
          [
            [
              "Open BASE and press BIN. Enter # 1100 and # 1010, and press NXT and OR.",
              `${BASE_MENU} f4 L eex 1 1 0 0 enter L eex 1 0 1 0 enter nxt f2`,
            ],
          ],
          ["# 1110b"],
        ),
      ],
    },
  ],
};
