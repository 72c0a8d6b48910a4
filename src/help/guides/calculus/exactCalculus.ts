/*
 * Defines three guides on exact calculus: derivatives, integrals and limits, mostly worked on
 * models that handle letters. Each method turns its steps into keys and states in expect the line
 * that should appear at the end. For nspire, nspireKeysFor converts a typed formula into keys, so
 * the source reads almost like the entry itself; the ti84 and hp48 sequences are spelled out key
 * by key. Only the limits guide has a numeric route, which tries a nearby value in place of an
 * exact answer. Steps in one method build on each other and have to stay in order.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { nspireKeysFor } from "../../writing/nspireKeys.ts";
import { openers } from "../../writing/openers.ts";

/**
 * Only the hp48 derivative method uses this, through noValueInX at the start of its first step. A
 * number left in X could take the place of the letter, and the expected formula 3*X^2-4 would not
 * appear. After that the order matters: the function is entered first and the name X second, so
 * both are on the stack, with the name on top, when the last step differentiates.
 */
const { hp48 } = openers;

/**
 * In nspire text, › is the right arrow that leaves an exponent: in x^3›-4x it keeps −4x out of the
 * power. ⏎ works out the entry, so the first derivative method leaves it off and sends it as a
 * step of its own. The numbers can be checked by hand: at x = 2 the slope is 3 × 4 − 4 = 8. For
 * the ti84 limit, X must be stored before the fraction is typed; 1.001 gives 0.002001 ÷ 0.001 =
 * 2.001, while 1 itself would give 0/0. In expect, the typed part is written with − and nspire
 * results with a plain hyphen.
 */
export const exactCalculus: readonly Guide[] = [
  {
    id: "symbolic-derivative",
    title: "Find a derivative as a formula",
    course: "calculus",
    summary: "Turn x³ − 4x into 3x² − 4, and get the exact slope at a point.",
    tags: ["derivative", "differentiate", "formula", "exact", "cas", "d/dx", "chain rule"],
    intro: [
      "Some models can work with letters as well as numbers. They turn x³ − 4x into its derivative, 3x² − 4.",
      "The formula gives you the slope at every point. At x = 2 it is 3 × 4 − 4 = 8.",
    ],
    methods: [
      {
        model: "nspire",
        steps: [
          step(
            "Type d and, in parentheses, x³ − 4x and its variable x. The right arrow leaves the exponent.",
            nspireKeysFor("d(x^3›-4x,x)"),
          ),
          step("Work out the derivative.", nspireKeysFor("⏎")),
        ],
        expect: ["d(x^3−4x,x) 3·x^2-4"],
      },
      {
        model: "nspire",
        label: "value at a point",
        steps: [
          step(
            "Type the same, with x=2 as the variable. You get the slope there.",
            nspireKeysFor("d(x^3›-4x,x=2)⏎"),
          ),
        ],
        expect: ["d(x^3−4x,x=2) 8"],
      },
      {
        model: "hp48",
        steps: [
          step(
            "Make sure that X holds no number, then enter the function.",
            `${hp48.noValueInX} quote alpha div pow 3 sub 4 mul alpha div enter`,
          ),
          step("Enter the name of the variable, X.", "quote alpha div enter"),
          step("Work out the derivative.", "rshift eval"),
        ],
        expect: ["1: '3*X^2-4'"],
      },
    ],
    tips: [
      "To check a derivative, put in a number and compare it with the slope that you read from a graph.",
    ],
    related: ["numeric-derivative", "symbolic-integral", "tangent-line"],
  },
  {
    id: "symbolic-integral",
    title: "Find an integral as a formula",
    course: "calculus",
    summary: "Get an antiderivative, or the exact value between two limits.",
    tags: ["integral", "antiderivative", "indefinite integral", "exact", "cas"],
    intro: [
      "An antiderivative goes the other way: its derivative is the function that you began with. For x² it is x³/3.",
      "With two limits you get a number. From 0 to 1 it is exactly 1/3, not 0.333.",
    ],
    methods: [
      {
        model: "nspire",
        label: "antiderivative",
        steps: [
          step(
            "Type integral and, in parentheses, x² and its variable x.",
            nspireKeysFor("integral(x^2›,x)⏎"),
          ),
        ],
        expect: ["integral(x^2,x) x^3/3"],
        notes: ["The calculator leaves out the constant. In your homework, write x³/3 + C."],
      },
      {
        model: "nspire",
        label: "definite integral",
        steps: [
          step("Type the same, with the limits 0 and 1 at the end.", nspireKeysFor("integral(x^2›,x,0,1)⏎")),
        ],
        expect: ["integral(x^2,x,0,1) 1/3"],
      },
    ],
    tips: ["To check an antiderivative, take its derivative. You should get your function back."],
    related: ["numeric-integral", "symbolic-derivative", "area-under-curve"],
  },
  {
    id: "limits",
    title: "Find a limit",
    course: "calculus",
    summary: "See which value a function comes close to, even where it has none itself.",
    tags: ["limits", "lim", "infinity", "approach", "undefined", "hole", "asymptote", "L'Hôpital"],
    intro: [
      "At x = 1 the fraction (x² − 1)/(x − 1) is 0/0, so it has no value there. Close to 1, though, it is close to 2. That is its limit.",
      "Classic CAS finds limits exactly. On other models you can try a value close by.",
    ],
    methods: [
      {
        model: "nspire",
        label: "exact limit",
        steps: [
          step(
            "Type limit and, in parentheses, the fraction, its variable x and 1, the point that x comes close to.",
            nspireKeysFor("limit((x^2›-1)/(x-1),x,1)⏎"),
          ),
        ],
        expect: ["limit((x^2−1)/(x−1),x,1) 2"],
      },
      {
        model: "nspire",
        label: "limit at infinity",
        steps: [
          step(
            "Take (3x + 1)/(x − 2) and let x grow without end: type ∞ as the point.",
            nspireKeysFor("limit((3x+1)/(x-2),x,∞)⏎"),
          ),
        ],
        expect: ["limit((3x+1)/(x−2),x,∞) 3"],
      },
      {
        model: "ti84",
        label: "trying a nearby value",
        steps: [
          step("Store 1.001 in X. That is close to 1, but not 1 itself.", "1 dot 0 0 1 sto alpha sto enter"),
          step(
            "Work out the fraction for this X. The answer is close to 2.",
            "lparen alpha sto sq sub 1 rparen div lparen alpha sto sub 1 rparen enter",
          ),
        ],
        expect: ["(X²−1)/(X−1) 2.001"],
      },
    ],
    tips: [
      "Try a value on the other side too, such as 0.999. If the two answers don't come close to each other, there is no limit.",
      "A nearby value gives you a good idea of the limit, but it proves nothing.",
    ],
    related: ["symbolic-derivative", "table-of-values"],
  },
];
