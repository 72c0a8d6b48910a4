/*
 * Holds the guides on basic sums, parentheses, signs and fractions as plain data. Within a method
 * the steps build on each other: their keys, written as names parted by spaces, continue on the
 * same calculator, and `expect` lists the texts that its display shows for them. guideTexts.ts
 * looks up translated titles, summaries and search words by a guide's id and falls back to the
 * English ones here. A changed id therefore loses its translations without an error, and it also
 * breaks the `related` lists that name it.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";

/**
 * The order of methods matters: pickMethodIndex takes the model's own, else the first of its
 * family, else the first in the list. Expected texts follow each display, so the same 3/8 is
 * ".375" on ti84 and "0.375" on casio991, and expectedFault would refuse ".375" inside "0.375".
 * The sign key comes before the 5 on ti84 and casio991, but chs follows it on hp15c: 5 becomes −5,
 * and adding 12 gives 7. In the fraction steps, "right" must come before "add", or the sum would
 * go on in the first denominator; the last fraction needs no such key.
 */
export const arithmetic: readonly Guide[] = [
  {
    id: "basic-arithmetic",
    title: "Add, subtract, multiply and divide",
    course: "algebra",
    summary: "Type a calculation and know what is worked out first.",
    tags: [
      "plus",
      "minus",
      "times",
      "order of operations",
      "PEMDAS or BODMAS",
      "sum",
      "first steps",
      "division",
      "multiplication",
      "BIDMAS",
    ],
    intro: [
      "In mathematics × and ÷ come before + and −. So 12 + 3 × 4 is 24: first 3 × 4 makes 12, then 12 + 12 makes 24.",
      "Most models follow this rule when you type the line as it is written. On an RPN model you decide the order yourself: key in two numbers, then press the operation.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Type 12 + 3 × 4 as it is written.", "1 2 add 3 mul 4"),
          step("Work it out. The answer appears on the right.", "enter"),
        ],
        expect: ["12+3*4", "24"],
      },
      {
        model: "casio991",
        steps: [step("Type 12 + 3 × 4 as it is written.", "1 2 add 3 mul 4"), step("Work it out.", "eq")],
        expect: ["12+3×4 24"],
      },
      {
        model: "hp15c",
        steps: [
          step("Multiply first: 3 times 4 makes 12.", "3 enter 4 mul"),
          step("Then add 12.", "1 2 add"),
        ],
        expect: ["24.0000"],
      },
    ],
    tips: [
      "Classic Financial II works from left to right: there 12 + 3 × 4 gives 60. Type 3 × 4 + 12 instead.",
    ],
    related: ["use-parentheses"],
  },
  {
    id: "use-parentheses",
    title: "Use parentheses",
    course: "algebra",
    summary: "Put the part that comes first in parentheses: (12 + 3) × 4 is 60.",
    tags: ["brackets", "grouping", "order of operations", "nested"],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Type (12 + 3) × 4 with both parentheses.", "lparen 1 2 add 3 rparen mul 4"),
          step("Work it out.", "enter"),
        ],
        expect: ["(12+3)*4", "60"],
      },
      {
        model: "hp15c",
        steps: [
          step("No parentheses needed: begin with the inner part. 12 plus 3 makes 15.", "1 2 enter 3 add"),
          step("Then multiply by 4.", "4 mul"),
        ],
        expect: ["60.0000"],
      },
    ],
    related: ["basic-arithmetic"],
  },
  {
    id: "negative-numbers",
    title: "Work with negative numbers",
    course: "algebra",
    summary: "Use the key for the sign of a number, not the one for subtraction.",
    tags: ["minus sign", "negation", "change sign", "below zero", "signed numbers", "opposite", "integers"],
    intro: [
      "Minus has two keys. The subtraction key − takes one number from another. The sign key makes a number negative: on most models it is marked (−).",
      "The example is −5 + 12. It begins at −5, goes up by 12 and ends at 7.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Type −5 + 12. The sign comes before the 5.", "neg 5 add 1 2"),
          step("Work it out.", "enter"),
        ],
        expect: ["⁻5+12", "7"],
      },
      {
        model: "casio991",
        steps: [
          step("Type −5 + 12. The sign comes before the 5.", "neg 5 add 1 2"),
          step("Work it out.", "eq"),
        ],
        expect: ["-5+12", "7"],
      },
      {
        model: "hp15c",
        steps: [step("Key in 5 and then change its sign.", "5 chs enter"), step("Add 12.", "1 2 add")],
        expect: ["7.0000"],
        notes: [
          "CHS changes the sign of the number on the display. Press it again and the number is positive.",
        ],
      },
    ],
    tips: [
      "If a line begins with the subtraction key, the calculator takes the number from your last answer: you see Ans−5 instead of −5.",
    ],
    related: ["absolute-value", "use-parentheses"],
  },
  {
    id: "fractions",
    title: "Add fractions",
    course: "algebra",
    summary: "Add two fractions and get the answer as a fraction, not as a decimal.",
    tags: [
      "numerator",
      "how to type and use fractions",
      "common denominator",
      "how do I simplify a fraction",
      "subtract, multiply and divide fractions",
      "improper fractions and mixed numbers",
      "lowest terms",
      "reciprocal",
    ],
    intro: [
      "The example is 1/2 + 1/3. By hand you write both with the same denominator: 3/6 + 2/6 = 5/6.",
      "The calculator finds the common denominator for you and simplifies the answer.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Type 1/2 + 1/3 with the division key.", "1 div 2 add 1 div 3"),
          step("Ask for a fraction with ►Frac, the first item of the MATH menu.", "math 1 enter"),
        ],
        expect: ["1/2+1/3►Frac", "5/6"],
      },
      {
        model: "ti30",
        steps: [
          step(
            "Type both fractions with the n/d key. The arrow leaves the denominator of the first one.",
            "1 nd 2 right add 1 nd 3",
          ),
          step("Work it out.", "enter"),
        ],
        expect: ["1/2+1/3", "5/6"],
        notes: ["To see the answer as a decimal, press the ◄► key."],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Use the fraction key for both. The down arrow goes to the denominator, and the right arrow leaves the fraction.",
            "frac 1 down 2 right add frac 1 down 3",
          ),
          step("Work it out.", "eq"),
        ],
        expect: ["1/2+1/3", "5/6"],
      },
    ],
    tips: [
      "Subtract, multiply and divide fractions in the same way, with another key between them. Type a mixed number such as 1 1/2 as the improper fraction 3/2.",
    ],
    related: ["fraction-decimal-convert", "use-parentheses"],
  },
  {
    id: "fraction-decimal-convert",
    title: "Change between fractions and decimals",
    course: "algebra",
    summary: "Turn 0.75 into 3/4, or 3/8 into 0.375.",
    tags: ["convert", "decimal to fraction", "fraction to decimal", "exact", "approximate"],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Turn 0.75 into a fraction with ►Frac from the MATH menu.", "0 dot 7 5 math 1 enter"),
          step("Turn 3/8 into a decimal with ►Dec, the second item.", "3 div 8 math 2 enter"),
        ],
        expect: ["0.75►Frac", "3/4", "3/8►Dec", ".375"],
      },
      {
        model: "ti30",
        steps: [
          step("Enter 0.75.", "0 dot 7 5 enter"),
          step("Switch to the fraction. The same key switches back.", "toggle"),
        ],
        expect: ["0.75", "3/4"],
      },
      {
        model: "casio991",
        steps: [
          step("Enter the fraction 3/8.", "frac 3 down 8 eq"),
          step("Switch to the decimal. The same key switches back.", "sd"),
        ],
        expect: ["3/8", "0.375"],
      },
    ],
    tips: [
      "No fraction is exactly π or √2. For such a number Classic Graphing 84 leaves the decimal as it is.",
    ],
    related: ["fractions", "rounding-and-display-format"],
  },
];
