/*
 * Holds two guides on the order of operations as plain data, with the same sums worked on several
 * calculators. Each step pairs a sentence for the reader with the keys to press, written as key
 * names parted by spaces, and `expect` lists what the display shows after them. The guides point
 * to each other through `related`, which uses their ids, so an id and its mentions have to change
 * together.
 */
import type { Guide } from "../records.ts";
import { step } from "../writing.ts";

/**
 * An RPN method reorders the keys instead of using parentheses: "3 enter 4 mul" leaves 12, and "1
 * 2 add" makes it 24. For the other sum, "1 2 enter 3 add" leaves 15 and "4 mul" gives 60. The
 * expected text is "24.0000" with all its decimals, because expectedFault refuses a bare "24" that
 * is only a part of a longer number.
 */
const guides: readonly Guide[] = [
  {
    id: "basic-arithmetic",
    title: "Add, subtract, multiply and divide",
    course: "algebra",
    summary: "Type a calculation and know what is worked out first.",
    tags: ["plus", "minus", "times", "order of operations", "precedence", "sum", "first steps"],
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
    summary: "Decide yourself which part of a calculation comes first.",
    tags: ["brackets", "grouping", "order of operations", "nested"],
    intro: [
      "What stands in parentheses is worked out first. So (12 + 3) × 4 is 60, while 12 + 3 × 4 is 24.",
      "An RPN model needs no parentheses: work the inner part out first and go on with its result.",
    ],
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
          step("Add first: 12 plus 3 makes 15.", "1 2 enter 3 add"),
          step("Then multiply by 4.", "4 mul"),
        ],
        expect: ["60.0000"],
      },
    ],
    tips: ["If the result surprises you, count the parentheses: each one that opens needs one that closes."],
    related: ["basic-arithmetic"],
  },
];

export default guides;
