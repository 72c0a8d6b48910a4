/*
 * Holds prose and one table about clearing, limits and absent features; it has no key strings or
 * worked examples, and so needs just the table builder.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";

/**
 * Some of these facts also stand in other chapters and have to agree with them: 12 shown digits
 * and 64-bit integers under modes, the lack of units and graphics under objects. MAXR,
 * 9.99999999999 × 10⁴⁹⁹, has 12 digits before its power of ten, as many as can be seen.
 */
export const reference: ManualChapter = {
  id: "reference",
  title: "Reference",
  summary: "All ways to clear, the limits of the calculator, and what it doesn't do.",
  sections: [
    {
      id: "reset",
      title: "Clear and reset",
      blocks: [
        {
          p: "{{on}} clears what you are typing, {{lshift del}} the stack, and {{rshift sto}} a variable. “Reset calculator” in the settings clears everything, also the history and all modes.",
        },
      ],
    },
    {
      id: "limits",
      title: "Numbers and limits",
      blocks: [
        table(
          ["Item", "Limit"],
          [
            ["Digits that you see", "Up to 12"],
            ["Stack", "As many levels as you need"],
            ["Command line", "Up to three rows of 33 characters show; longer text scrolls"],
            ["Earlier lines with {{hist}}", "8"],
            ["Bits of a binary integer", "64, or fewer with STWS"],
            ["Largest number", "MAXR: 9.99999999999 × 10⁴⁹⁹"],
            ["Smallest number above 0", "MINR: 1 × 10⁻⁴⁹⁹"],
            ["Programs that call one another", "About 300 levels deep"],
            ["Very long program runs", "Stop with “Interrupted”"],
          ],
        ),
      ],
    },
    {
      id: "not-included",
      title: "What is not included",
      blocks: [
        {
          note: "There are no units, no plots and graphics, no equation writer and no interactive stack. System and user flags, HALT and single steps, exchange with other devices and alarms are not there either.",
        },
      ],
    },
  ],
};
