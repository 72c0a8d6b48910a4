/*
 * Holds the manual's chapter on keeping numbers in registers, named variables and stack levels, as
 * one constant object without logic of its own. Its sections go from plain storing through
 * arithmetic in memory to listing and clearing, and mix paragraphs, screens, a key diagram and
 * worked examples. A worked example pairs sentences for the reader with scripts of key words for
 * the same presses, then gives the display text expected at the end. Sentence and script are
 * written side by side by hand, so a change to one needs the same change to the other.
 * Menu-opening keys come from shared constants.
 */
import type { ManualChapter } from "../../../records.ts";
import { flowDiagram } from "../../../writing/builders.ts";
import { CATALOG_MENU, CLEAR_MENU, screenBlock, workedExample } from "../keys.ts";

/**
 * Each worked example enters the numbers it uses, so none needs a value left by an earlier one.
 * Where `back` comes before a recall, it clears X, so the number shown afterwards has come from
 * memory. Operand order counts: with 10 in register 02, `4 rcl sub 0 2` gives 4 − 10 = −6. Top-row
 * keys choose by position: after `dot`, `log` takes Z, the fourth label. With 2, 3 and 4 entered,
 * Z is 2, and recalling it pushes the 4 up to Y. `String.raw` keeps the backslash that the formula
 * needs.
 */
