/*
 * Teaches ordinary arithmetic, from the four operations to powers, percent and π, as one data
 * object. The worked examples type their own numbers, so none of them needs a result from an
 * earlier one and they can be moved or removed one by one. In the scripts a whole number is one
 * token: -3 stands for 3 and then +/−, and 2e-3 for 2, E, 3 and +/−. An S before a key gives its
 * shifted meaning, so inv is 1/x but S inv is yˣ, and sqrt is √x but S sqrt is x².
 */
import type { ManualChapter } from "../../../records.ts";
import { screenBlock, workedExample } from "../keys.ts";

/**
 * The cube root uses inv twice with two meanings: 27 enter 3 inv leaves 1/3 in X, then S inv
 * raises 27 to it and gives 3. Percent leaves Y in place, which is why 80 enter 25 S rcl sub
 * works: ⇧ % puts 20 in X, 80 is still in Y, and 80−20 is 60. Formulas with a backslash go through
 * String.raw, because in a plain string the \t of \times would turn into a tab and the \f of \frac
 * into a form feed. The see block names its targets by id, so those strings must match the ids
 * exactly.
 */
export const calculations: ManualChapter = {
  id: "calculations",
  title: "Everyday calculations",
  summary: "The four operations, negative and very large numbers, powers, roots, percent and π.",
  sections: [
    {
      id: "arithmetic",
      title: "Add, subtract, multiply, divide",
      blocks: [
        {
          p: "Type the numbers in the order in which you say them: first what you subtract from or divide, then the rest.",
        },
        workedExample(
          "12,345 × 67",
          [["Type 12345, ENTER and 67. Press ×.", "12345 enter 67 mul"]],
          ["827,115.0000"],
        ),
        workedExample("100 ÷ 8", [["Type 100, ENTER and 8. Press ÷.", "100 enter 8 div"]], ["12.5000"]),
        workedExample(
          "0.1 + 0.2 − 0.05",
          [
            ["Add 0.1 and 0.2.", ".1 enter .2 add"],
            ["Type 0.05 and press −.", ".05 sub"],
          ],
          ["0.2500"],
        ),
      ],
    },
    {
      id: "negative-numbers",
      title: "Negative numbers",
      blocks: [
        { p: "{{chs}} changes the sign of the number in X. {{sub}} subtracts and types no sign." },
        workedExample(
          "8 + (−3)",
          [["Type 8, ENTER and 3. Change the sign with +/− and press +.", "8 enter -3 add"]],
          ["5.0000"],
        ),
        workedExample(
          "−4 × −6",
          [["Type 4, +/−, ENTER, then 6 and +/−. Press ×.", "-4 enter -6 mul"]],
          ["24.0000"],
        ),
      ],
    },
    {
      id: "scientific-notation",
      title: "Very large and very small numbers",
      blocks: [
        {
          p: "{{eex}} means “times ten to the power”. For a negative power, press {{chs}} after {{eex}}.",
        },
        screenBlock("1.5e3", "1.5 × 10³ while you type it."),
        workedExample(
          "2 × 10⁻³ × 5",
          [["Type 2, E, 3 and +/−, then ENTER. Type 5 and press ×.", "2e-3 enter 5 mul"]],
          ["0.0100"],
        ),
        workedExample(
          "6.02 × 10²³ × 2",
          [["Type 6.02, E and 23, then ENTER. Type 2 and press ×.", "6.02e23 enter 2 mul"]],
          ["1.2040E24"],
          { formula: String.raw`6.02\times10^{23}\times2=1.204\times10^{24}` },
        ),
      ],
    },
    {
      id: "powers-and-roots",
      title: "Powers and roots",
      blocks: [
        {
          p: "For a power, type the base, {{enter}} and the exponent, then press {{shift inv}}. {{sqrt}} takes the square root and {{inv}} divides 1 by X.",
        },
        { math: String.raw`\sqrt[n]{x}=x^{1/n}` },
        workedExample(
          "2 to the power 10",
          [["Type 2, ENTER and 10. Press ⇧ yˣ.", "2 enter 10 S inv"]],
          ["1,024.0000"],
        ),
        workedExample("The square root of 2", [["Type 2 and press √x.", "2 sqrt"]], ["1.4142"]),
        workedExample(
          "The cube root of 27",
          [["Type 27, ENTER and 3. Press 1/x for a third, then ⇧ yˣ.", "27 enter 3 inv S inv"]],
          ["x: 3.0000"],
          { formula: String.raw`\sqrt[3]{27}=27^{1/3}=3` },
        ),
        workedExample("One eighth as a decimal", [["Type 8 and press 1/x.", "8 inv"]], ["0.1250"]),
      ],
    },
    {
      id: "percent",
      title: "Percent",
      blocks: [
        {
          p: "{{shift rcl}} works out X percent of Y. Y keeps its number, so you can add the percentage or take it away.",
        },
        { math: String.raw`15\,\%\text{ of }200=\frac{15}{100}\times200=30` },
        workedExample(
          "15 % of 200",
          [["Type 200, ENTER and 15. Press ⇧ %.", "200 enter 15 S rcl"]],
          ["y: 200.0000", "x: 30.0000"],
        ),
        workedExample(
          "80 less 25 %",
          [["Type 80, ENTER and 25. Press ⇧ %, then −.", "80 enter 25 S rcl sub"]],
          ["60.0000"],
        ),
      ],
    },
    {
      id: "pi",
      title: "The number π",
      blocks: [
        { p: "{{shift rdn}} types π with all 12 digits." },
        workedExample(
          "The area of a circle with radius 3",
          [["Square 3 with ⇧ x². Press ⇧ π and ×.", "3 S sqrt S rdn mul"]],
          ["28.2743"],
          { formula: String.raw`A=\pi r^2` },
        ),
      ],
    },
    {
      id: "show-all-digits",
      title: "See every digit",
      blocks: [
        { p: "{{shift dot}} shows X with all its digits. The next key brings the normal display back." },
        workedExample(
          "√2 with all digits",
          [["Take the root of 2 and press ⇧ SHOW.", "2 sqrt S dot"]],
          ["1.41421356237"],
        ),
      ],
    },
    {
      id: "history-note",
      title: "The history",
      blocks: [
        {
          p: "The history panel keeps your results and what led to them. You can copy one there. The calculator itself takes numbers only from its keys.",
        },
        { see: ["history-panel", "copy-results"] },
      ],
    },
  ],
};
