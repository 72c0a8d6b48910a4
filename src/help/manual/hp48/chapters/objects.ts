/*
 * Introduces the kinds of values, first in a table of how to type them and then through key
 * strings for exponents, TYPE and tags. Two notations stand side by side: prose names keys in
 * double braces, as in {{rshift 7}}, while key strings write the same press as R 7, with @ in
 * front of typed text. If a key changes, both notations have to follow.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { STR_MENU, screenBlock, TEST_MENU, workedExample } from "../keys.ts";

/**
 * Tags the value that is already in level 1 with the word Cost, so a value has to be entered
 * first; both uses begin with 5 enter. The string then takes level 1 and pushes the 5 to level 2,
 * and →TAG, f6 on page 2 of STR, joins the two into Cost: 5. Page 2 is still open at the end, and
 * the DTAG example relies on that: it adds just nxt f1 to reach page 3.
 */
const COST_TAG = `R 7 @Cost R 7 enter ${STR_MENU} nxt f6`;

/**
 * TYPE gives a kind, not a size: "Hello" has five letters and answers 2, while { 1 2 } has two
 * items and answers 5. Written out, 4.2E15 would need 16 digits, more than the 12 that can be
 * shown, so it stays in exponent form; 1e-3 fits and shows as .001. The TYPE examples type no
 * closing quote or brace, because enter adds it.
 */
export const objects: ManualChapter = {
  id: "objects",
  title: "Objects and how to type them",
  summary: "The kinds of values, from numbers to programs, and the keys that begin each.",
  sections: [
    {
      id: "object-types",
      title: "Kinds of objects",
      blocks: [
        {
          p: "Everything on the stack is an object. Most kinds have brackets or marks that tell the calculator what you mean. You don't have to type the last closing bracket: {{enter}} does it.",
        },
        table(
          ["Kind", "Example", "How to type it"],
          [
            ["Real number", "3.5", "{{3}} {{dot}} {{5}}"],
            ["Complex number", "(3,4)", "{{rshift 8}} 3 {{rshift 9}} 4"],
            ["Binary integer", "# FFh", "{{lshift eex}} and the letters FF"],
            ["String", '"Hello"', "{{rshift 7}} and the text"],
            ["List", "{ 1 2 3 }", "{{lshift 8}} and the items, with {{spc}} between them"],
            ["Vector", "[ 1 2 3 ]", "{{lshift 9}} and the numbers, with {{spc}} between them"],
            [
              "Matrix",
              "[[ 1 2 ] [ 3 4 ]]",
              "{{lshift 9}} twice, then the first row; {{rshift right}} {{lshift 9}} before each further row",
            ],
            ["Name", "'x'", "{{quote}} and the name"],
            ["Algebraic expression", "'2*x+1'", "{{quote}} and the formula"],
            ["Program", "« 2 * »", "{{lshift 7}} and its steps"],
            ["Tagged value", "Cost: 5", "{{rshift eex}} Cost {{rshift eex}} 5"],
          ],
        ),
      ],
    },
    {
      id: "real-numbers",
      title: "Very large and very small numbers",
      blocks: [
        { p: "{{eex}} means “times ten to the power”. {{chs}} after it makes the power negative." },
        workedExample(
          "One thousandth",
          [["Type 1, EEX, 3 and +/−. Press ENTER.", "1e-3 enter"]],
          ["1: .001"],
          { formula: String.raw`1\times10^{-3}=0.001` },
        ),
        workedExample(
          "A number with 16 digits",
          [["Type 4.2, EEX and 15. Press ENTER: E15 stands for ten to the power 15.", "4.2e15 enter"]],
          ["1: 4.2E15"],
        ),
      ],
    },
    {
      id: "type-command",
      title: "Ask for the kind",
      blocks: [
        {
          p: "TYPE answers with a number for the kind of level 1. It is 0 for a real number, 2 for a string and 5 for a list.",
        },
        workedExample(
          "The type of a string",
          [
            [
              'Press " ", type Hello and press ENTER. Open TEST, press NXT and TYPE.',
              `R 7 @Hello enter ${TEST_MENU} nxt f6`,
            ],
          ],
          ["1: 2"],
        ),
        workedExample(
          "The type of a list",
          [
            [
              "Enter the list { 1 2 }. On page 2 of TEST, press TYPE.",
              `L 8 1 spc 2 enter ${TEST_MENU} nxt f6`,
            ],
          ],
          ["1: 5"],
        ),
        {
          note: "There are no objects for units and graphics. A directory, which holds variables, is an object of type 15.",
        },
      ],
    },
    {
      id: "tags",
      title: "Values with a tag",
      blocks: [
        {
          p: "A tag is a word in front of a value that tells what it is. You calculate with the value as usual, and the result has no tag.",
        },
        screenBlock(`${STR_MENU} nxt`, "→TAG is on page 2 of the menu STR."),
        workedExample(
          "Tag 5 with the word Cost",
          [["Enter 5 and the string Cost. Open STR, press NXT and →TAG.", `5 enter ${COST_TAG}`]],
          ["1: Cost: 5"],
        ),
        workedExample(
          "Take the tag off",
          [
            [
              "Tag 5 with the word Cost as before. Press NXT for page 3 of STR and choose DTAG.",
              `5 enter ${COST_TAG} nxt f1`,
            ],
          ],
          ["1: 5"],
        ),
      ],
    },
  ],
};
