/*
 * Builds the chapter on arithmetic from short worked examples, each with a title, steps that join
 * a sentence to its key script, and the expected line of the stack. The scripts follow one
 * pattern: first value, enter, second value, operation, with no enter before the operation because
 * the operation key enters the waiting number itself. Functions of one value, such as the square
 * and the root, need the number and their key alone. Later sections turn from decimals to exact
 * values, where a further key is needed to get digits, and the last one points to the history of
 * the calculator page.
 */
import type { ManualChapter } from "../../../records.ts";
import { MTH_MENU, workedExample } from "../keys.ts";

/**
 * The order of the two values matters in most of these scripts. "2 enter 10 pow" gives 1024, but
 * the other way round it would give 10² = 100. %CH measures against the value entered first: (92 −
 * 80) ÷ 80 · 100 = 15, while 92 before 80 would give about −13. The example with ABS uses the
 * order on purpose: 8 − 12 is −4, and "L mul" makes it 4. π and 'quote 1 div 3' stay exact, so
 * their scripts end with "L eval" to reach the decimals that the result shows.
 */
export const calculations: ManualChapter = {
  id: "calculations",
  title: "Everyday calculations",
  summary: "Arithmetic, powers, roots, percent and the constants π, e and i.",
  sections: [
    {
      id: "arithmetic",
      title: "Add, subtract, multiply and divide",
      blocks: [
        {
          p: "The operation takes level 2 first, then level 1. For 100 − 37.5 you type the 100 first. A last number needs no {{enter}} before the operation.",
        },
        workedExample(
          "12.5 + 7.25",
          [["Type 12.5, ENTER, 7.25 and +.", "12.5 enter 7.25 add"]],
          ["1: 19.75"],
        ),
        workedExample("100 − 37.5", [["Type 100, ENTER, 37.5 and −.", "100 enter 37.5 sub"]], ["1: 62.5"]),
        workedExample("6 × 7", [["Type 6, ENTER, 7 and ×.", "6 enter 7 mul"]], ["1: 42"]),
        workedExample("45 ÷ 8", [["Type 45, ENTER, 8 and ÷.", "45 enter 8 div"]], ["1: 5.625"]),
        workedExample(
          "What is left of 17 ÷ 5",
          [["Type 17, ENTER and 5. Press MOD for the remainder.", "17 enter 5 R div"]],
          ["1: 2"],
        ),
        { see: ["rpl-stack-commands"] },
      ],
    },
    {
      id: "negative-numbers",
      title: "Negative numbers",
      blocks: [
        {
          p: "Type the digits first. Then {{chs}} makes the number negative. {{sub}} subtracts; inside ( ), [ ] and { } it types a sign.",
        },
        workedExample(
          "−5 + 3",
          [["Type 5, +/− and ENTER. Type 3 and press +.", "-5 enter 3 add"]],
          ["1: -2"],
        ),
        workedExample(
          "How far 8 is from 12",
          [["Work out 8 − 12. ABS takes the minus sign away.", "8 enter 12 sub L mul"]],
          ["1: 4"],
          { formula: String.raw`\left|8-12\right|=4` },
        ),
      ],
    },
    {
      id: "powers-and-roots",
      title: "Powers and roots",
      blocks: [
        {
          p: "For a power, type the number, {{enter}}, the power and {{pow}}. {{rshift sqrt}} finds any root in the same way.",
        },
        { math: String.raw`\sqrt[n]{x}=x^{1/n}` },
        workedExample("2 to the power 10", [["Type 2, ENTER, 10 and yˣ.", "2 enter 10 pow"]], ["1: 1024"]),
        workedExample("The square of 15", [["Type 15 and press x².", "15 L sqrt"]], ["1: 225"]),
        workedExample("The square root of 2", [["Type 2 and press √x.", "2 sqrt"]], ["1: 1.41421356237"]),
        workedExample(
          "The cube root of 27",
          [["Type 27, ENTER and 3. Press ˣ√y.", "27 enter 3 R sqrt"]],
          ["1: 3"],
        ),
      ],
    },
    {
      id: "percent",
      title: "Percent",
      blocks: [
        { math: String.raw`p\,\%\text{ of }b=\frac{p\cdot b}{100}` },
        workedExample("15 % of 80", [["Type 80, ENTER and 15. Press %.", "80 enter 15 R mul"]], ["1: 12"]),
        workedExample(
          "From 80 to 92: the change in percent",
          [["Type 80, ENTER and 92. Open MTH, press NXT and %CH.", `80 enter 92 ${MTH_MENU} nxt f6`]],
          ["1: 15"],
        ),
      ],
    },
    {
      id: "constants",
      title: "π, e and i",
      blocks: [
        {
          p: "{{rshift tan}} gives π, {{rshift 2}} gives e and {{lshift 2}} gives i, the square root of −1. π and e stay exact until {{lshift eval}} turns them into decimals.",
        },
        workedExample("π in decimals", [["Press π, then →NUM.", "R tan L eval"]], ["1: 3.14159265359"]),
        workedExample(
          "The square of i",
          [["Press i, then x². The result is −1 as a complex number.", "L 2 L sqrt"]],
          ["1: (-1,0)"],
          { formula: "i^2=-1" },
        ),
      ],
    },
    {
      id: "evaluate",
      title: "Exact values and decimals",
      blocks: [
        {
          p: "Between the marks of {{quote}} you type a calculation as on paper. {{eval}} works it out exactly, {{lshift eval}} in decimals.",
        },
        workedExample(
          "2 + 3 × 4 as on paper",
          [["Press ', type 2 + 3 × 4 and press ENTER. Press EVAL.", "quote 2 add 3 mul 4 enter eval"]],
          ["1: 14"],
        ),
        workedExample(
          "One third in decimals",
          [["Press ', type 1 ÷ 3 and press ENTER. Press →NUM.", "quote 1 div 3 enter L eval"]],
          [".333333333333"],
        ),
      ],
    },
    {
      id: "history-note",
      title: "Earlier calculations",
      blocks: [
        { p: "The history panel beside the calculator lists what you calculated, with the results." },
        { see: ["history-panel", "reuse-history"] },
      ],
    },
  ],
};
