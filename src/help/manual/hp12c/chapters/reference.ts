/*
 * Collects the look-up chapter at the end of the manual topics shown here: ways to clear, numeric
 * and memory limits, and functions that the calculator leaves out. Its first table starts with the
 * clear rows imported from the memory chapter, so an edit there shows up in both, and only the
 * program and full reset rows are written here.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { clearKeyRows } from "./memory.ts";

/**
 * The limits repeat figures from other chapters and must change with them: 99 lines and 20
 * registers also stand in the memory chapter, and 99 lines in the programming limits. One first
 * cash flow and 19 later ones make 20, as many as there are registers. The g rs remark has to
 * match the PSE cell in the keyboard tables.
 */
export const reference: ManualChapter = {
  id: "reference",
  title: "Reference",
  summary: "All ways to clear, the limits of the calculator, and what it doesn't do.",
  sections: [
    {
      id: "reset-and-clear",
      title: "Clear and reset",
      blocks: [
        table(
          ["What to clear", "Keys"],
          [
            ...clearKeyRows,
            ["The program", "{{f rs}}, then {{f rdn}}"],
            ["Everything", "“Reset calculator” in the settings"],
          ],
        ),
        {
          note: "A reset also clears the history. Decimals, dates and payments are then as on a new calculator.",
        },
      ],
    },
    {
      id: "range-and-precision",
      title: "Range and precision",
      blocks: [
        { p: "The limits of numbers and memory:" },
        table(
          ["Item", "Value"],
          [
            ["Digits that you see", "10"],
            ["Digits that are kept", "13"],
            ["Largest number", "9.999999999 × 10⁹⁹; a larger result becomes this number"],
            ["Smallest number above 0", "About 1 × 10⁻⁹⁹; a smaller result becomes 0"],
            ["Registers", "20, and the five money keys"],
            ["Stack", "Four levels: X, Y, Z and T"],
            ["Cash flows", "One first flow and 19 later ones, each up to 99 times"],
            ["Program memory", "99 lines"],
          ],
        ),
      ],
    },
    {
      id: "not-included",
      title: "What is not included",
      blocks: [
        {
          p: "{{g rs}} doesn't pause a program: use {{rs}} to stop it. {{on}} switches nothing off, and there is no battery to watch and no self-test.",
        },
        {
          note: "The 99 program lines and the 20 registers are always there together. A long program takes no registers away.",
        },
        { see: ["getting-started", "errors"] },
      ],
    },
  ],
};
