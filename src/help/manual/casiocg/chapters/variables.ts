/*
 * Builds the chapter on keeping numbers under letters, from storing one number to typing several
 * letters with the lock. Each example stores its own letters before it reads them, so none depends
 * on what a letter held before. In the scripts "alpha xt" types A and "alpha log" types B.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, flowDiagram, step } from "../../../writing/builders.ts";

/**
 * Pressing → with no number before it stores the last answer: 3 + 4 leaves 7, B takes it, and B²
 * is 49. In the lock example the last ALPHA ends the lock before EXE, and AB without a sign
 * between means 5 × 3 = 15.
 */
export const variables: ManualChapter = {
  id: "variables",
  title: "Variables",
  summary: "Keep a number under a letter and use it in later calculations.",
  sections: [
    {
      id: "store",
      title: "Store a number",
      blocks: [
        flowDiagram("Store 25 in A.", ["Type 25", "{{store}}", "{{alpha xt}} for A", "{{exe}}"]),
        {
          p: "You can use all letters from A to Z, and θ. A letter keeps its number until you store another one; graphs also store in X and Y.",
        },
        example(
          "Store 25 and use it",
          [
            step("Type 25 and press →. Press ALPHA and X,θ,T for A, then EXE.", "2 5 store alpha xt exe"),
            step("Press ALPHA and X,θ,T for A. Multiply by 4 and press EXE.", "alpha xt mul 4 exe"),
          ],
          ["A×4", "100"],
        ),
        example(
          "Store an answer",
          [
            step("Work out 3 + 4.", "3 add 4 exe"),
            step("Press →, then ALPHA and log for B, and EXE.", "store alpha log exe"),
            step("Press ALPHA and log for B, then x² and EXE.", "alpha log sq exe"),
          ],
          ["B²", "49"],
        ),
      ],
    },
    {
      id: "lock-letters",
      title: "Type several letters",
      blocks: [
        {
          note: "{{shift alpha}} locks the letters: A-LOCK stands at the top of the display. Press {{alpha}} to type numbers again.",
        },
        example(
          "Multiply two variables",
          [
            step(
              "Store 5 in A, which is on X,θ,T. Store 3 in B, which is on log.",
              "5 store alpha xt exe 3 store alpha log exe",
            ),
            step("Press SHIFT and ALPHA, then type AB. Press ALPHA and EXE.", "shift alpha xt log alpha exe"),
          ],
          ["AB", "15"],
        ),
      ],
    },
  ],
};
