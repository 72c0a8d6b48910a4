/*
 * Holds worked examples on the size and form of numbers: absolute value, decimals shown, common
 * divisors and multiples, prime factors. Each guide solves one problem on several calculator
 * models, and each method pairs the sentences a learner reads with the keys to press and the text
 * expected on the display. The steps of a method build on the same calculator state, so their
 * order matters: a step that is just "enter" finishes the line typed before it. Shared key
 * sequences from openers set or restore a display mode. Guides refer to each other by id, so a
 * renamed id must change under related too.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";

/**
 * Digits are pressed one at a time: in "math right 9 1 2 comma 1 8 rparen enter" the 9 picks gcd(
 * and 1 2 types 12. For 12 and 18 the divisor is 6, so the multiple is 12 × 18 ÷ 6 = 36. The ti84
 * rounding method must finish 2/3 before it returns to FLOAT, or more digits than .67 would show.
 * The tip there counts the methods that leave two decimals on, so keep it in step with them.
 * Repeated division hands each result on as Ans: 105 ÷ 3 = 35, 35 ÷ 5 = 7, 7 ÷ 7 = 1.
 */
export const numbers: readonly Guide[] = [
  {
    id: "absolute-value",
    title: "Find an absolute value",
    course: "algebra",
    summary: "Find out how far a number is from zero.",
    tags: ["abs", "modulus", "magnitude", "distance from zero"],
    intro: ["A distance is never negative. So −8 and 8 have the same absolute value: |−8| = 8 and |8| = 8."],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Take abs( from the NUM part of the MATH menu and type −8.", "math right 1 neg 8 rparen"),
          step("Work it out.", "enter"),
        ],
        expect: ["abs(⁻8)", "8"],
      },
      {
        model: "ti30",
        steps: [step("Open the two bars, type −8 between them and work it out.", "2nd xinv neg 8 enter")],
        expect: ["|-8|", "8"],
      },
      {
        model: "casio991",
        steps: [
          step("Open the two bars and type −8 between them.", "shift hyp neg 8"),
          step("Work it out.", "eq"),
        ],
        expect: ["|-8|", "8"],
      },
      {
        model: "hp15c",
        steps: [step("Key in −8.", "8 chs"), step("Take its absolute value.", "g chs")],
        expect: ["8.0000"],
      },
    ],
    tips: [
      "The distance between two numbers is the absolute value of their difference: from 3 to −5 it is |3 − (−5)| = 8.",
    ],
    related: ["negative-numbers", "distance-between-points"],
  },
  {
    id: "rounding-and-display-format",
    title: "Choose how many decimals you see",
    course: "algebra",
    summary: "Show every answer with two decimals, the way money is written.",
    tags: [
      "how to round a number",
      "round to 1, 2 or 3 decimal places",
      "FIX",
      "float",
      "number format",
      "how do I round",
      "rounding",
    ],
    intro: [
      "2 ÷ 3 is 0.666666… With two decimals the display shows 0.67. Only the display is rounded: the calculator goes on with all its digits.",
    ],
    methods: [
      {
        model: "ti84",
        stays: true,
        steps: [
          step("In the MODE settings, choose two decimals.", openers.ti84.twoDecimals),
          step(
            "Work out 2/3. Then set the decimals back to FLOAT.",
            `2 div 3 enter ${openers.ti84.floatingDecimals}`,
          ),
        ],
        expect: ["2/3", ".67"],
        notes: ["The answer on the display stays as it is. New answers show all their digits again."],
      },
      {
        model: "casio991",
        stays: true,
        steps: [
          step("In the SETUP menu, choose Fix with two decimals.", "shift menu 3 1 2"),
          step("Enter 2 ÷ 3 and switch from the fraction to the decimal.", "2 div 3 eq sd"),
        ],
        expect: ["2÷3", "0.67"],
      },
      {
        model: "hp15c",
        stays: true,
        steps: [step("Choose FIX with two decimals.", "f 7 2"), step("Divide 2 by 3.", "2 enter 3 div")],
        expect: ["0.67"],
      },
    ],
    tips: [
      "Two of the models keep the two decimals until you change them. To go back, press f 7 4 on RPN Scientific 15, and SHIFT MENU 3 3 1 on Natural Scientific 991.",
    ],
    related: ["fraction-decimal-convert", "significant-figures"],
  },
  {
    id: "gcd-lcm",
    title: "Find the greatest common divisor and the least common multiple",
    course: "algebra",
    summary: "Find the largest number that divides 12 and 18, and the smallest that both divide.",
    tags: ["GCD", "LCM", "GCF", "HCF", "common factor", "common denominator"],
    intro: [
      "12 and 18 can both be divided by 6, and by nothing larger. The first number that stands in the times tables of both is 36.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "For the divisor, take gcd( from the NUM part of the MATH menu.",
            "math right 9 1 2 comma 1 8 rparen enter",
          ),
          step("For the multiple, take lcm( from the same menu.", "math right 8 1 2 comma 1 8 rparen enter"),
        ],
        expect: ["gcd(12,18)", "6", "lcm(12,18)", "36"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Set the normal number display. Then take GCD from the OPTN menu for the divisor: it is 6.",
            `${openers.casio991.normalNotation} optn 8 1 2 shift rparen 1 8 rparen eq`,
          ),
          step("For the multiple, take LCM from the same menu.", "optn 9 1 2 shift rparen 1 8 rparen eq"),
        ],
        expect: ["LCM(12,18)", "36"],
      },
      {
        model: "nspire",
        steps: [
          step("For the divisor, take gcd( from the Number menu.", "menu 2 5 1 2 comma 1 8 rparen enter"),
          step("For the multiple, take lcm( from the same menu.", "menu 2 6 1 2 comma 1 8 rparen enter"),
        ],
        expect: ["gcd(12,18) 6", "lcm(12,18)", "36"],
      },
    ],
    tips: [
      "Both help with fractions: divide by the GCD to reduce one, and use the LCM as the common denominator of two.",
    ],
    related: ["prime-factors", "fractions"],
  },
  {
    id: "prime-factors",
    title: "Split a number into prime factors",
    course: "algebra",
    summary: "Write 105 as a product of prime numbers.",
    tags: ["factorize", "prime factorization", "factor tree", "divisors"],
    intro: [
      "A prime number can be divided only by 1 and by itself: 2, 3, 5, 7, 11 and so on. Every whole number above 1 is a prime or a product of primes.",
    ],
    methods: [
      {
        model: "nspire",
        steps: [step("Take factor( from the Algebra menu and enter 105.", "menu 3 2 1 0 5 rparen enter")],
        expect: ["factor(105)", "3·5·7"],
        notes: ["A prime that occurs more than once gets an exponent: 60 gives 2^2·3·5."],
      },
      {
        model: "ti84",
        label: "repeated division",
        steps: [
          step(
            "Divide by the smallest prime that goes in without a remainder. 2 leaves one, 3 doesn't.",
            "1 0 5 div 3 enter",
          ),
          step("Go on with the answer, 35. Its smallest prime is 5.", "div 5 enter"),
          step("7 is a prime itself. Divide by it and you arrive at 1, so 105 = 3 × 5 × 7.", "div 7 enter"),
        ],
        expect: ["105/3 35", "Ans/5 7", "Ans/7 1"],
      },
    ],
    tips: ["You need to try only primes whose square is not larger than the number that is left."],
    related: ["gcd-lcm", "square-roots"],
  },
];