export const memory: ManualChapter = {
  id: "memory",
  title: "Registers and variables",
  summary: "Keep numbers under a register number or a name, calculate with them, and clear them.",
  sections: [
    {
      id: "memory-overview",
      title: "Two kinds of memory",
      blocks: [
        {
          p: "Numbers can wait in 25 registers, 00 to 24, or in variables with names of your own. Both keep their values until you change them.",
        },
        flowDiagram("Store the number in X.", [
          "{{sto}}",
          "Two digits, or {{shift enter}}, a name and {{enter}}",
          "The number is copied there",
        ]),
      ],
    },
    {
      id: "store-register",
      title: "Store in a register",
      blocks: [
        {
          p: "Press {{sto}} and two digits to store X, and {{rcl}} and two digits to bring the number back.",
        },
        screenBlock("5 sto", "STO waits for the two digits of a register."),
        workedExample(
          "Keep 9.81 in register 01",
          [
            ["Type 9.81 and press STO 01. Clear X with ←.", "9.81 sto 0 1 back"],
            ["Press RCL 01.", "rcl 0 1"],
          ],
          ["x: 9.8100"],
        ),
        workedExample(
          "Use it in a calculation: 9.81 × 3",
          [
            ["Type 9.81 and press STO 01. Clear X with ←.", "9.81 sto 0 1 back"],
            ["Type 3, press RCL 01 and ×.", "3 rcl 0 1 mul"],
          ],
          ["29.4300"],
        ),
        { note: "Pressed {{sto}} by mistake? {{exit}} leaves it, and nothing is stored." },
      ],
    },
    {
      id: "named-variables",
      title: "Variables with names",
      blocks: [
        {
          p: "After {{sto}} or {{rcl}} press {{shift enter}}, type a name of up to seven characters and press {{enter}}. A letter takes two keys of the top row: its group, then the letter.",
        },
        workedExample(
          "Store 4 under the name TOTAL",
          [
            ["Type 4 and press STO. Press ⇧ ALPHA, type TOTAL and press ENTER.", "4 sto @TOTAL"],
            [
              "Clear X with ← and press RCL. Press ⇧ ALPHA, type TOTAL and press ENTER.",
              "back rcl @TOTAL",
              true,
            ],
          ],
          ["x: 4.0000"],
        ),
        { p: "After {{rcl}} the display also offers the names that exist. Choose one with the top row." },
        workedExample(
          "Choose a name instead of typing it",
          [
            ["Type 12 and press STO. Press ⇧ ALPHA, type TOTAL and press ENTER.", "12 sto @TOTAL"],
            ["Clear X with ← and press RCL. The display offers TOTAL.", "back rcl", true],
            ["Press Σ+, the key below TOTAL.", "sigma"],
          ],
          ["x: 12.0000"],
        ),
      ],
    },
    {
      id: "storage-arithmetic",
      title: "Calculate in the memory",
      blocks: [
        {
          p: "Press an operation between {{sto}} and the register: the register changes and X stays. After {{rcl}} it is X that changes.",
        },
        { math: String.raw`R_{02}\leftarrow R_{02}+X` },
        workedExample(
          "Add 4 to the 10 in register 02",
          [
            ["Type 10 and press STO 02.", "10 sto 0 2"],
            ["Type 4 and press STO, + and 02. Press RCL 02 to see the sum.", "4 sto add 0 2 rcl 0 2"],
          ],
          ["14.0000"],
        ),
        workedExample(
          "Take 35 away from 100",
          [
            ["Type 100 and press STO 02.", "100 sto 0 2"],
            ["Type 35 and press STO, − and 02. Press RCL 02.", "35 sto sub 0 2 rcl 0 2"],
          ],
          ["65.0000"],
        ),
        workedExample(
          "Divide a register by 4",
          [
            ["Type 10 and press STO 02.", "10 sto 0 2"],
            ["Type 4 and press STO, ÷ and 02. Press RCL 02.", "4 sto div 0 2 rcl 0 2"],
          ],
          ["2.5000"],
        ),
        workedExample(
          "Subtract a register from X",
          [
            ["Type 10 and press STO 02.", "10 sto 0 2"],
            ["Type 4 and press RCL, − and 02.", "4 rcl sub 0 2"],
          ],
          ["-6.0000"],
          { formula: "4-10=-6" },
        ),
      ],
    },
    {
      id: "stack-registers",
      title: "Levels of the stack",
      blocks: [
        {
          p: "Press {{dot}} after {{sto}} or {{rcl}} to name a level of the stack. L is the X of the last operation.",
        },
        screenBlock("5 enter 6 enter 7 sto dot", "The top row chooses L, X, Y, Z or T."),
        workedExample(
          "Copy Z to X",
          [
            [
              "Type 2, ENTER, 3, ENTER and 4. Press RCL and ., then choose Z.",
              "2 enter 3 enter 4 rcl dot log",
            ],
          ],
          ["y: 4.0000", "x: 2.0000"],
        ),
        workedExample(
          "Multiply by Y and keep Y",
          [["Type 6, ENTER and 7. Press RCL, × and ., then choose Y.", "6 enter 7 rcl mul dot sqrt"]],
          ["y: 6.0000", "x: 42.0000"],
        ),
      ],
    },
    {
      id: "catalog-vars",
      title: "See what is stored",
      blocks: [
        {
          p: "The CATALOG lists variables by what they hold: RL numbers, CPX complex numbers, MAT matrices.",
        },
        screenBlock(CATALOG_MENU, "FCN lists functions, PGM programs. The other three list variables."),
        workedExample(
          "Recall a variable from the CATALOG",
          [
            [
              "Type 12 and press STO. Press ⇧ ALPHA, type TOTAL and press ENTER. Clear X with ←.",
              "12 sto @TOTAL back",
            ],
            ["Press ⇧ CATALOG and choose RL, then TOTAL.", `${CATALOG_MENU} sqrt sigma`],
          ],
          ["x: 12.0000"],
        ),
      ],
    },
    {
      id: "clearing-memory",
      title: "Clear the memory",
      blocks: [
        {
          p: "{{shift back}} opens CLEAR. CLV deletes one variable; CRG on the second page sets all registers to 0.",
        },
        workedExample(
          "Delete the variable B",
          [
            ["Type 5 and press STO. Press ⇧ ALPHA, type B and press ENTER.", "5 sto @B"],
            [
              "Press ⇧ CLEAR and choose CLV. Press ⇧ ALPHA, type B, press ENTER and EXIT.",
              `${CLEAR_MENU} sqrt @B exit`,
            ],
            ["Press RCL and ⇧ ALPHA, type B and press ENTER: there is no B any more.", "rcl @B"],
          ],
          ["Nonexistent"],
        ),
        workedExample(
          "Set all registers to 0",
          [
            ["Type 5 and press STO 01.", "5 sto 0 1"],
            [
              "Press ⇧ CLEAR, turn the page with ▼, choose CRG and press EXIT. Press RCL 01.",
              `${CLEAR_MENU} down sigma exit rcl 0 1`,
            ],
          ],
          ["y: 5.0000", "x: 0.0000"],
        ),
        { note: "Statistics use registers 11 to 23. CRG clears them too." },
      ],
    },
  ],
};
