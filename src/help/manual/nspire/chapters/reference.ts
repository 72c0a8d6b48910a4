/*
 * Collects look-up facts for the end of the manual: which keys clear what, how large and how exact
 * numbers can be, and which features are absent. Nearly all of it is fixed text, and a single
 * example goes through the script helper of keys.ts, so a change in the calculator's limits has to
 * be carried into these sentences by hand.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { oneStepExample } from "../keys.ts";

/**
 * The numbers here can be checked by hand. 2^20000 has about 20000 × 0.30103, so 6021 digits,
 * which is over the limit of about 4000, and it stays a power. 70! has 101 digits and shows that
 * whole numbers aren't cut to the 16 digits of decimals; it ends in 16 zeros, 14 from the
 * multiples of 5 and 2 more from 25 and 50. The rows on clearing go from the smallest loss to the
 * largest, and the last one takes the settings too.
 */
export const reference: ManualChapter = {
  id: "reference",
  title: "Reference",
  summary: "How to clear and reset, how exact the calculator is, and what it doesn't do.",
  sections: [
    {
      id: "reset",
      title: "Clear and reset",
      blocks: [
        table(
          ["To clear", "Press"],
          [
            ["The line that you type", "{{ctrl del}}"],
            ["One earlier calculation", "{{up}} to select it, then {{del}}"],
            ["All earlier calculations", "{{home}} 4"],
            ["All variables and functions", "{{home}} 5"],
            ["Everything, with the settings and graphs", "{{home}} 6"],
          ],
        ),
      ],
    },
    {
      id: "precision",
      title: "Size and precision of numbers",
      blocks: [
        {
          list: [
            "Whole numbers and fractions are exact, even with thousands of digits.",
            "Decimals are worked out to about 16 digits. The display shows up to 12 of them.",
            "A power with more than about 4000 digits isn't worked out: 2^20000 stays as it is.",
            "The last 60 calculations are kept.",
            "Very large and very small decimals have an E: 1.E20 is 1 with 20 zeros.",
          ],
        },
        oneStepExample(
          "All digits of 70 factorial",
          "Type 70. Press ctrl and the key x for the exclamation mark, then press enter.",
          "70!⏎",
          [
            "11978571669969891796072783721689098736458938142546425857555362864628009582789845319680000000000000000",
          ],
        ),
      ],
    },
    {
      id: "not-included",
      title: "What the calculator doesn't have",
      blocks: [
        { note: "Some calculators of this kind can do more. These things are missing here." },
        {
          list: [
            "A page for lists and tables, as in a spreadsheet",
            "A page for geometry",
            "Tables of values for functions",
            "Data plots and lines of best fit",
            "Statistical tests and confidence intervals",
            "Differential equations",
            "Units and their conversion",
            "Programs with loops and questions",
          ],
        },
      ],
    },
  ],
};
