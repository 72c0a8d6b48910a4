/*
 * Supplies the lookup chapter of the HP-15C manual as one constant object of plain data. The table
 * helper runs once, when the module loads, and turns header and row arrays into blocks that sit
 * among literal paragraph, note and see blocks. Double braces in the text hold key names, with the
 * f or g prefix written before the key that it shifts.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";

/**
 * Some facts stand here twice and must change together: the 20 registers and 448 lines appear in
 * the limits table and again in the note of the last section. The clearing table gives g rs before
 * f rdn because f rdn clears programs only in program mode, as the note below it explains. Each
 * row needs one cell per header, here two.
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
            ["The number in X", "{{g back}}, or {{back}} after a result"],
            ["The statistics in R2 to R7, and the stack", "{{f gsb}}"],
            ["All registers and I", "{{f swap}}"],
            ["All programs", "{{g rs}}, then {{f rdn}}"],
            ["A flag", "{{g 5}} and its digit"],
            ["Everything", "“Reset calculator” in the settings"],
          ],
        ),
        {
          note: "A reset also clears the history. Decimals, angles and modes are then as on a new calculator.",
        },
        { note: "Outside program mode {{f rdn}} clears nothing. It goes to the start of the programs." },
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
            ["Largest number", "9.999999999 × 10⁹⁹; a larger result becomes this number and sets flag 9"],
            ["Smallest number above 0", "About 1 × 10⁻⁹⁹; a smaller result becomes 0"],
            ["Registers", "20, and I"],
            ["Stack", "Four levels: X, Y, Z and T"],
            ["Program memory", "448 lines"],
            ["Flags", "Ten, 0 to 9"],
          ],
        ),
      ],
    },
    {
      id: "not-included",
      title: "What is not included",
      blocks: [
        {
          p: "There are no matrices: {{f eex}} gives Error 1, and so does {{f chs}} with a digit. {{f rs}} doesn't pause a program, and the display doesn't blink when a result is too large.",
        },
        {
          note: "The 20 registers and the 448 program lines are always there together. {{f sin}} can't change their number, and all programs share one memory.",
        },
        { see: ["getting-started", "errors"] },
      ],
    },
  ],
};
