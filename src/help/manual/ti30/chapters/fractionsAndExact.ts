/*
 * Teaches exact answers and their decimal forms, from plain divisions over typed fractions and
 * mixed numbers to roots and multiples of π. The order matters to the reader: the first section
 * gives the rule that a decimal point in the line leads to a decimal answer, and the later ones
 * rely on it when they expect 5/6 or 6√2. Two diagrams list keys in the order they are pressed,
 * mixing plain words for what is typed with marks for keys. The examples then carry out those same
 * orders with real numbers.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, flowDiagram, step } from "../../../writing/builders.ts";

/**
 * Boxes for fractions and roots have to be left with right before the line goes on. In "1 nd 2
 * right add 1 nd 3 right enter" the plus would otherwise fall into the lower box; as typed, 3/6 +
 * 2/6 is 5/6. A mixed number needs right three times: 1 3/4 + 1/2 is 7/4 + 2/4 = 9/4, shown as 2
 * 1/4. The display strings belong to the state after the last key, so 3/8 with one toggle at the
 * end shows 0.375, though the text also mentions a second press. Roots join once simplified: √8 +
 * √2 is 2√2 + √2 = 3√2.
 */
export const fractionsAndExact: ManualChapter = {
  id: "fractions-and-exact",
  title: "Fractions and exact answers",
  summary: "Type fractions and mixed numbers, keep roots and π exact, and change to decimals.",
  sections: [
    {
      id: "exact-or-decimal",
      title: "Exact or decimal",
      blocks: [
        {
          p: "A line without a decimal point gives an exact answer where it can: a whole number, a fraction, a root or a multiple of π.",
        },
        example("A division as a fraction", [step("Work out 3 ÷ 4.", "3 div 4 enter")], ["3÷4", "3/4"]),
        example(
          "Add two divisions",
          [step("Work out 1 ÷ 2 + 1 ÷ 3.", "1 div 2 add 1 div 3 enter")],
          ["1÷2+1÷3", "5/6"],
        ),
        { p: "One decimal point in the line is enough to get a decimal answer." },
        example("A decimal answer", [step("Work out 1.5 ÷ 4.", "1 dot 5 div 4 enter")], ["1.5÷4", "0.375"]),
        { see: ["fractions"] },
      ],
    },
    {
      id: "type-a-fraction",
      title: "Type a fraction",
      blocks: [
        flowDiagram("The keys for a fraction.", [
          "The top number",
          "{{nd}}",
          "The bottom number",
          "{{right}}",
          "{{enter}}, or go on",
        ]),
        {
          p: "{{right}} leaves the fraction. If you press {{nd}} first, both boxes are empty: fill the top one and press {{down}}.",
        },
        example(
          "Add 1/2 and 1/3",
          [
            step(
              "Type 1, press n/d, type 2 and leave the fraction with ▶. Press +, type 1/3 in the same way and press enter.",
              "1 nd 2 right add 1 nd 3 right enter",
            ),
          ],
          ["1/2+1/3", "5/6"],
        ),
        example(
          "Multiply 3/4 by 2/9",
          [
            step(
              "Type 3/4 and press ▶. Multiply by 2/9 and press enter: the answer 6/36 is shortened to 1/6.",
              "3 nd 4 right mul 2 nd 9 right enter",
            ),
          ],
          ["3/4×2/9", "1/6"],
        ),
        example(
          "A sum on top",
          [
            step(
              "Type 2 + 5 in brackets. Press n/d, which puts the whole bracket on top, type 8 and press enter.",
              "lparen 2 add 5 rparen nd 8 right enter",
            ),
          ],
          ["(2+5)/8", "7/8"],
        ),
        { see: ["fractions"] },
      ],
    },
    {
      id: "mixed-numbers",
      title: "Mixed numbers",
      blocks: [
        flowDiagram("The keys for a mixed number such as 1 3/4.", [
          "{{2nd nd}}",
          "The whole number",
          "{{right}}",
          "The top number",
          "{{right}}",
          "The bottom number",
        ]),
        {
          p: "Press {{2nd nd}} before you type the whole number. {{right}} leads from box to box and at last out of the number.",
        },
        example(
          "Add 1 3/4 and 1/2",
          [
            step(
              "Press 2nd and Un/d, then fill the boxes with 1, 3 and 4, with ▶ after each. Add 1/2 and press enter.",
              "2nd nd 1 right 3 right 4 right add 1 nd 2 right enter",
            ),
          ],
          ["2 1/4"],
        ),
        example(
          "Show 7/4 as a mixed number",
          [
            step(
              "Type 7/4 and leave it with ▶. Open MATH, press 1 and then enter.",
              "7 nd 4 right math 1 enter",
            ),
          ],
          ["7/4►n/d◄►Un/d", "1 3/4"],
        ),
        { note: "The same item of MATH also turns 1 3/4 into 7/4." },
      ],
    },
    {
      id: "fraction-decimal",
      title: "From fraction to decimal and back",
      blocks: [
        { math: "\\frac{3}{8}=0.375", caption: "The same number in two forms." },
        {
          p: "{{toggle}} changes the answer that you see. {{2nd enter}} works a line out as a decimal, and {{2nd toggle}} writes the change into the line.",
        },
        example(
          "See 3/8 as a decimal",
          [step("Enter 3/8, then press ◄►. Press it again for the fraction.", "3 nd 8 right enter toggle")],
          ["3/8", "0.375"],
        ),
        example(
          "See 0.45 as a fraction",
          [step("Enter 0.45, then press ◄►.", "0 dot 4 5 enter toggle")],
          ["0.45", "9/20"],
        ),
        example(
          "A decimal at once",
          [step("Type 5 ÷ 6. Press 2nd and ≈, above enter, in place of enter alone.", "5 div 6 2nd enter")],
          ["5÷6", "0.8333333333"],
        ),
        example(
          "The change inside a line",
          [
            step(
              "Type 0.125, then press 2nd and f◄►d, above the key ◄►. Press enter: the answer is a fraction.",
              "0 dot 1 2 5 2nd toggle enter",
            ),
          ],
          ["0.125►F◄►D", "1/8"],
        ),
        example(
          "Keep both forms on the display",
          [
            step(
              "Enter 7/20. On the empty line press 2nd and f◄►d, then enter: the decimal appears below the fraction.",
              "7 nd 2 0 right enter 2nd toggle enter",
            ),
          ],
          ["7/20", "0.35"],
        ),
        { see: ["fraction-decimal-convert"] },
      ],
    },
    {
      id: "square-roots-exact",
      title: "Square roots",
      blocks: [
        {
          p: "{{2nd sq}} opens a root, and {{right}} leaves it. The answer keeps its root in the simplest form.",
        },
        example(
          "Simplify √72",
          [step("Press 2nd and √, above x². Type 72 and press enter.", "2nd sq 7 2 enter")],
          ["√(72)", "6√2"],
        ),
        example(
          "Add √8 and √2",
          [
            step(
              "Type √8 and leave the root with ▶. Add √2 and press enter.",
              "2nd sq 8 right add 2nd sq 2 enter",
            ),
          ],
          ["√8+√2", "3√2"],
        ),
        example(
          "Multiply √2 by √3",
          [
            step(
              "Type √2 and leave the root with ▶. Multiply by √3 and press enter.",
              "2nd sq 2 right mul 2nd sq 3 enter",
            ),
          ],
          ["√2×√3", "√6"],
        ),
        example(
          "A root as a decimal",
          [step("Enter √50, then press ◄► to change 5√2 into a decimal.", "2nd sq 5 0 enter toggle")],
          ["√(50)", "7.071067812"],
        ),
        { see: ["square-roots"] },
      ],
    },
    {
      id: "pi-exact",
      title: "Answers with π",
      blocks: [
        { p: "{{pi}} types π. The answer stays a multiple of π until you press {{toggle}}." },
        example(
          "Add two angles",
          [step("Work out π ÷ 6 + π ÷ 3.", "pi div 6 add pi div 3 enter")],
          ["π÷6+π÷3", "π/2"],
        ),
        example(
          "The area of a circle",
          [step("A circle has the radius 5. Work out π × 5².", "pi mul 5 sq enter")],
          ["π×5²", "25π"],
        ),
      ],
    },
  ],
};
