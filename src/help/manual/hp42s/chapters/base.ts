/*
 * Describes how to show, type and combine whole numbers in the bases 16, 8 and 2, as one data
 * object of sections and blocks. The scripts build on BASE_MENU, which opens the menu; the next
 * key then picks an item by its place in the top row: sigma is A…F, inv HEX, sqrt DEC, log OCT, ln
 * BIN and xeq LGC. What stands before BASE_MENU is typed in base 10, and what follows a choice of
 * base is typed in that base. That order decides what a digit is worth, so it can't be swapped.
 */
import type { ManualChapter } from "../../../records.ts";
import { BASE_MENU, screenBlock, workedExample } from "../keys.ts";

/**
 * The results can be checked by hand: 255 is 15×16+15, so FF; 100 is 64+4×8+4, so 144 in base 8;
 * −1 fills 36 bits, which makes nine digits F. In A…F the top row means the digits A to F, so xeq
 * types F there. The exit after it goes back to BASE; without it, sqrt would type C and not choose
 * DEC. The logic examples choose no base, so their results have decimals: 1100 and 1010 give 1000
 * (8), 1110 (14) and 0110 (6), and NOT 5 is −5−1 = −6.
 */
export const base: ManualChapter = {
  id: "base",
  title: "Number bases and logic",
  summary: "Show, type and calculate whole numbers in the bases 16, 8 and 2, and compare their bits.",
  sections: [
    {
      id: "base-menu",
      title: "The BASE menu",
      blocks: [
        {
          p: "{{shift 4}} opens BASE. Choose HEX, OCT or BIN for the bases 16, 8 and 2, and DEC for 10.",
        },
        screenBlock(BASE_MENU, "The ■ marks the base that holds."),
        {
          note: "The base holds while this menu is open. {{exit}} brings you back to base 10.",
        },
      ],
    },
    {
      id: "convert-base",
      title: "Convert a number",
      blocks: [
        { p: "Type the number in base 10 first, then choose the other base. You see only its whole part." },
        workedExample(
          "255 in base 16",
          [["Type 255, press ⇧ BASE and choose HEX.", `255 ${BASE_MENU} inv`]],
          ["x: FF"],
        ),
        workedExample(
          "100 in base 8",
          [["Type 100, press ⇧ BASE and choose OCT.", `100 ${BASE_MENU} log`]],
          ["x: 144"],
        ),
        workedExample(
          "10 in base 2",
          [["Type 10, press ⇧ BASE and choose BIN.", `10 ${BASE_MENU} ln`]],
          ["x: 1010"],
        ),
        workedExample(
          "−1 in base 16",
          [["Type 1 and +/−. Press ⇧ BASE and choose HEX: all 36 bits are 1.", `-1 ${BASE_MENU} inv`]],
          ["FFFFFFFFF"],
        ),
      ],
    },
    {
      id: "type-in-base",
      title: "Type and calculate in a base",
      blocks: [
        {
          p: "Choose the base, then type its digits. A…F offers the digits A to F in the top row; {{exit}} leaves them.",
        },
        workedExample(
          "Type 2A in base 16",
          [["Press ⇧ BASE and choose HEX. Type 2, choose A…F, then A.", `${BASE_MENU} inv 2 sigma sigma`]],
          ["2A"],
        ),
        workedExample(
          "FF in base 10",
          [
            [
              "Press ⇧ BASE and choose HEX. Choose A…F, then F twice, and press EXIT.",
              `${BASE_MENU} inv sigma xeq xeq exit`,
              true,
            ],
            ["Choose DEC.", "sqrt"],
          ],
          ["255.0000"],
        ),
        workedExample(
          "7 ÷ 2 in base 16",
          [
            [
              "Press ⇧ BASE and choose HEX. Type 7, ENTER, 2 and press ÷: only the whole part stays.",
              `${BASE_MENU} inv 7 enter 2 div`,
            ],
          ],
          ["x: 3"],
        ),
        workedExample(
          "FFFFFFFF + 1 in base 10",
          [
            [
              "Press ⇧ BASE and choose HEX. Choose A…F, then F eight times, and press EXIT.",
              `${BASE_MENU} inv sigma xeq xeq xeq xeq xeq xeq xeq xeq exit`,
            ],
            ["Press ENTER, type 1 and press +. Choose DEC.", "enter 1 add sqrt"],
          ],
          ["4,294,967,296.00"],
          { formula: "2^{32}=4294967296" },
        ),
      ],
    },
    {
      id: "logic-ops",
      title: "Compare bits",
      blocks: [
        {
          p: "LGC in BASE compares two whole numbers bit by bit. NOT turns every bit round, BIT tests one, and ROT moves them.",
        },
        screenBlock(`${BASE_MENU} xeq`, "The LOGIC menu."),
        workedExample(
          "12 AND 10",
          [
            [
              "Type 12, ENTER and 10. Press ⇧ BASE and choose LGC, then AND.",
              `12 enter 10 ${BASE_MENU} xeq sigma`,
            ],
          ],
          ["x: 8.0000"],
          { formula: String.raw`1100_2\wedge1010_2=1000_2` },
        ),
        workedExample(
          "12 OR 10",
          [
            [
              "Type 12, ENTER and 10. Press ⇧ BASE and choose LGC, then OR.",
              `12 enter 10 ${BASE_MENU} xeq inv`,
            ],
          ],
          ["x: 14.0000"],
        ),
        workedExample(
          "12 XOR 10",
          [
            [
              "Type 12, ENTER and 10. Press ⇧ BASE and choose LGC, then XOR.",
              `12 enter 10 ${BASE_MENU} xeq sqrt`,
            ],
          ],
          ["x: 6.0000"],
        ),
        workedExample(
          "NOT 5",
          [["Type 5, press ⇧ BASE and choose LGC, then NOT.", `5 ${BASE_MENU} xeq log`]],
          ["-6.0000"],
        ),
      ],
    },
  ],
};
