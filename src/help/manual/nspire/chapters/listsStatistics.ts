/*
 * Holds the manual chapter on lists, summary statistics and probability distributions as one
 * constant built at load time. Its sections mix short explanations and formulas with worked
 * examples. An example states the same calculation in parallel forms: a title, an instruction for
 * the reader, a compact key script, and the output to expect, sometimes with a formula that shows
 * why. These forms are written by hand and have to agree, so a changed number must be carried
 * through the instruction, script, output and formula together.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { oneStepExample, scriptScreen } from "../keys.ts";

/**
 * The key scripts use single characters for keys: ⏎ is enter, ≈ is ctrl with enter, ~ is the key
 * (−), and a lone colon is the := of the instruction. List braces are written ⦃ ⦄ there because
 * plain braces enclose key names, as in "{menu 6}", while instructions and outputs keep plain
 * braces. The examples that read `s` store it first, so they don't depend on one another. Sample
 * and population differ in the divisor: {1,2,3,4,5} has squared deviations 4+1+0+1+4=10, so
 * varsamp gives 10/4=5/2. Argument order matters too: binompdf takes tries, chance, hits, but
 * poisspdf takes the mean before the count.
 */
export const listsStatistics: ManualChapter = {
  id: "lists-statistics",
  title: "Lists, statistics and probability",
  summary: "Calculate with lists, find mean and deviation, and work with distributions.",
  sections: [
    {
      id: "lists",
      title: "Lists",
      blocks: [
        {
          p: "A list stands in braces: {{shift lparen}} and {{shift rparen}}. A calculation with a list works on each of its values.",
        },
        oneStepExample("Multiply every value", "Type {1,2,3}×10 and press enter.", "⦃1,2,3⦄*10⏎", [
          "{10,20,30}",
        ]),
        oneStepExample(
          "Add two lists",
          "Type {1,2,3}+{4,5,6} and press enter. Both lists must have the same length.",
          "⦃1,2,3⦄+⦃4,5,6⦄⏎",
          ["{5,7,9}"],
        ),
        oneStepExample(
          "The root of every value",
          "Press ctrl and x² for the root. Type {4,9,16} and press enter.",
          "√⦃4,9,16⦄⏎",
          ["{2,3,4}"],
        ),
        oneStepExample(
          "Store a list and find its mean",
          "Type s:={7,8,3} and press enter. Type mean(s) and press enter.",
          "s:⦃7,8,3⦄⏎mean(s)⏎",
          ["mean(s)", "6"],
          { formula: "\\frac{7+8+3}{3}=6" },
        ),
        oneStepExample(
          "The first five squares",
          "Type seq(n²,n,1,5) and press enter. For n² press n and then the key x².",
          "seq(n²,n,1,5)⏎",
          ["{1,4,9,16,25}"],
        ),
        oneStepExample(
          "Add up step by step",
          "Type cumulativesum({1,2,3,4}) and press enter.",
          "cumulativesum(⦃1,2,3,4⦄)⏎",
          ["{1,3,6,10}"],
        ),
        oneStepExample("How many values", "Type dim({5,8,13}) and press enter.", "dim(⦃5,8,13⦄)⏎", ["3"]),
        {
          p: "A number in square brackets behind the name picks one value of a stored list. A number beyond the end gives Error: Invalid index.",
        },
        oneStepExample(
          "Read the second value",
          "Type s:={5,10,20} and press enter. Type s[2]÷4 and press enter.",
          "s:⦃5,10,20⦄⏎s[2]/4⏎",
          ["5/2"],
        ),
        oneStepExample(
          "Change the second value",
          "Type s:={5,8,13} and press enter, then s[2]:=9 and press enter. Type s and press enter.",
          "s:⦃5,8,13⦄⏎s[2]:9⏎s⏎",
          ["{5,9,13}"],
        ),
      ],
    },
    {
      id: "summary-stats",
      title: "Mean, median and deviation",
      blocks: [
        {
          p: "Samp divides by n − 1, for a sample. Pop divides by n, when you have all the values. These functions are in {{menu}} 6.",
        },
        {
          math: "s=\\sqrt{\\frac{\\sum(x_i-\\bar x)^2}{n-1}} \\qquad \\sigma=\\sqrt{\\frac{\\sum(x_i-\\bar x)^2}{n}}",
          caption: "The standard deviation: stDevSamp at the left, stDevPop at the right.",
        },
        scriptScreen("{menu 6}", "The first items of the menu Statistics."),
        oneStepExample("The mean", "Type mean({2,4,9}) and press enter.", "mean(⦃2,4,9⦄)⏎", ["5"]),
        oneStepExample(
          "The median",
          "Type median({9,1,4,6}) and press enter. It lies half-way between the two middle values 4 and 6.",
          "median(⦃9,1,4,6⦄)⏎",
          ["5"],
        ),
        oneStepExample(
          "The deviation of a sample",
          "Type stdevsamp({1,2,3,4,5}), then press ctrl and enter.",
          "stdevsamp(⦃1,2,3,4,5⦄)≈",
          ["1.58114"],
        ),
        oneStepExample(
          "The deviation of all values",
          "Type stdevpop({1,1,5,5}) and press enter.",
          "stdevpop(⦃1,1,5,5⦄)⏎",
          ["2"],
        ),
        oneStepExample(
          "The variance of a sample",
          "Type varsamp({1,2,3,4,5}) and press enter.",
          "varsamp(⦃1,2,3,4,5⦄)⏎",
          ["5/2"],
        ),
        oneStepExample(
          "The variance of all values",
          "Type varpop({2,4,6}) and press enter.",
          "varpop(⦃2,4,6⦄)⏎",
          ["8/3"],
        ),
        oneStepExample("Multiply all values", "Type product({2,3,7}) and press enter.", "product(⦃2,3,7⦄)⏎", [
          "42",
        ]),
        oneStepExample("The largest value", "Type max({3,11,7})+1 and press enter.", "max(⦃3,11,7⦄)+1⏎", [
          "12",
        ]),
        oneStepExample(
          "The numbers from 1 to 100",
          "Type sum(seq(n,n,1,100)) and press enter.",
          "sum(seq(n,n,1,100))⏎",
          ["5050"],
        ),
      ],
    },
    {
      id: "distributions",
      title: "Distributions",
      blocks: [
        {
          p: "Functions that end in Cdf give the chance of a range. Those that end in Pdf are for one value. All are in {{menu}} 5.",
        },
        table(
          ["Function", "Arguments", "Meaning"],
          [
            ["normCdf", "from, to, mean, deviation", "The chance of a value in this range."],
            ["normPdf", "x, mean, deviation", "The height of the bell curve at x."],
            ["invNorm", "chance, mean, deviation", "The value below which this part of all values lies."],
            ["binomPdf, binomCdf", "tries, chance, hits", "Exactly so many hits, or at most so many."],
            ["poissPdf, poissCdf", "mean, count", "Exactly so many events, or at most so many."],
            ["geomPdf, geomCdf", "chance, try", "The first hit at this try, or at this try or before."],
            ["tCdf", "from, to, degrees of freedom", "The chance of a range in Student's t distribution."],
            ["invt", "chance, degrees of freedom", "The value of t below which this part lies."],
          ],
        ),
        {
          math: "f(x)=\\frac{1}{\\sigma\\sqrt{2\\pi}}\\,e^{-\\frac{(x-\\mu)^2}{2\\sigma^2}}",
          caption:
            "The bell curve. Leave out mean and deviation, and the calculator takes \\(\\mu=0\\) and \\(\\sigma=1\\).",
        },
        oneStepExample(
          "Within one deviation of the mean",
          "The mean is 70 and the deviation 10. Type normcdf(60,80,70,10) and press enter.",
          "normcdf(60,80,70,10)⏎",
          ["0.682689"],
        ),
        oneStepExample(
          "The top of the bell curve",
          "Type normpdf(0,0,1) and press enter.",
          "normpdf(0,0,1)⏎",
          ["0.398942"],
        ),
        oneStepExample(
          "Which value has 95 % below it?",
          "Type invnorm(0.95,0,1) and press enter.",
          "invnorm(0.95,0,1)⏎",
          ["1.64485"],
        ),
        oneStepExample(
          "Exactly 3 heads in 10 throws",
          "Type binompdf(10,0.5,3) and press enter.",
          "binompdf(10,0.5,3)⏎",
          ["0.117188"],
          { formula: "\\binom{10}{3}\\cdot 0.5^{10}=\\frac{120}{1024}" },
        ),
        oneStepExample(
          "At most 3 heads in 10 throws",
          "Type binomcdf(10,0.5,3) and press enter.",
          "binomcdf(10,0.5,3)⏎",
          ["0.171875"],
        ),
        oneStepExample(
          "2 calls where 3 are usual",
          "On average 3 calls come in an hour. Type poisspdf(3,2) and press enter.",
          "poisspdf(3,2)⏎",
          ["0.224042"],
        ),
        oneStepExample(
          "A range of t",
          "Type tcdf(−2,2,10) with the key (−) and press enter.",
          "tcdf(~2,2,10)⏎",
          ["0.926612"],
        ),
        oneStepExample("The t value for 97.5 %", "Type invt(0.975,10) and press enter.", "invt(0.975,10)⏎", [
          "2.22814",
        ]),
      ],
    },
  ],
};
