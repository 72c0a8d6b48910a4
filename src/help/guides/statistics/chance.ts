/*
 * Explains, as plain data, how to draw random whole numbers, count selections with and without
 * order, and take factorials. Most key sequences are literals, because the inputs are tiny and the
 * route through the menus is what differs between models; shared openers supply the start only
 * where a model needs a certain page or number format. Steps within a method run in order on one
 * calculator, so a later step can continue from the page, menu or numbers an earlier one left. The
 * guides build on one another: a selection without order is an ordered count divided by a
 * factorial, and the related ids lead readers between them.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";

/**
 * A roll can't be predicted, so the random-number methods expect only the command on the screen,
 * while the counting methods expect results too. Those can be checked by hand: 5 × 4 × 3 = 60
 * ordered results, each team of three appears in 3 × 2 × 1 = 6 orders, and 60 ÷ 6 = 10 teams.
 * Separators differ by model: the ti84 has a comma key, the ti30 needs "2nd dot" and the casio991
 * "shift rparen". On the hp15c a two-number function uses up both numbers, so its second step keys
 * in 5 and 3 again. The ids are link targets for related lists, here and in other guides, so
 * renaming one means updating those.
 */
export const chance: readonly Guide[] = [
  {
    id: "random-numbers",
    title: "Draw random numbers",
    course: "statistics",
    summary: "Let the calculator draw a whole number from 1 to 6.",
    tags: ["randInt", "dice", "simulation", "chance", "random integer", "draw", "lottery"],
    intro: [
      "A die shows 1, 2, 3, 4, 5 or 6, each with the same chance. A random whole number between these limits does the same.",
      "The calculator works its rolls out from a hidden start value. So two new calculators begin with the same rolls.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Choose randInt(, type the limits 1 and 6, and roll.",
            "math left left 5 1 comma 6 rparen enter",
          ),
          step("Clear the screen and roll again: enter repeats the last line.", "clear enter"),
        ],
        expect: ["randInt(1,6)"],
        notes: ["For rolls of your own, first store any number in rand, for example 7→rand."],
      },
      {
        model: "ti30",
        steps: [
          step("Choose randint(, type the limits 1 and 6, and roll.", "prb right 2 1 2nd dot 6 rparen enter"),
          step("Clear the screen and roll again: enter repeats the last line.", "clear enter"),
        ],
        expect: ["randint(1,6)"],
      },
      {
        model: "casio991",
        steps: [
          step("Take RanInt# and type the limits 1 and 6.", "alpha dot 1 shift rparen 6 rparen"),
          step("Roll.", "eq"),
        ],
        expect: ["RanInt#(1,6)"],
        notes: ["Press = again for the next roll."],
      },
      {
        model: "casiocg",
        steps: [
          step("Choose RanInt and type the limits 1 and 6.", "menu 1 optn f6 f1 f5 1 comma 6 rparen"),
          step("Roll.", "exe"),
        ],
        expect: ["RanInt#(1,6)"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Choose randInt( in the probability menu and type the limits 1 and 6.",
            `${openers.nspire.calculatorPage} menu 5 5 1 comma 6 rparen`,
          ),
          step("Roll.", "enter"),
        ],
        expect: ["randInt(1,6)"],
      },
    ],
    tips: ["For a coin, take the limits 0 and 1 and let 1 stand for heads."],
    related: ["permutations-combinations", "binomial-distribution"],
  },
  {
    id: "permutations-combinations",
    title: "Permutations and combinations",
    course: "statistics",
    summary: "Count the ways to choose some things out of many, with or without order.",
    tags: [
      "nPr",
      "nCr",
      "choose",
      "selections",
      "arrangements",
      "counting",
      "order matters",
      "binomial coefficient",
      "lottery",
    ],
    intro: [
      "Five runners race for gold, silver and bronze. Order matters, so there are 5 × 4 × 3 = 60 results. These are permutations, nPr.",
      "If three of the five form a team, order doesn't matter. The 60 results hold each team 6 times, so there are 10 teams. These are combinations, nCr.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Count with order: 5 nPr 3.", "5 math left left 2 3 enter"),
          step("Type the same without order: 5 nCr 3.", "5 math left left 3 3"),
          step("Work it out.", "enter"),
        ],
        expect: ["5 nPr 3", "60", "5 nCr 3", "10"],
      },
      {
        model: "ti30",
        steps: [
          step("Count with order: 5 nPr 3.", "5 prb 1 3 enter"),
          step("Count without order: 5 nCr 3.", "5 prb 2 3 enter"),
        ],
        expect: ["60", "5 nCr 3", "10"],
      },
      {
        model: "casio991",
        steps: [
          step("Count with order: 5P3 gives 60.", "5 shift mul 3 eq"),
          step("Count without order: 5C3.", "5 shift div 3 eq"),
        ],
        expect: ["5C3", "10"],
        result: "There are 10 teams. With order it was 60.",
      },
      {
        model: "casiocg",
        steps: [
          step("Open the probability menu and count with order: 5P3.", "menu 1 optn f6 f1 5 f2 3 exe"),
          step("Count without order: 5C3.", "5 f3 3 exe"),
        ],
        expect: ["5P3", "60", "5C3", "10"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Count with order: nPr(5,3).",
            `${openers.nspire.calculatorPage} menu 5 3 5 comma 3 rparen enter`,
          ),
          step("Count without order: nCr(5,3).", "menu 5 2 5 comma 3 rparen enter"),
        ],
        expect: ["nPr(5,3)", "60", "nCr(5,3)", "10"],
      },
      {
        model: "hp15c",
        steps: [
          step("Count with order: 5, then 3, then Py,x.", "5 enter 3 f add"),
          step("Count without order: 5, then 3, then Cy,x.", "5 enter 3 g add"),
        ],
        expect: ["60.0000", "10.0000"],
      },
      {
        model: "hp42s",
        steps: [
          step("Key in 5 and 3.", "5 enter 3"),
          step("Open the probability menu and count with order.", "shift mul inv"),
        ],
        expect: ["x: 60.0000"],
        notes: ["In the same menu, CMB counts without order: 5 and 3 give 10."],
      },
      {
        model: "hp48",
        steps: [
          step("Key in 5 and 3.", "5 enter 3 enter"),
          step("Go to the third page of the MTH menu and count with order.", "apps f1 nxt nxt f3"),
        ],
        expect: ["1: 60"],
        notes: ["Beside PERM stands COMB, which counts without order: 5 and 3 give 10."],
      },
    ],
    tips: [
      "Ask yourself whether swapping two of the chosen makes a new case. If it does, take nPr. If not, take nCr.",
    ],
    related: ["factorials", "binomial-distribution", "random-numbers"],
  },
  {
    id: "factorials",
    title: "Factorials",
    course: "statistics",
    summary: "Count the ways to put things in order.",
    tags: ["exclamation mark", "n!", "arrangements", "counting", "product"],
    intro: [
      "Six books can stand on a shelf in 6 × 5 × 4 × 3 × 2 × 1 = 720 orders.",
      "This product is called the factorial of 6. You write it with an exclamation mark: 6!",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Type 6 and choose the factorial sign.", "6 math left left 4"),
          step("Work it out.", "enter"),
        ],
        expect: ["6!", "720"],
      },
      {
        model: "ti30",
        steps: [step("Type 6 and the factorial sign.", "6 2nd mul"), step("Work it out.", "enter")],
        expect: ["6!", "720"],
      },
      {
        model: "casio991",
        steps: [step("Type 6 and the factorial sign.", "6 shift xinv"), step("Work it out.", "eq")],
        expect: ["6!", "720"],
      },
      {
        model: "casiocg",
        steps: [
          step("Type 6 and choose the factorial sign in the probability menu.", "menu 1 6 optn f6 f1 f1"),
          step("Work it out.", "exe"),
        ],
        expect: ["6!", "720"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Type 6 and choose the factorial sign in the probability menu.",
            `${openers.nspire.calculatorPage} 6 menu 5 1`,
          ),
          step("Work it out.", "enter"),
        ],
        expect: ["6!", "720"],
      },
      {
        model: "hp15c",
        steps: [step("Key in 6 and take its factorial.", "6 f 0")],
        expect: ["720.0000"],
      },
      {
        model: "hp12c",
        steps: [step("Key in 6 and take its factorial.", "6 g 3")],
        expect: ["720.00"],
      },
      {
        model: "hp42s",
        steps: [
          step("Key in 6.", "6"),
          step("Open the probability menu and take the factorial.", "shift mul sqrt"),
        ],
        expect: ["x: 720.0000"],
      },
      {
        model: "hp48",
        steps: [
          step("Show numbers in the standard form and key in 6.", `${openers.hp48.standardNotation} 6`),
          step("Take the factorial.", "lshift 3"),
        ],
        expect: ["1: 720"],
      },
    ],
    tips: [
      "Factorials grow fast: 10! is already 3,628,800. And 0! is 1, because there is one way to arrange nothing.",
    ],
    related: ["permutations-combinations", "binomial-distribution"],
  },
];
