/*
 * Gives the facts about resetting the calculator, its limits and the features it lacks. The
 * chapter is plain data: loading the module calls table() once for the limits and builds one
 * object, with no worked example to back up the figures. The limits are typed in by hand as text,
 * so a limit that changes in the calculator has to be changed here too.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";

/**
 * Some rows depend on each other. Counting starts at 00, so the last number is one below the
 * count: 25 registers end at 24, and 100 flags at 99. The factorial limit follows from the range:
 * 253! is about 5.17E499 and still fits under 9.99999999999E499, while 254! would be about
 * 1.3E502.
 */
export const reference: ManualChapter = {
  id: "reference",
  title: "Reference",
  summary: "How to reset the calculator, its limits, and what it doesn't do.",
  sections: [
    {
      id: "reset",
      title: "Reset the calculator",
      blocks: [
        {
          p: "CLEAR empties one kind of memory at a time. “Reset calculator” in the settings clears everything.",
        },
        { note: "A reset also clears your programs and the history. It can't be taken back." },
      ],
    },
    {
      id: "range-precision",
      title: "Range, precision and limits",
      blocks: [
        { p: "The limits of numbers and memory:" },
        table(
          ["Item", "Value"],
          [
            ["Digits that are kept", "12"],
            ["Digits that you can type", "12"],
            ["Range", "About ±1E-499 to ±9.99999999999E499"],
            ["Stack", "Four levels and LASTx"],
            ["Registers", "25, from 00 to 24"],
            ["Flags", "100, from 00 to 99"],
            ["A name", "7 characters"],
            ["The ALPHA register", "44 characters"],
            ["A program", "9999 lines"],
            ["Programs that call one another", "32"],
            ["A matrix", "10,000 elements"],
            ["Equations in SMQ", "20"],
            ["Whole numbers in BASE", "36 bits"],
            ["Factorial", "Up to 253!"],
            ["Exact determinants", "Up to 40 × 40"],
            ["Exact INV, ÷ and SMQ", "Up to 10 × 10; larger ones are worked out with 32 digits"],
          ],
        ),
      ],
    },
    {
      id: "not-included",
      title: "What is not included",
      blocks: [
        {
          p: "The calculator doesn't print or plot. Complex matrices, a larger stack, menus of your own and programs that read keys are missing too.",
        },
        {
          p: "Flags 22, 23 and 24 do nothing. {{shift 1}}, {{shift 2}}, {{shift sub}} and {{shift exit}} only show a message.",
        },
      ],
    },
  ],
};
