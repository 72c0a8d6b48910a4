/*
 * Collects lookup facts as tables and lists, without key sequences or worked examples: what the
 * resets erase, the numeric limits and what the model lacks.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";

/**
 * The reset rows repeat statements made in the modes chapter for key 1 and in the memory chapter
 * for key 2, so the wording has to change in step. The limits hang together: 69! is about 1.7×10⁹⁸
 * and fits below 10¹⁰⁰, while 70! is about 1.2×10¹⁰⁰ and doesn't. Braces such as {{menu}} mark
 * keys inside running text, also in table headings and cells.
 */
export const reference: ManualChapter = {
  id: "reference",
  title: "Reference",
  summary: "What each reset erases, how exact the numbers are, and what other models can do.",
  sections: [
    {
      id: "reset",
      title: "The three resets",
      blocks: [
        table(
          ["{{shift 9}}, then", "What it erases", "What stays"],
          [
            ["{{1}} Setup Data", "All settings", "Variables, data and earlier lines"],
            ["{{2}} Variable Memory", "All variables and the last answer", "Settings, matrices and data"],
            ["{{3}} Initialize All", "Everything", "Nothing"],
          ],
        ),
      ],
    },
    {
      id: "range-precision",
      title: "Range and precision",
      blocks: [
        {
          list: [
            "Decimal answers show up to 10 digits. The calculator goes on with more.",
            "Numbers must stay below 10¹⁰⁰, or Math ERROR appears.",
            "Numbers closer to 0 than 10⁻⁹⁹ become 0.",
            "The largest factorial is 69!.",
            "Matrices have up to 4 rows and 4 columns, and vectors 2 or 3 elements.",
            "A table has up to 45 rows, or 30 with two functions.",
            "Base-N works with whole numbers of 32 bits.",
            "The last 30 calculations can be brought back with {{up}}.",
          ],
        },
      ],
    },
    {
      id: "not-included",
      title: "What this model doesn't have",
      blocks: [
        {
          list: [
            "Spreadsheet and Inequality are in {{menu}}, but show Not available.",
            "There are no graphs and no programs.",
          ],
        },
        { note: "Take Classic Graphing 84 for graphs and programs." },
      ],
    },
  ],
};
