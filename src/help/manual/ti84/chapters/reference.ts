/*
 * Holds the reference chapter as one constant object: tables of limits and default settings, a
 * reset procedure and a list of absent features. Nothing here computes a limit or a setting; the
 * values are plain text and have to be kept in agreement with the calculator by hand. The builders
 * table, example and step make the structured blocks, while paragraphs, the list and the note are
 * written as object literals between them.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, step, table } from "../../../writing/builders.ts";

/**
 * Backslashes are doubled because these are ordinary string literals: "\\(10^{100}\\)" becomes
 * \(10^{100}\), while a single backslash before the bracket would vanish and the math marks with
 * it. The rows of the first table depend on each other: 69! is about 1.7·10^98 and stays below the
 * limit of 10^100, but 70! is about 1.2·10^100 and passes it. In the reset example the prose and
 * the key string describe the same route, so change them together, along with the expected line.
 * The default ON for STAT DIAGNOSTICS is repeated in the regression chapter, where r and r² appear
 * in results.
 */
export const reference: ManualChapter = {
  id: "reference",
  title: "Reference: limits, resetting and what is not included",
  summary:
    "How large numbers, lists and matrices can be, how to start afresh, and what the calculator doesn't do.",
  sections: [
    {
      id: "number-range",
      title: "Numbers and limits",
      blocks: [
        table(
          ["Item", "Value"],
          [
            ["Digits shown", "Up to 10"],
            ["Calculation precision", "Stored numbers keep 14 digits"],
            ["Largest numbers", "Below \\(10^{100}\\). Anything closer to 0 than \\(10^{-99}\\) becomes 0."],
            [
              "Scientific notation",
              "From \\(10^{10}\\) on, and below .001. 1E10 means \\(1\\cdot 10^{10}\\).",
            ],
            ["Factorial", "Whole numbers up to 69, and halves such as .5"],
            ["List and matrix size", "999 values; 99 rows and 99 columns"],
            ["Screen", "8 lines of 26 characters"],
            ["Y= slots", "10 functions, 6 parametric pairs, 6 polar functions"],
            ["Variables", "A to Z and θ, 10 texts, 10 matrices, L1 to L6 and lists with names of your own"],
          ],
        ),
      ],
    },
    {
      id: "reset",
      title: "Reset the calculator",
      blocks: [
        {
          p: "Press {{2nd add}} and 7, move down to 2:Reset and press {{enter}}. This erases everything that you have stored: numbers, lists, matrices, functions, programs and earlier lines. All settings go back to their defaults. RAM cleared appears, without another question.",
        },
        example(
          "Reset everything",
          [step("Press 2nd + and 7, move down to Reset and press enter.", "2nd add 7 down enter")],
          ["RAM cleared"],
        ),
        {
          p: "To erase less, choose another item under {{2nd add}}. 3:Clear Entries forgets the lines that {{2nd enter}} brings back. 4:ClrAllLists empties all lists. Both act at once.",
        },
      ],
    },
    {
      id: "defaults",
      title: "Settings of a new calculator",
      blocks: [
        table(
          ["Setting", "Default"],
          [
            ["Number format and decimals", "NORMAL, FLOAT"],
            ["Angle", "RADIAN"],
            ["Graph type and line", "FUNC, CONNECTED"],
            ["Complex", "REAL"],
            ["Fractions and answers", "n/d, AUTO"],
            ["STAT DIAGNOSTICS", "ON"],
            ["Window", "−10 to 10 on both axes, a mark at every 1"],
            ["Table", "Starts at 0 in steps of 1, both columns AUTO"],
            ["Format", "RectGC, CoordOn, GridOff, AxesOn, LabelOff, ExprOn"],
          ],
        ),
      ],
    },
    {
      id: "not-included",
      title: "What is not included",
      blocks: [
        { p: "This calculator doesn't have:" },
        {
          list: [
            "graphs and tables of sequences; u, v and w can be typed but have no value",
            "apps",
            "stored pictures and graph databases",
            "commands for loans and interest",
            "a split screen",
            "fractions and roots typed in two dimensions",
            "a clock and calendar",
            "a cable connection to other calculators",
            "an archive for stored values",
          ],
        },
        {
          note: "The keys stay where they belong: {{apps}} opens an empty list, and {{2nd xt}} and {{2nd on}} do nothing.",
        },
      ],
    },
  ],
};
