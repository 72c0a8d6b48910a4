/*
 * Builds the chapter on text values as one plain object: how to type a string, what the commands
 * of the menu STR do, and how to join strings with other values. The worked examples set a
 * sentence for the reader beside the key script for the same action, and end with the expected
 * display. Most scripts are put together from a string typed first and then the keys that open the
 * menu, so the string must be on the stack before STR is opened.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { menuPages, STR_MENU, workedExample } from "../keys.ts";

const HELLO_STRING = "R 7 @Hello R 7 enter";

export const strings: ManualChapter = {
  id: "strings",
  title: "Strings",
  summary: "Type text, take it apart and join it with numbers.",
  sections: [
    {
      id: "type-strings",
      title: "Type a string",
      blocks: [
        {
          p: "A string is text between double quotes, which {{rshift 7}} types. Press {{alpha}} twice before the letters and once after them; {{spc}} types a blank.",
        },
        workedExample(
          "Good day",
          [['Press " ". Type Good, SPC and day, and press ENTER.', "R 7 @Good spc @day enter"]],
          ['"Good day"'],
        ),
        workedExample(
          "ab_cd",
          [['Press " ". Type ab, _ and cd, then press " " again and ENTER.', "R 7 @ab L spc @cd R 7 enter"]],
          ['"ab_cd"'],
        ),
      ],
    },
    {
      id: "str-menu",
      title: "The menu STR",
      blocks: [
        ...menuPages(STR_MENU, ["{{rshift var}} opens STR. This is page 1.", "STR, page 2."]),
        table(
          ["Command", "What it does"],
          [
            ["→STR", "Makes a string of any value"],
            ["STR→, OBJ→", "Reads the string as if you had typed it"],
            ["SIZE", "Counts the characters"],
            ["SUB", "The part from the place in level 2 (the first is 1) to the place in level 1"],
            ["POS", "The place of level 1 in the string, or 0"],
            ["HEAD, TAIL", "The first character, all the others"],
            ["NUM", "The number of the first character"],
            ["CHR", "The character with the number in level 1"],
            ["REVLIST", "Turns the order round"],
            ["→TAG, DTAG", "Puts a tag before a value, takes it off"],
          ],
        ),
        workedExample(
          "SIZE: the letters of Hello",
          [["Enter the string Hello. In STR, press SIZE.", `${HELLO_STRING} ${STR_MENU} f3`]],
          ["1: 5"],
        ),
        workedExample(
          "SUB: letters 2 to 4",
          [
            [
              "Enter the string Hello, 2 and 4. In STR, press SUB.",
              `${HELLO_STRING} 2 enter 4 ${STR_MENU} f4`,
            ],
          ],
          ['"ell"'],
        ),
        workedExample(
          "POS: the first l",
          [
            [
              "Enter the strings Hello and l. In STR, press POS.",
              `${HELLO_STRING} R 7 @l enter ${STR_MENU} f5`,
            ],
          ],
          ["1: 3"],
        ),
        workedExample(
          "TAIL: all but the first letter",
          [["Enter the string Hello. On page 2 of STR, press TAIL.", `${HELLO_STRING} ${STR_MENU} nxt f1`]],
          ['"ello"'],
        ),
        workedExample(
          "NUM: the number of A",
          [["Enter the string A. On page 2 of STR, press NUM.", `R 7 @A enter ${STR_MENU} nxt f2`]],
          ["1: 65"],
        ),
        workedExample(
          "STR→: work out a text",
          [
            [
              'Press " ", type 2, SPC, 3, SPC and +, and press ENTER. In STR, press STR→.',
              `R 7 2 spc 3 spc add enter ${STR_MENU} f2`,
            ],
          ],
          ["1: 5"],
        ),
      ],
    },
    {
      id: "join-strings",
      title: "Join strings and values",
      blocks: [
        { p: "{{add}} joins two strings. If one of the two is a number, it becomes text." },
        workedExample(
          "Two strings",
          [["Enter the strings sun and day. Press +.", "R 7 @sun enter R 7 @day enter add"]],
          ['"sunday"'],
        ),
        workedExample(
          "A string and a number",
          [
            [
              "Enter the string Room with a blank at its end. Type 12 and press +.",
              "R 7 @Room spc enter 12 add",
            ],
          ],
          ['"Room 12"'],
        ),
        workedExample(
          "A result with its unit",
          [
            [
              "Divide 90 by 2. Enter the string km with a blank before it and press +.",
              "90 enter 2 div R 7 spc @km enter add",
            ],
          ],
          ['"45 km"'],
        ),
      ],
    },
  ],
};
