/*
 * Holds the guides on logarithms to base 10, to base e and to other bases, and on exponential
 * growth, as plain data. Each guide works the same example through on several models: a step pairs
 * a sentence for the reader with the keys to press, and expect gives the results in that model's
 * own number format. The steps of a method run in order on one calculator, and a later one may use
 * what an earlier one left behind. No key string opens an app or clears anything first, so the
 * keys count on a calculator that is ready to calculate.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";

/**
 * Keep each rparen before div: log(32)/log(2) is 1.505 / 0.301 = 5, but an open bracket would take
 * in the division and give log(32/log(2)), about 2.03. The hp models work on a stack. In 3 2 log 2
 * log div no enter is needed, because digits typed after a function push its result up; 1.04 and
 * 10 need one, or their digits would run together. On hp15c and hp42s, going back from log 1000
 * uses the 3 still on the stack. On nspire, ctrl enter asks for a decimal where plain enter could
 * leave ln(10) exact; 1.04 is a decimal already.
 */
export const logarithms: readonly Guide[] = [
  {
    id: "logarithms",
    title: "Use logarithms",
    course: "precalc",
    summary: "Find the power of 10 that gives a number, and go back again.",
    tags: ["log", "base 10", "common logarithm", "10ˣ", "antilog", "exponent"],
    intro: [
      "The logarithm of a number says which power of 10 it is. 1000 is 10³, so log 1000 = 3.",
      "The way back is 10 to that power: 10³ = 1000.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Work out log 1000.", "log 1 0 0 0 rparen enter"),
          step("Go back: work out 10³.", "2nd log 3 rparen enter"),
        ],
        expect: ["log(1000) 3", "10^(3) 1000"],
      },
      {
        model: "ti30",
        steps: [
          step("Work out log 1000.", "log 1 0 0 0 rparen enter"),
          step("Go back: work out 10³.", "2nd log 3 enter"),
        ],
        expect: ["10^3 1000"],
      },
      {
        model: "casio991",
        steps: [
          step("Work out log 1000. It is 3.", "log 1 0 0 0 rparen eq"),
          step("Go back: work out 10³.", "shift log 3 eq"),
        ],
        expect: ["10^3 1000"],
      },
      {
        model: "casiocg",
        steps: [
          step("Work out log 1000.", "log 1 0 0 0 rparen exe"),
          step("Go back: work out 10³.", "shift log 3 exe"),
        ],
        expect: ["log(1000) 3", "10^3 1000"],
      },
      {
        model: "nspire",
        steps: [
          step("Work out log 1000.", "log 1 0 0 0 rparen enter"),
          step("Go back: work out 10³.", "ctrl log 3 enter"),
        ],
        expect: ["log(1000) 3", "10^3 1000"],
      },
      {
        model: "hp15c",
        steps: [
          step("Key in 1000 and take its logarithm. It is 3.", "1 0 0 0 g 10x"),
          step("Go back: raise 10 to this power.", "10x"),
        ],
        expect: ["1,000.0000"],
      },
      {
        model: "hp42s",
        steps: [
          step("Key in 1000 and take its logarithm. It is 3.", "1 0 0 0 log"),
          step("Go back: raise 10 to this power.", "shift log"),
        ],
        expect: ["x: 1,000.0000"],
      },
      {
        model: "hp48",
        steps: [step("Key in 1000 and take its logarithm.", "1 0 0 0 rshift sin")],
        expect: ["1: 3"],
        notes: ["10ˣ takes you back. It is the shifted function of the cosine key."],
      },
    ],
    tips: [
      "Numbers between 0 and 1 have a negative logarithm: log 0.01 = −2.",
      "0 and negative numbers have no real logarithm.",
    ],
    related: ["natural-log-and-e", "change-of-base"],
  },
  {
    id: "natural-log-and-e",
    title: "Use the natural logarithm and e",
    course: "precalc",
    summary: "Work with ln and with powers of e.",
    tags: ["ln", "eˣ", "exponential function", "Euler's number", "2.718", "base e"],
    intro: [
      "The number e is about 2.718. The natural logarithm ln says which power of e a number is.",
      "The examples are ln 10, about 2.303, and e², about 7.389.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Work out ln 10.", "ln 1 0 rparen enter"),
          step("Work out e².", "2nd ln 2 rparen enter"),
        ],
        expect: ["ln(10) 2.302585093", "e^(2) 7.389056099"],
      },
      {
        model: "ti30",
        steps: [
          step("Work out ln 10. It is about 2.303.", "ln 1 0 rparen enter"),
          step("Work out e².", "2nd ln 2 enter"),
        ],
        expect: ["e^2 7.389056099"],
      },
      {
        model: "casio991",
        steps: [
          step("Work out ln 10. It is about 2.303.", "ln 1 0 rparen eq"),
          step("Work out e².", "shift ln 2 eq"),
        ],
        expect: ["e^2 7.389056099"],
      },
      {
        model: "casiocg",
        steps: [step("Work out ln 10.", "ln 1 0 rparen exe"), step("Work out e².", "shift ln 2 exe")],
        expect: ["ln(10) 2.302585093", "e^2 7.389056099"],
      },
      {
        model: "nspire",
        steps: [
          step("Work out ln 10 as a decimal.", "ln 1 0 rparen ctrl enter"),
          step("Work out e² as a decimal.", "ctrl ln 2 ctrl enter"),
        ],
        expect: ["ln(10) 2.30259", "e^2 7.38906"],
      },
      {
        model: "hp15c",
        steps: [
          step("Key in 10 and take ln. It is about 2.303.", "1 0 g ex"),
          step("Key in 2 and raise e to this power.", "2 ex"),
        ],
        expect: ["7.3891"],
      },
      {
        model: "hp42s",
        steps: [step("Take ln of 10, then raise e to the power of 2.", "1 0 ln 2 shift ln")],
        expect: ["y: 2.3026", "x: 7.3891"],
      },
      {
        model: "hp48",
        steps: [step("Key in 10 and take ln.", "1 0 rshift pow")],
        expect: ["1: 2.30258509299"],
        notes: ["eˣ is on the same key, with the other shift key."],
      },
    ],
    tips: [
      "ln and eˣ undo each other: ln(e²) = 2.",
      "Don't mix up ln and log. The first belongs to e, the second to 10.",
    ],
    related: ["logarithms", "exponential-growth"],
  },
  {
    id: "change-of-base",
    title: "Find a logarithm to any base",
    course: "precalc",
    summary: "Work out logarithms to base 2, or to any other base.",
    tags: ["log base 2", "logBASE", "base formula", "binary logarithm", "doublings"],
    intro: [
      "Not every model has a key for other bases. Divide two logarithms instead: log₂ 32 = log 32 / log 2.",
      "32 is 2 × 2 × 2 × 2 × 2, so the answer is 5.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [step("Divide log 32 by log 2.", "log 3 2 rparen div log 2 rparen enter")],
        expect: ["log(32)/log(2) 5"],
      },
      {
        model: "ti30",
        steps: [step("Divide log 32 by log 2.", "log 3 2 rparen div log 2 rparen enter")],
        expect: ["log(32)÷log(2) 5"],
      },
      {
        model: "casio991",
        steps: [
          step("Fill in the base, 2, then the number, 32.", "logb 2 right 3 2"),
          step("Work it out.", "eq"),
        ],
        expect: ["log_2(32) 5"],
      },
      {
        model: "casiocg",
        steps: [step("Divide log 32 by log 2.", "log 3 2 rparen div log 2 rparen exe")],
        expect: ["log(32)÷log(2) 5"],
        notes: ["There is also a template with a place for the base: logab in the CALC menu under OPTN."],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Choose the logarithm from the templates. Fill in the base, 2, then the number, 32.",
            "templates 6 2 right 3 2 enter",
          ),
        ],
        expect: ["log_2(32) 5"],
      },
      {
        model: "hp15c",
        steps: [step("Divide log 32 by log 2.", "3 2 g 10x 2 g 10x div")],
        expect: ["5.0000"],
      },
      {
        model: "hp42s",
        steps: [step("Divide log 32 by log 2.", "3 2 log 2 log div")],
        expect: ["x: 5.0000"],
      },
      {
        model: "hp48",
        steps: [step("Divide log 32 by log 2.", "3 2 rshift sin 2 rshift sin div")],
        expect: ["1: 5"],
      },
    ],
    tips: ["ln does the same job: ln 32 / ln 2 is 5 too. Use one of the two for both numbers."],
    related: ["logarithms", "natural-log-and-e"],
  },
  {
    id: "exponential-growth",
    title: "Calculate exponential growth",
    course: "precalc",
    summary: "See how much something grows at a fixed rate, and how long it takes to double.",
    tags: ["growth rate", "doubling time", "population", "percent per year", "decay"],
    intro: [
      "A village has 500 people and grows by 4% a year. Each year multiplies the number by 1.04, so after 10 years it is 500 × 1.04¹⁰, about 740.",
      "It has doubled when 1.04 to the power of t is 2. That gives t = ln 2 / ln 1.04, about 17.7 years.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Find the number after 10 years.", "5 0 0 mul 1 dot 0 4 pow 1 0 enter"),
          step("Find the doubling time.", "ln 2 rparen div ln 1 dot 0 4 rparen enter"),
        ],
        expect: ["500*1.04^10 740.1221425", "ln(2)/ln(1.04) 17.67298769"],
      },
      {
        model: "ti30",
        steps: [
          step(
            "Find the number after 10 years, then the doubling time.",
            "5 0 0 mul 1 dot 0 4 pow 1 0 enter ln 2 rparen div ln 1 dot 0 4 rparen enter",
          ),
        ],
        expect: ["740.1221425", "ln(2)÷ln(1.04) 17.67298769"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Find the number after 10 years. It is about 740. Then find the doubling time.",
            "5 0 0 mul 1 dot 0 4 pow 1 0 eq ln 2 rparen div ln 1 dot 0 4 rparen eq",
          ),
        ],
        expect: ["ln(2)÷ln(1.04) 17.67298769"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Find the number after 10 years, then the doubling time.",
            "5 0 0 mul 1 dot 0 4 pow 1 0 exe ln 2 rparen div ln 1 dot 0 4 rparen exe",
          ),
        ],
        expect: ["500×1.04^(10) 740.1221425", "ln(2)÷ln(1.04) 17.67298769"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Find the number after 10 years, then the doubling time.",
            "5 0 0 mul 1 dot 0 4 pow 1 0 enter ln 2 rparen div ln 1 dot 0 4 rparen enter",
          ),
        ],
        expect: ["500·1.04^(10) 740.122", "ln(2)/ln(1.04) 17.673"],
      },
      {
        model: "hp15c",
        steps: [
          step(
            "Raise 1.04 to the power of 10 and multiply by 500. It is about 740.",
            "1 dot 0 4 enter 1 0 yx 5 0 0 mul",
          ),
          step("Divide ln 2 by ln 1.04 for the doubling time.", "2 g ex 1 dot 0 4 g ex div"),
        ],
        expect: ["17.6730"],
      },
      {
        model: "hp42s",
        steps: [
          step(
            "Raise 1.04 to the power of 10 and multiply by 500.",
            "1 dot 0 4 enter 1 0 shift inv 5 0 0 mul",
          ),
          step("Divide ln 2 by ln 1.04 for the doubling time.", "2 ln 1 dot 0 4 ln div"),
        ],
        expect: ["y: 740.1221", "x: 17.6730"],
      },
      {
        model: "hp48",
        steps: [
          step("Raise 1.04 to the power of 10 and multiply by 500.", "1 dot 0 4 enter 1 0 pow 5 0 0 mul"),
          step("Divide ln 2 by ln 1.04 for the doubling time.", "2 rshift pow 1 dot 0 4 rshift pow div"),
        ],
        expect: ["2: 740.12214246", "1: 17.6729876851"],
      },
    ],
    tips: [
      "If something shrinks by 4% a year, multiply by 0.96 instead.",
      "For a quick guess, divide 70 by the rate: 70 / 4 gives 17.5 years.",
    ],
    related: ["natural-log-and-e", "compound-interest"],
  },
];
