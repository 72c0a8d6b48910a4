/*
 * Shows three ways to use a value again without retyping it: the last answer, a stored letter or
 * register, and a number put in for x. Each method leaves something in the calculator that a later
 * step picks up, be it Ans, a variable, a register or the stack, so the storing step has to come
 * before the one that uses it. The guides build on one another, since putting in a number for x on
 * ti84 and hp15c begins by storing it. Key names depend on the model: eq works out a line on
 * casio991 but types the equals sign on nspire.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";

/**
 * A line that opens with an operation takes Ans as its left side: 6 × 7 = 42, then "add 8" gives
 * 50, and halving that gives 25. On hp15c a recalled number moves up when the next digit is keyed,
 * so "rcl 1 2 mul" needs no enter and gives 5 × 2 = 10. The expression guide relies on this too: 4
 * is stored, squared to 16 and doubled to 32, and that 32 waits on the stack while "rcl 1 3 mul"
 * makes 12. Then sub leaves 20, and adding 1 gives 21. On casio991 the expression must be typed
 * before calc asks for x.
 */
export const variables: readonly Guide[] = [
  {
    id: "reuse-last-answer",
    title: "Carry on with the last answer",
    course: "algebra",
    summary: "Use a result in the next calculation without typing it again.",
    tags: ["Ans", "previous result", "chain calculation", "continue", "last result"],
    intro: [
      "The calculator remembers its last answer under the name Ans. If a line begins with an operation, it goes on from there. On an RPN model the answer stays on the stack, ready for the next number.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Work out 6 × 7. The answer is 42.", "6 mul 7 enter"),
          step("Add 8 to it. The calculator writes Ans for you.", "add 8 enter"),
          step(
            "Ans can also be typed, so it may stand anywhere in a line. Halve the answer.",
            "2nd neg div 2 enter",
          ),
        ],
        expect: ["Ans+8", "50", "Ans/2", "25"],
      },
      {
        model: "casio991",
        steps: [
          step("Work out 6 × 7. The answer is 42.", "6 mul 7 eq"),
          step("Add 8 to it. The calculator writes Ans for you.", "add 8 eq"),
          step("Ans has a key too, so it may stand anywhere in a line. Halve the answer.", "ans div 2 eq"),
        ],
        expect: ["Ans÷2", "25"],
      },
      {
        model: "nspire",
        steps: [
          step("Work out 6 × 7. The answer is 42.", "6 mul 7 enter"),
          step("Add 8 to it. The calculator writes ans for you.", "add 8 enter"),
        ],
        expect: ["ans+8", "50"],
      },
      {
        model: "hp15c",
        steps: [step("Work out 6 × 7. The answer is 42.", "6 enter 7 mul"), step("Add 8 to it.", "8 add")],
        expect: ["50.0000"],
      },
    ],
    tips: [
      "Go on with the answer itself, not with a rounded copy: the calculator keeps more digits than it shows.",
    ],
    related: ["reuse-history", "store-variables"],
  },
  {
    id: "store-variables",
    title: "Store a number under a letter",
    course: "algebra",
    summary: "Keep a number in the calculator's memory and use it as often as you like.",
    tags: ["memory", "variable", "register", "save a value", "recall", "STO RCL"],
    intro: [
      "Store 5 under the letter A, and A × 2 gives 10. The number stays there until you store another one. RPN Scientific 15 has numbered registers in place of letters.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Store 5 in A.", "5 sto alpha math enter"),
          step("Use A in a calculation.", "alpha math mul 2 enter"),
        ],
        expect: ["5→A", "A*2", "10"],
      },
      {
        model: "casiocg",
        steps: [
          step("Store 5 in A.", "5 store alpha xt exe"),
          step("Use A in a calculation.", "alpha xt mul 2 exe"),
        ],
        expect: ["5→A", "A×2", "10"],
      },
      {
        model: "nspire",
        steps: [
          step("Store 5 in a.", "5 ctrl var a enter"),
          step("Use a in a calculation.", "a mul 2 enter"),
        ],
        expect: ["5→a", "a·2", "10"],
      },
      {
        model: "hp15c",
        steps: [
          step("Store 5 in register 1.", "5 sto 1"),
          step("Recall it and multiply by 2.", "rcl 1 2 mul"),
        ],
        expect: ["10.0000"],
      },
    ],
    tips: ["Store a long number once, such as a physical constant, and you can't mistype it later."],
    related: ["evaluate-expression", "reuse-last-answer"],
  },
  {
    id: "evaluate-expression",
    title: "Put a number in for x",
    course: "algebra",
    summary: "Find the value of 2x² − 3x + 1 when x is 4.",
    tags: ["substitute", "plug in", "polynomial", "function value", "formula"],
    intro: ["By hand: 2 × 4² is 32, and 3 × 4 is 12. So the value is 32 − 12 + 1 = 21."],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Store 4 in X.", "4 sto xt enter"),
          step("Enter the expression. The calculator puts in 4 for every X.", "2 xt sq sub 3 xt add 1 enter"),
        ],
        expect: ["4→X", "2X²−3X+1", "21"],
      },
      {
        model: "casio991",
        steps: [
          step("Type the expression with x.", "2 alpha rparen sq sub 3 alpha rparen add 1"),
          step("CALC asks for x: answer 4.", "calc 4 eq"),
        ],
        expect: ["2x²−3x+1", "21"],
      },
      {
        model: "nspire",
        steps: [
          step("Type the expression with x.", "2 xvar sq sub 3 xvar add 1"),
          step(
            "Add the condition x = 4 after a bar. It holds for this line only.",
            "ctrl div xvar eq 4 enter",
          ),
        ],
        expect: ["2x²−3x+1", "x=4", "21"],
      },
      {
        model: "hp15c",
        steps: [
          step("Store 4 in register 1, then work out 2x². That is 32.", "4 sto 1 g sqrt 2 mul"),
          step("Take away 3x and add 1.", "rcl 1 3 mul sub 1 add"),
        ],
        expect: ["21.0000"],
      },
    ],
    tips: ["For many values of x, a table is quicker than one calculation after the other."],
    related: ["store-variables", "table-of-values"],
  },
];
