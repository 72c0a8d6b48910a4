/*
 * Holds the chapter on typing, keeping and using texts as one data object, built when the module
 * loads. Sections carry blocks, and a block is either a literal such as a paragraph or a note, or
 * what a builder returns. A step of a worked example pairs a sentence for the reader with a script
 * of key names for the same presses, so the two must change together. Scripts press the top row by
 * place: sigma, inv, sqrt, log, ln and xeq are one to six, and the same keys pick first a letter
 * group and then a letter.
 */
import type { ManualChapter } from "../../../records.ts";
import { flowDiagram, table } from "../../../writing/builders.ts";
import { PGMFCN_MENU, screenBlock, workedExample } from "../keys.ts";

/** AVIEW, the fifth item of PGM.FCN. */
const SHOW_TEXT = `${PGMFCN_MENU} ln`;

export const alpha: ManualChapter = {
  id: "alpha",
  title: "ALPHA mode and names",
  summary: "Type letters with the top row, keep a text, show it and give names to things.",
  sections: [
    {
      id: "alpha-on",
      title: "Type letters",
      blocks: [
        {
          p: "{{shift enter}} switches ALPHA mode on. A letter takes two keys of the top row: first its group, then the letter.",
        },
        flowDiagram("Type the letter S.", [
          "{{shift enter}} switches ALPHA mode on",
          "{{ln}} chooses the group R to V",
          "{{inv}} is its second letter, S",
        ]),
        screenBlock("S enter", "The six groups."),
        screenBlock("S enter sigma", "The letters of the first group."),
        workedExample(
          "The letters BS",
          [
            [
              "Press ⇧ ALPHA. For B choose A-E, then B; for S choose R-V, then S.",
              "S enter sigma inv ln inv",
            ],
          ],
          ["BS_"],
        ),
        {
          p: "For a small letter press {{shift}} before the second key. Digits and signs need only one key.",
        },
        workedExample(
          "A small letter",
          [["Press ⇧ ALPHA and choose A-E. Press ⇧, then choose A.", "S enter sigma S sigma"]],
          ["a_"],
        ),
        workedExample(
          "Letters, digits and signs",
          [["Press ⇧ ALPHA and type A. Press 4, 2 and +.", "S enter sigma sigma 4 2 add"]],
          ["A42+"],
        ),
      ],
    },
    {
      id: "alpha-editing",
      title: "Correct a text",
      blocks: [
        { p: "{{back}} deletes the last character. {{swap}} types a space." },
        workedExample(
          "AB corrected to AC",
          [
            ["Press ⇧ ALPHA and type AB.", "S enter sigma sigma sigma inv"],
            ["Delete the B with ← and type C.", "back sigma sqrt"],
          ],
          ["AC_"],
        ),
        workedExample(
          "A space between two letters",
          [["Press ⇧ ALPHA, type A, press x⇄y and type B.", "S enter sigma sigma swap sigma inv"]],
          ["A B_"],
        ),
        {
          note: "{{exit}} leaves a letter group first, and then ALPHA mode. {{enter}} leaves ALPHA mode too.",
        },
      ],
    },
    {
      id: "alpha-register",
      title: "Keep and show a text",
      blocks: [
        {
          p: "What you type stays in the ALPHA register, up to 44 characters. The next text that you type takes its place.",
        },
        workedExample(
          "Show the text HI",
          [
            ["Press ⇧ ALPHA, type HI and press ENTER.", "@HI"],
            ["Press ⇧ PGM.FCN and choose AVW.", SHOW_TEXT],
          ],
          ["HI"],
        ),
        workedExample(
          "Store a text in register 05",
          [
            ["Press ⇧ ALPHA and type HELLO.", "S enter inv sqrt sigma ln sqrt sqrt sqrt sqrt log inv", true],
            ["Press ⇧ STO 05: this stores the first six characters. Press RCL 05.", "S sto 0 5 rcl 0 5"],
          ],
          ['x: "HELLO"'],
        ),
        workedExample(
          "A text with a number in it",
          [
            ["Type 144 and press STO 01.", "144 sto 0 1"],
            [
              "Press ⇧ ALPHA and type R. Press ⇧ RCL 01 to add the number, then EXIT.",
              "S enter ln sigma S rcl 0 1 exit",
            ],
            ["Press ⇧ PGM.FCN and choose AVW.", SHOW_TEXT],
          ],
          ["R144.0000"],
        ),
      ],
    },
    {
      id: "alpha-functions",
      title: "Functions for texts",
      blocks: [
        { p: "Run these functions by name with {{xeq}}. They work with the text in the ALPHA register." },
        table(
          ["Name", "What it does"],
          [
            ["ALENG", "Counts the characters"],
            ["AROT", "Moves as many characters as X says from the front to the end"],
            ["ASHF", "Deletes the first six characters"],
            ["POSA", "Says where the text or the character in X begins; the first place is 0"],
            ["ATOX", "Takes the first character away and gives its code"],
            ["XTOA", "Adds the character with the code in X, or the text in X"],
            ["ASTO, ARCL", "Store the text, and add a stored value to it"],
            ["AVIEW", "Shows the text"],
            ["CLA", "Deletes the text"],
          ],
        ),
        workedExample(
          "How long is HELLO?",
          [
            ["Press ⇧ ALPHA, type HELLO and press ENTER.", "@HELLO"],
            ["Press XEQ and ⇧ ALPHA, type ALENG and press ENTER.", "xeq @ALENG"],
          ],
          ["x: 5.0000"],
        ),
        workedExample(
          "Turn ABCDE round by two places",
          [
            ["Press ⇧ ALPHA, type ABCDE and press ENTER.", "@ABCDE"],
            ["Type 2 and press XEQ. Press ⇧ ALPHA, type AROT and press ENTER.", "2 xeq @AROT"],
            ["Press ⇧ PGM.FCN and choose AVW.", SHOW_TEXT],
          ],
          ["CDEAB"],
        ),
      ],
    },
    {
      id: "alpha-names",
      title: "Names for programs and variables",
      blocks: [
        {
          p: "After {{sto}}, {{rcl}}, {{xeq}} and similar keys, {{shift enter}} lets you type a name. {{enter}} ends the name and does the work.",
        },
        workedExample(
          "A name with a digit",
          [
            ["Type 8 and press STO. Press ⇧ ALPHA, type R2 and press ENTER.", "8 sto @R2", true],
            ["Clear X with ← and press RCL. Press ⇧ ALPHA, type R2 and press ENTER.", "back rcl @R2"],
          ],
          ["x: 8.0000"],
        ),
        { note: "Capital and small letters make different names: TOTAL isn't Total." },
      ],
    },
  ],
};
