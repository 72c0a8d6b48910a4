/*
 * Teaches powers, square roots, other roots and percentages, each through one small problem solved
 * on several calculator models. The models reach the same value by different routes, so the keys
 * and the expected text belong to one model and can't be copied to another. On the algebraic
 * models a line is typed as it is written and then worked out; on hp15c both numbers go in first
 * and the operation comes last. The problem's numbers recur in summary, intro, steps, keys and
 * expected text, so a change to one of them has to be carried through the whole guide.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";

/**
 * On hp15c the number keyed in first is the base: "2 enter 1 0" and yx give 2¹⁰ = 1024, while the
 * reverse order would give 10² = 100. For the cube root, inv turns 3 into 1/3 before yx raises 125
 * to it, which gives 5. With g in front, the same key takes a percentage: 240, then 15, gives 36.
 * In the two-box roots, "right" leaves the small box; without it 125 would join the 3 there.
 * Expected roots of 8 differ by model: nspire stays at 2·√2, while casio991 ends on the decimal
 * because sd follows.
 */
export const powersAndPercentages: readonly Guide[] = [
  {
    id: "powers-and-exponents",
    title: "Work out powers",
    course: "algebra",
    summary: "Square a number, or raise it to any other power.",
    tags: ["exponent", "squared", "cubed", "how do I do to the power of", "indices and exponents", "x²"],
    intro: [
      "A power multiplies a number by itself: 2¹⁰ is ten twos multiplied, which makes 1024.",
      "The small number on top is the exponent. For the exponent 2 there is a key of its own, x².",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Square 7.", "7 sq enter"),
          step("For any other power, type ^ between the number and its exponent.", "2 pow 1 0"),
          step("Work it out.", "enter"),
        ],
        expect: ["7²", "49", "2^10", "1024"],
      },
      {
        model: "casio991",
        steps: [step("Type 2 and then the exponent 10.", "2 pow 1 0"), step("Work it out.", "eq")],
        expect: ["2^(10)", "1024"],
      },
      {
        model: "hp15c",
        steps: [
          step("Key in the number, then the exponent.", "2 enter 1 0"),
          step("Raise the first to the power of the second.", "yx"),
        ],
        expect: ["1,024.0000"],
      },
    ],
    tips: [
      "Put a negative number in parentheses before you square it: (−5)² is 25, but −5² is −25, because the square comes first.",
    ],
    related: ["square-roots", "nth-roots", "use-parentheses"],
  },
  {
    id: "square-roots",
    title: "Find a square root",
    course: "algebra",
    summary: "Find the number that gives 8 when you multiply it by itself.",
    tags: ["root", "radical", "surd", "√", "sqrt", "how to do a square root"],
    intro: [
      "√8 lies between 2 and 3, since 2² is 4 and 3² is 9. As a decimal it never ends: 2.828427… Some models also give the exact form, 2√2.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Type √(8). The root opens a parenthesis, so close it after the 8.", "2nd sq 8 rparen"),
          step("Work it out.", "enter"),
        ],
        expect: ["√(8)", "2.828427125"],
      },
      {
        model: "casio991",
        steps: [
          step("Enter √8. The answer is exact: 2√2.", "sqrt 8 eq"),
          step("Switch to the decimal.", "sd"),
        ],
        expect: ["√8", "2.828427125"],
      },
      {
        model: "nspire",
        steps: [step("Enter √8. The answer is exact.", "ctrl sq 8 enter")],
        expect: ["√8", "2·√2"],
      },
      {
        model: "hp15c",
        steps: [step("Key in 8 and take its root.", "8 sqrt")],
        expect: ["2.8284"],
      },
      {
        model: "hp48",
        steps: [step("Put 8 on the stack and take its root.", "8 enter sqrt")],
        expect: ["1: 2.82842712475"],
      },
    ],
    tips: ["To check a root, square it: you should get the number that you began with."],
    related: ["nth-roots", "powers-and-exponents", "complex-numbers"],
  },
  {
    id: "nth-roots",
    title: "Find a cube root or another root",
    course: "algebra",
    summary: "Find the number whose third, fourth or any other power you know.",
    tags: ["how do I do a cube root", "fourth root", "radical", "index of a root", "reciprocal exponent"],
    intro: [
      "The cube root of 125 is 5, because 5 × 5 × 5 is 125. A root is also a power with a fraction as its exponent: ³√125 is the same as 125 to the power of 1/3.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Take the cube root ³√( from the MATH menu and type 125.", "math 4 1 2 5 rparen"),
          step("Work it out.", "enter"),
        ],
        expect: ["³√(125)", "5"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Open the root with two boxes. Type 3 in the small box, then 125 under the root.",
            "shift pow 3 right 1 2 5",
          ),
          step("Work it out.", "eq"),
        ],
        expect: ["3ˣ√(125)", "5"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Open the root with two boxes. Type 3 in the small box, then 125 under the root.",
            "ctrl pow 3 right 1 2 5",
          ),
          step("Work it out.", "enter"),
        ],
        expect: ["3ˣ√(125)", "5"],
      },
      {
        model: "hp15c",
        steps: [
          step("Key in 125. Then make the exponent 1/3.", "1 2 5 enter 3 inv"),
          step("Raise 125 to this power.", "yx"),
        ],
        expect: ["5.0000"],
      },
    ],
    tips: [
      "Classic Graphing 84 has a sign for every other root too. For the fourth root of 81 type 4, press MATH 5 and type 81.",
    ],
    related: ["square-roots", "powers-and-exponents"],
  },
  {
    id: "percentages",
    title: "Find a percentage of an amount",
    course: "algebra",
    summary: "Work out how much 15% of 240 is.",
    tags: [
      "how to calculate a percent",
      "%",
      "discount",
      "percent off",
      "tip",
      "sales tax",
      "how do I find the percentage of a number",
      "VAT",
    ],
    intro: ["One percent is a hundredth. So 15% of 240 is 15/100 × 240, which makes 36."],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Write 15% as 15/100 and multiply it by 240.", "1 5 div 1 0 0 mul 2 4 0"),
          step("Work it out.", "enter"),
        ],
        expect: ["15/100*240", "36"],
      },
      {
        model: "ti30",
        steps: [
          step(
            "Type 15% × 240. The % sign stands above the opening parenthesis.",
            "1 5 2nd lparen mul 2 4 0",
          ),
          step("Work it out.", "enter"),
        ],
        expect: ["15%×240", "36"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Type 15% × 240. The % sign stands above the opening parenthesis.",
            "1 5 shift lparen mul 2 4 0",
          ),
          step("Work it out.", "eq"),
        ],
        expect: ["15%×240", "36"],
      },
      {
        model: "hp15c",
        steps: [step("Key in the amount first.", "2 4 0 enter"), step("Then take 15% of it.", "1 5 g yx")],
        expect: ["36.0000"],
      },
    ],
    tips: ["For the price after a discount of 15%, take 85% of it: 240 × 0.85 is 204."],
    related: ["percent-change", "basic-arithmetic"],
  },
];
