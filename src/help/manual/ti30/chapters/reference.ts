/*
 * Plain manual text held in one data object, with no key sequences to follow: what a reset wipes,
 * the limits of the numbers, and which tasks need a different model.
 */
import type { ManualChapter } from "../../../records.ts";

/**
 * Double braces hold key presses inside a sentence. No example backs these statements with keys
 * and a result, so a change in the calculator has to be carried over here by hand. The bounds are
 * one-sided: 10¹⁰ already takes a power of ten, while 0.001 itself is still written out as a
 * decimal.
 */
export const reference: ManualChapter = {
  id: "reference",
  title: "Good to know",
  summary: "What a reset erases, how exact the numbers are, and what this model leaves to others.",
  sections: [
    {
      id: "reset",
      title: "What a reset erases",
      blocks: [
        {
          p: "{{2nd 0}} and {{2}} erase all variables, lists and earlier lines. The settings go back to DEG, NORM, FLOAT, REAL and MATHPRINT; only the function of the table stays.",
        },
      ],
    },
    {
      id: "range-precision",
      title: "Range and precision",
      blocks: [
        {
          list: [
            "Numbers are decimal, as on paper: 0.1 + 0.2 is exactly 0.3.",
            "Decimal answers show up to 10 digits. The calculator goes on with more.",
            "Numbers must stay below 10¹⁰⁰, or OVERFLOW appears.",
            "Numbers closer to 0 than 10⁻⁹⁹ become 0.",
            "Answers from 10¹⁰ up and decimals below 0.001 are shown with a power of ten.",
            "The last 40 lines can be brought back with {{up}}.",
          ],
        },
      ],
    },
    {
      id: "not-included",
      title: "What other models do",
      blocks: [
        { note: "This model has no graphs, no equation solver, no matrices and no programs." },
        {
          p: "Take Classic Graphing 84 for all four. Natural Scientific 991 solves equations and has matrices, and Classic Financial II is made for loans and interest.",
        },
      ],
    },
  ],
};
