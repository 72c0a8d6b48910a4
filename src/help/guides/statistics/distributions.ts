/*
 * Shows, as plain data, how to get probabilities from the normal, binomial and Poisson
 * distributions, and how to go back from a probability to a value. Each method follows the same
 * path: open the distribution menu, pick a function, fill in its parameters, then calculate. The
 * parameters are typed by position, so the key string must follow the order in which that model
 * asks for them, and the sentence beside it names them in the same order. A swapped pair would
 * usually still give a number, just a wrong one, so keys, sentence and expected screen have to be
 * changed together.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";

/**
 * Parameter order is the main trap here. For the normal curve, the ti84 and nspire take μ before
 * σ, the casio991 and casiocg σ before μ. For the binomial, the first two take trials, p,
 * successes; the Casio models take successes, trials, p. For Poisson, they take the average first
 * and the number first, respectively. On the ti84 the last two enters differ in purpose: one
 * pastes the command, the next runs it. The figures can be checked by hand: three heads in ten
 * tosses is 120 ÷ 1024 = 0.1171875, and 129.4 lies 29.4 ÷ 15 = 1.96 deviations above the mean.
 */
export const distributions: readonly Guide[] = [
  {
    id: "normal-distribution",
    title: "Use the normal distribution",
    course: "statistics",
    summary: "Find how likely a value is to lie between two limits.",
    tags: ["normalcdf", "bell curve", "Gaussian", "area under the curve", "between", "IQ", "z-score"],
    intro: [
      "Many things, such as heights or test scores, gather around a mean in the shape of a bell. Here the mean μ is 100 and the standard deviation σ is 15.",
      "How many scores lie between 90 and 110? The area under the curve tells you: about 0.495, so nearly half.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Choose normalcdf( among the distributions.", "2nd vars 2"),
          step(
            "Type the limits 90 and 110, then μ = 100 and σ = 15.",
            "9 0 enter 1 1 0 enter 1 0 0 enter 1 5 enter",
          ),
          step("Paste the command and work it out.", "enter enter"),
        ],
        expect: ["normalcdf(90,110,100,15)", ".4950149249"],
      },
      {
        model: "casio991",
        steps: [
          step("Open the distributions and choose Normal CD.", "menu 7 2"),
          step("Type the limits 90 and 110, then σ = 15 and μ = 100.", "9 0 eq 1 1 0 eq 1 5 eq 1 0 0 eq"),
        ],
        expect: ["Normal CD", "p=0.4950149249"],
        notes: ["This model asks for σ before μ."],
      },
      {
        model: "casiocg",
        steps: [
          step("Open the normal distributions and choose Ncd.", "menu 2 f5 f1 f2"),
          step(
            "Type the limits 90 and 110, then σ = 15 and μ = 100, and work it out.",
            "9 0 exe 1 1 0 exe 1 5 exe 1 0 0 exe exe",
          ),
        ],
        expect: ["Normal C.D", "p=0.4950149249"],
      },
      {
        model: "nspire",
        steps: [
          step("Choose normCdf( in the probability menu.", `${openers.nspire.calculatorPage} menu 5 6`),
          step(
            "Type the limits 90 and 110, the mean 100 and the deviation 15.",
            "9 0 comma 1 1 0 comma 1 0 0 comma 1 5 rparen enter",
          ),
        ],
        expect: ["normCdf(90,110,100,15)", "0.495015"],
      },
    ],
    tips: [
      "For “more than 110”, take 110 as the lower limit and a huge number such as 10000 as the upper one.",
      "About 68% of all values lie within one σ of the mean: here between 85 and 115.",
    ],
    related: ["inverse-normal", "standard-deviation", "binomial-distribution"],
  },
  {
    id: "inverse-normal",
    title: "Find the value for a given probability",
    course: "statistics",
    summary: "Go back from an area under the normal curve to the value that bounds it.",
    tags: ["invNorm", "percentile", "quantile", "cut-off", "critical value", "bell curve"],
    intro: [
      "Test scores have the mean 100 and the standard deviation 15. Which score do 97.5% of people stay below?",
      "Now you know the area, 0.975, and look for the limit. It is about 129.4.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Choose invNorm( among the distributions.", "2nd vars 3"),
          step("Type the area 0.975, then μ = 100 and σ = 15.", "0 dot 9 7 5 enter 1 0 0 enter 1 5 enter"),
          step(
            "Count the area from the left, paste the command and work it out.",
            "left left enter down enter enter",
          ),
        ],
        expect: ["invNorm(0.975,100,15)", "129.3994598"],
      },
      {
        model: "casio991",
        steps: [
          step("Open the distributions and choose Inverse Normal.", "menu 7 3"),
          step("Type the area 0.975, then σ = 15 and μ = 100.", "0 dot 9 7 5 eq 1 5 eq 1 0 0 eq"),
        ],
        expect: ["Inverse Normal", "xInv=129.3994598"],
      },
      {
        model: "casiocg",
        steps: [
          step("Open the normal distributions and choose InvN.", "menu 2 f5 f1 f3"),
          step(
            "Count the area from the left. Type 0.975, σ = 15 and μ = 100, and work it out.",
            "f1 down 0 dot 9 7 5 exe 1 5 exe 1 0 0 exe exe",
          ),
        ],
        expect: ["Inverse Normal", "xInv=129.3994598"],
      },
      {
        model: "nspire",
        steps: [
          step("Choose invNorm( in the probability menu.", `${openers.nspire.calculatorPage} menu 5 8`),
          step(
            "Type the area 0.975, the mean 100 and the deviation 15.",
            "0 dot 9 7 5 comma 1 0 0 comma 1 5 rparen enter",
          ),
        ],
        expect: ["invNorm(0.975,100,15)", "129.399"],
      },
    ],
    tips: ["The area counts from the left. For the limit of the top 10%, type 0.9."],
    related: ["normal-distribution", "standard-deviation"],
  },
  {
    id: "binomial-distribution",
    title: "Use the binomial distribution",
    course: "statistics",
    summary: "Find the chance of a certain number of successes in repeated tries.",
    tags: ["binompdf", "binomcdf", "coin toss", "trials", "binomial probability", "yes or no", "Bernoulli"],
    intro: [
      "Toss a coin ten times. How likely are exactly three heads? Each toss is a try with the probability p = 0.5.",
      "The answer is 0.1171875, a little under 12%.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Choose binompdf( among the distributions.", "2nd vars alpha math"),
          step("Type 10 trials, p = 0.5 and 3 successes.", "1 0 enter 0 dot 5 enter 3 enter"),
          step("Paste the command and work it out.", "enter enter"),
        ],
        expect: ["binompdf(10,0.5,3)", ".1171875"],
        notes: ["The next item of the menu, binomcdf(, gives the chance of three heads or fewer."],
      },
      {
        model: "casio991",
        steps: [
          step("Open the distributions and choose Binomial PD for a single number.", "menu 7 4 2"),
          step("Type 3 successes, 10 trials and p = 0.5.", "3 eq 1 0 eq 0 dot 5 eq"),
        ],
        expect: ["Binomial PD", "p=0.1171875"],
      },
      {
        model: "casiocg",
        steps: [
          step("Open the binomial distributions and choose Bpd.", "menu 2 f5 f5 f1"),
          step("Type 3 successes, 10 trials and p = 0.5, and work it out.", "3 exe 1 0 exe 0 dot 5 exe exe"),
        ],
        expect: ["Binomial P.D", "p=0.1171875"],
      },
      {
        model: "nspire",
        steps: [
          step("Choose binomPdf( in the probability menu.", `${openers.nspire.calculatorPage} menu 5 9`),
          step("Type 10 trials, p = 0.5 and 3 successes.", "1 0 comma 0 dot 5 comma 3 rparen enter"),
        ],
        expect: ["binomPdf(10,0.5,3)", "0.117188"],
      },
    ],
    tips: [
      "Pdf or PD means exactly this number. Cdf or CD means this number or fewer.",
      "For “at least 4”, subtract “3 or fewer” from 1.",
    ],
    related: ["poisson-distribution", "normal-distribution", "permutations-combinations"],
  },
  {
    id: "poisson-distribution",
    title: "Use the Poisson distribution",
    course: "statistics",
    summary: "Find the chance of a certain number of events when you know their average.",
    tags: ["poissonpdf", "mean rate", "lambda", "events per hour", "arrivals", "rare events"],
    intro: [
      "A shop has three customers an hour on average. How likely are exactly two in the next hour?",
      "The average is all you need. It is called μ or λ, and the answer is about 0.224.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Choose poissonpdf( among the distributions.", "2nd vars alpha prgm"),
          step("Type the average 3 and the number 2.", "3 enter 2 enter"),
          step("Paste the command and work it out.", "enter enter"),
        ],
        expect: ["poissonpdf(3,2)", ".2240418077"],
      },
      {
        model: "casio991",
        steps: [
          step("Open the distributions and choose Poisson PD for a single number.", "menu 7 6 2"),
          step("Type the number 2 and the average 3.", "2 eq 3 eq"),
        ],
        expect: ["Poisson PD", "p=0.2240418077"],
      },
      {
        model: "casiocg",
        steps: [
          step("Open the Poisson distributions and choose Ppd.", "menu 2 f5 f6 f1 f1"),
          step("Type the number 2 and the average 3, and work it out.", "2 exe 3 exe exe"),
        ],
        expect: ["Poisson P.D", "p=0.2240418077"],
      },
      {
        model: "nspire",
        steps: [
          step("Choose poissPdf( in the probability menu.", `${openers.nspire.calculatorPage} menu 5 b`),
          step("Type the average 3 and the number 2.", "3 comma 2 rparen enter"),
        ],
        expect: ["poissPdf(3,2)", "0.224042"],
      },
    ],
    tips: ["The average must belong to the same stretch of time. For two hours, take 6 in place of 3."],
    related: ["binomial-distribution", "normal-distribution"],
  },
];
