/*
 * Builds the chapter on the command line, from typing values to correcting them and bringing old
 * lines back. The sections follow a line through its life: it is typed, brackets are completed,
 * the cursor moves in it, ENTER puts its values on the stack, and HIST or ▼ opens a line or a
 * value again. Expected results with several levels list the higher level first, as on the
 * display.
 */
import type { ManualChapter } from "../../../records.ts";
import { VECTOR_123, workedExample } from "../keys.ts";

/**
 * In the history example, the first hist brings back 34 and the second 12; the 5 goes behind it,
 * so ENTER gives 125 in level 1 and moves 34 to level 2. In the vector example, three presses of
 * back take away the closing bracket, the space and the 3, and ENTER accepts the line without its
 * bracket. "R right" is needed in √9 + 1, since without it the + 1 would stay under the root and
 * give √10. The list needs no such step, because nothing follows its bracket.
 */
export const commandLine: ManualChapter = {
  id: "command-line",
  title: "Typing and editing",
  summary: "What happens to a typed line, and how to correct it or use it again.",
  sections: [
    {
      id: "command-line-basics",
      title: "The command line",
      blocks: [
        {
          p: "What you type waits in the command line. {{enter}} reads it from left to right and puts each value on the stack.",
        },
        {
          p: "An operation key enters the line first, so you can leave out the last {{enter}}. Inside « » or { } it is written down instead.",
        },
        workedExample(
          "Two numbers in one line",
          [
            ["Type 3, SPC and 4. They wait in the command line.", "3 spc 4", true],
            ["Press ENTER: each takes a level of its own.", "enter"],
          ],
          ["2: 3", "1: 4"],
        ),
        workedExample(
          "Enter the line with an operation",
          [["Type 3, SPC and 4. Press ×.", "3 spc 4 mul"]],
          ["1: 12"],
        ),
      ],
    },
    {
      id: "automatic-brackets",
      title: "Brackets close themselves",
      blocks: [
        {
          p: "An opening bracket brings its closing one, and the cursor stands between them. {{rshift right}} steps over the closing bracket when something follows it.",
        },
        workedExample(
          "A list without typing its end",
          [["Press { }, type 1, SPC and 2. Press ENTER.", "L 8 1 spc 2 enter"]],
          ["{ 1 2 }"],
        ),
        workedExample(
          "√9 + 1 as a formula",
          [
            [
              "Press ' and √x, and type 9. Leave the bracket with right shift and the right arrow, type + 1 and press ENTER and EVAL.",
              "quote sqrt 9 R right add 1 enter eval",
            ],
          ],
          ["1: 4"],
        ),
      ],
    },
    {
      id: "cursor",
      title: "Move the cursor",
      blocks: [
        {
          p: "{{left}} and {{right}} move the cursor, and what you type goes in there. {{back}} deletes the character before it, {{del}} the one at it.",
        },
        workedExample(
          "A forgotten digit",
          [
            [
              "Type 14 and press the left arrow. Type 2 between the digits and press ENTER.",
              "14 left 2 enter",
            ],
          ],
          ["1: 124"],
        ),
      ],
    },
    {
      id: "history-lines",
      title: "Use an earlier line again",
      blocks: [
        { p: "{{hist}} brings back the last line you entered. Press it again for older ones, up to eight." },
        workedExample(
          "The line before the last",
          [
            [
              "Enter 12, then 34. Press HIST twice for the 12, type 5 behind it and press ENTER.",
              "12 enter 34 enter hist hist 5 enter",
            ],
          ],
          ["2: 34", "1: 125"],
        ),
      ],
    },
    {
      id: "edit-objects",
      title: "Change a value on the stack",
      blocks: [
        {
          p: "{{down}} or {{rshift enter}} opens level 1 in the command line. You can change any kind of value there.",
        },
        workedExample(
          "A new last number in a vector",
          [
            ["Enter the vector [ 1 2 3 ] and press ▼.", `${VECTOR_123} down`, true],
            [
              "Press ← three times, so that only [ 1 2 is left. Type 4 and press ENTER.",
              "back back back 4 enter",
            ],
          ],
          ["[ 1 2 4 ]"],
        ),
      ],
    },
  ],
};
