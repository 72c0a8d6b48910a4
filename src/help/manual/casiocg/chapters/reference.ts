/*
 * Holds the closing chapter's text as one constant: the number limits and sizes, the features the
 * calculator lacks, and how to clear it. The chapter is plain data with list, note and paragraph
 * blocks and no worked examples, so it needs none of the builders.
 */
import type { ManualChapter } from "../../../records.ts";

/**
 * The limits are typed in by hand, so a change to the calculator doesn't reach them by itself. Two
 * of them hang together: 69! is about 1.71×10⁹⁸ and stays below 10¹⁰⁰, while 70! is about
 * 1.2×10¹⁰⁰ and passes it.
 */
export const reference: ManualChapter = {
  id: "reference",
  title: "Reference",
  summary: "How far the calculator goes, what it doesn't have, and how to start anew.",
  sections: [
    {
      id: "limits",
      title: "Limits",
      blocks: [
        {
          list: [
            "Decimal answers show up to 10 digits. The calculator goes on with more.",
            "Numbers must stay below 10¹⁰⁰, or Math ERROR appears.",
            "Numbers closer to 0 than 10⁻⁹⁹ become 0.",
            "The largest factorial is 69!.",
            "Run-Matrix keeps the last 30 lines.",
            "There are six matrices, Mat A to Mat F, with 1 to 9 rows and columns.",
            "There are six lists for data.",
            "Graph and Table share 20 functions, and a table has up to 999 rows.",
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
            "Recursion is in {{menu}}, but shows Not available.",
            "There are no programs, no number bases and no money calculations.",
          ],
        },
        { note: "Take Classic Graphing 84 for programs." },
      ],
    },
    {
      id: "reset",
      title: "Reset the calculator",
      blocks: [
        {
          p: "No key resets this model. Open the settings of the page and press Reset twice next to “Reset calculator”. This clears lines, variables, lists, matrices and functions, and brings the first settings back.",
        },
      ],
    },
  ],
};
