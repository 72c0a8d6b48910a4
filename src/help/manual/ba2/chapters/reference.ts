/*
 * Supplies the BA2 manual's chapter on the reset and on what the calculator can and can't hold, as
 * one constant of plain data that the manual lists last. The reset section pairs strings of keys
 * with the display they should leave. The other two sections are text alone, so no example here
 * bears out their figures.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step } from "../../../writing/builders.ts";

/**
 * The two reset examples differ in the key that follows the question: `2nd neg enter` confirms and
 * ends at RST 0.00, while `2nd neg clr` backs out. The second stores its own 8 before it asks and
 * recalls it after, so 8.00 proves that nothing was erased, whatever memory 1 held earlier. The
 * room for 50 points is also stated in the statistics chapter, so the two texts have to change
 * together.
 */
export const reference: ManualChapter = {
  id: "reference",
  title: "Reset and limits",
  summary: "Start afresh, how large and exact numbers are, and what the calculator can't do.",
  sections: [
    {
      id: "reset",
      title: "Reset the calculator",
      blocks: [
        {
          p: "{{2nd neg}} asks RST ? before anything happens. {{enter}} then erases memories, money keys and worksheets, and brings back the first settings. {{clr}} keeps everything.",
        },
        screen("2nd neg", "The question before a reset."),
        example("Reset everything", [step("Press RESET, then ENTER.", "2nd neg enter")], ["RST 0.00"]),
        example(
          "Decide against it",
          [
            step(
              "Store 8 in memory 1, press RESET, then CE/C. Recall memory 1: the 8 is still there.",
              "8 sto 1 2nd neg clr rcl 1",
            ),
          ],
          ["8.00"],
        ),
      ],
    },
    {
      id: "range-precision",
      title: "Digits, range and room",
      blocks: [
        {
          list: [
            "You can type up to 10 digits, and the display shows up to 10.",
            "The calculator keeps 13 digits of every result.",
            "Results must be smaller than 10¹⁰⁰. Those closer to 0 than 10⁻⁹⁹ become 0.",
            "There are 10 memories, and a calculation can have 15 open brackets.",
            "The cash flows take CF0 and 32 more amounts, each up to 9,999 times in a row.",
            "The data take 50 points.",
          ],
        },
      ],
    },
    {
      id: "not-included",
      title: "What the calculator can't do",
      blocks: [
        {
          note: "There are no graphs, programs, fractions or complex numbers. The worksheets have no payback period, no modified rate of return and no duration of a bond. {{on}} doesn't switch the calculator off.",
        },
      ],
    },
  ],
};
