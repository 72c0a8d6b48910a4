/*
 * Chapter data for finding the missing term of a proportion, with one section and a worked example
 * for each of the two forms.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, step } from "../../../writing/builders.ts";

/**
 * The digit after "menu hyp" picks the form, and the known numbers follow in reading order, each
 * closed by "eq". Form 1 gives X = 2 × 9 ÷ 3 = 6; form 2 gives X = 5 × 8 ÷ 2 = 20.
 */
export const ratio: ManualChapter = {
  id: "ratio",
  title: "Ratios and proportions",
  summary: "Find the missing number in a proportion.",
  sections: [
    {
      id: "ratio-app",
      title: "The missing number",
      blocks: [
        {
          math: "A:B=X:D \\qquad A:B=C:X",
          caption: "Choose the form with X in the place of the missing number.",
        },
        {
          p: "Press {{menu}} and {{hyp}}, the key with the letter C. Choose a form and enter the three known numbers.",
        },
        example(
          "2 : 3 = X : 9",
          [step("Press MENU and hyp, then 1. Enter 2, 3 and 9, each with =.", "menu hyp 1 2 eq 3 eq 9 eq")],
          ["X=6"],
        ),
        example(
          "A recipe for more people",
          [
            step(
              "2 people need 5 eggs: how many do 8 need? Press MENU and hyp, then 2, and enter 2, 5 and 8.",
              "menu hyp 2 2 eq 5 eq 8 eq",
            ),
          ],
          ["X=20"],
        ),
        { note: "This X is only the answer. The variable x keeps its value." },
      ],
    },
  ],
};
