/*
 * Covers the distribution functions: the menu, normal probabilities, the way back from a
 * probability to a bound, further distributions and shading. Each topic is a section constant, and
 * the chapter at the end puts them in order. Two helpers build most key sequences. formKeys opens
 * an item and types values into its first rows, so the caller can still move through the rest;
 * formResultKeys goes on with two enters, the first on Paste and the second on the home screen. It
 * fits only when the values fill every row, since otherwise the first enter would land on a row
 * instead of Paste.
 */
import type { ManualChapter, ManualSection } from "../../../records.ts";
import { example, pressed, screen, step, table } from "../../../writing/builders.ts";
import { menuItemKeys, typedEntries, typedKeysEnter, typedRows } from "../keys.ts";

/** Opens a function's form and fills its first rows; the cursor then stands on the next one. */
const formKeys = (item: string, ...values: readonly string[]): string[] =>
  pressed("2nd vars", menuItemKeys(item), typedRows(...values));

/** Fills the whole form, pastes the command and evaluates it. */
const formResultKeys = (item: string, ...values: readonly string[]): string[] =>
  pressed(formKeys(item, ...values), "enter enter");

/**
 * The first column holds the labels that formKeys and formResultKeys take as item, digits first
 * and then letters. Items are chosen by these characters, so a changed label also means changed
 * calls in the sections below. A letter takes alpha and the key that carries it: A is alpha and
 * math. Because a form keeps its values, the picture with μ = 0 and σ = 1 holds for a form where
 * nothing else was entered.
 */
const distrMenu: ManualSection = {
  id: "distr-menu",
  title: "The DISTR menu",
  blocks: [
    {
      p: "{{2nd vars}} opens the distributions, with the tabs DISTR and DRAW. Each item of DISTR asks for its values in a form. Choose Paste to write the command on the home screen, then press {{enter}} for the result. The form keeps your values for the next time.",
    },
    screen("2nd vars", "The DISTR tab. Press {{down}} for the other items."),
    screen(
      "2nd vars 2",
      "The form of normalcdf. μ = 0 and σ = 1 stand for the standard normal distribution.",
    ),
    table(
      ["Item", "Command", "Gives"],
      [
        ["1", "normalpdf(", "The height of the normal curve at x."],
        ["2", "normalcdf(", "The normal probability between two bounds."],
        [
          "3",
          "invNorm(",
          "The bound for a normal probability; Tail says whether it lies to the LEFT, in the CENTER or to the RIGHT.",
        ],
        ["4", "invT(", "The bound for a t probability to the left."],
        ["5", "tpdf(", "The height of the t curve at x."],
        ["6", "tcdf(", "The t probability between two bounds."],
        ["7", "χ²pdf(", "The height of the χ² curve at x."],
        ["8", "χ²cdf(", "The χ² probability between two bounds."],
        ["9", "Fpdf(", "The height of the F curve at x."],
        ["0", "Fcdf(", "The F probability between two bounds."],
        ["A", "binompdf(", "The probability of exactly x successes in a number of trials."],
        ["B", "binomcdf(", "The probability of at most x successes."],
        ["C", "poissonpdf(", "The probability of exactly x events when μ are expected."],
        ["D", "poissoncdf(", "The probability of at most x events."],
        ["E", "geometpdf(", "The probability that trial x is the first success."],
        ["F", "geometcdf(", "The probability of a first success by trial x."],
      ],
    ),
  ],
};

/**
 * Rows left alone are passed with down. After lower and upper the cursor stands on μ, so two downs
 * reach Paste; in normalpdf the same two follow the single x. These examples count on μ=0 and σ=1
 * in the form, as the expected normalcdf(⁻1,1,0,1) shows. The one with mean 100 fills all four
 * rows and can use formResultKeys: 130 lies (130−100)/15=2 deviations up, which gives .9772498681.
 * The first example splits pasting and evaluating into two steps to let the reader see the
 * command.
 */
const normalProbability: ManualSection = {
  id: "normal-probability",
  title: "Normal probabilities",
  blocks: [
    {
      math: String.raw`P(a\le X\le b)=\int_a^b\frac{1}{\sigma\sqrt{2\pi}}\,e^{-\frac{(x-\mu)^2}{2\sigma^2}}\,dx`,
    },
    example(
      "Within one standard deviation of the mean",
      [
        step(
          "Press 2nd and vars and choose 2:normalcdf(. Enter −1 as lower and 1 as upper, leave μ and σ, go down to Paste and press enter.",
          pressed(formKeys("2", "~1", "1"), "down down enter"),
        ),
        step("Press enter again to evaluate the command.", "enter"),
      ],
      ["normalcdf(⁻1,1,0,1)", ".6826894921"],
      { formula: String.raw`P(-1\le Z\le 1)\approx 0.683` },
    ),
    example(
      "Below 130 when the mean is 100",
      [
        step(
          "Open normalcdf( and enter −1ᴇ99 as lower, with 2nd and comma for the ᴇ: it stands for “no lower bound”. Enter 130, μ 100 and σ 15, choose Paste and press enter once more.",
          formResultKeys("2", "~1ᴇ99", "130", "100", "15"),
        ),
      ],
      [".9772498681"],
      { formula: String.raw`P(X\le 130)\approx 0.977` },
    ),
    example(
      "The height of the standard normal curve at 0",
      [
        step(
          "Open 1:normalpdf( and enter 0 as x. Leave μ and σ, choose Paste and press enter once more.",
          pressed(formKeys("1", "0"), "down down enter enter"),
        ),
      ],
      ["normalpdf(0,0,1)", ".3989422804"],
    ),
  ],
};

/**
 * After the area, three rows lie before Paste: μ, σ and Tail. That is why the first example needs
 * three downs, with Tail on LEFT. For the middle, two downs reach Tail, right moves from LEFT to
 * CENTER, and enter must select it before down goes on to Paste. An area of .95 in the center
 * leaves .025 on each side, so the bounds match the one for .975 and come back as a list in
 * braces. invT has no Tail row here, so its two values fill the form.
 */
const inverseNormal: ManualSection = {
  id: "inverse-normal",
  title: "From a probability to a bound",
  blocks: [
    example(
      "The bound with 97.5 % below it",
      [
        step(
          "Open 3:invNorm( and enter .975 as area. Leave the other rows, choose Paste and press enter once more.",
          pressed(formKeys("3", ".975"), "down down down enter enter"),
        ),
      ],
      ["invNorm(.975,0,1)", "1.959963985"],
      { formula: String.raw`P(Z\le z)=0.975\;\Rightarrow\; z\approx 1.96` },
    ),
    example(
      "The two bounds around the middle 95 %",
      [
        step(
          "Open 3:invNorm( and enter .95 as area. In the row Tail move right to CENTER and press enter, then choose Paste and press enter once more.",
          pressed(formKeys("3", ".95"), "down down right enter down enter enter"),
        ),
      ],
      ["{⁻1.959963985 1.959963985}"],
    ),
    example(
      "The same for a t distribution",
      [
        step(
          "For 10 degrees of freedom open 4:invT( and enter .975 as area and 10 as df. Choose Paste and press enter once more.",
          formResultKeys("4", ".975", "10"),
        ),
      ],
      ["invT(.975,10)", "2.228138852"],
    ),
  ],
};

/**
 * Values follow the rows of each form, so their order matters: trials, p and x for the binomial
 * items, μ before x for Poisson. Every form is filled completely, which lets formResultKeys go
 * straight to Paste. The answers can be checked by hand: 252/1024=.24609375 for exactly 5 heads,
 * 638/1024=.623046875 for at most 5, and 1−.5³=.875 for a first head within 3 tosses. The χ² range
 * starts at 0 because such a value can't be negative.
 */
const otherDistributions: ManualSection = {
  id: "other-distributions",
  title: "Binomial, Poisson and other distributions",
  blocks: [
    {
      math: String.raw`P(X=k)=\binom{n}{k}\,p^k\,(1-p)^{n-k}`,
      caption: "The probability of k successes in n trials, each with the probability p.",
    },
    example(
      "Exactly 5 heads in 10 tosses",
      [
        step(
          "Open A:binompdf( with alpha and math. Enter 10 trials, p .5 and x value 5, choose Paste and press enter once more.",
          formResultKeys("A", "10", ".5", "5"),
        ),
      ],
      ["binompdf(10,.5,5)", ".24609375"],
      { formula: String.raw`\binom{10}{5}\,0.5^{10}=0.24609375` },
    ),
    example(
      "At most 5 heads in 10 tosses",
      [
        step(
          "Open B:binomcdf( with alpha and apps. Enter the same values, choose Paste and press enter once more.",
          formResultKeys("B", "10", ".5", "5"),
        ),
      ],
      ["binomcdf(10,.5,5)", ".623046875"],
    ),
    example(
      "2 calls in an hour that brings 3 on average",
      [
        step(
          "Open C:poissonpdf( with alpha and prgm. Enter 3 as μ and 2 as x value, choose Paste and press enter once more.",
          formResultKeys("C", "3", "2"),
        ),
      ],
      ["poissonpdf(3,2)", ".2240418077"],
      { formula: String.raw`\frac{3^2}{2!}\,e^{-3}\approx 0.224` },
    ),
    example(
      "The first head within 3 tosses",
      [
        step(
          "Open F:geometcdf( with alpha and cos. Enter .5 as p and 3 as x value, choose Paste and press enter once more.",
          formResultKeys("F", ".5", "3"),
        ),
      ],
      ["geometcdf(.5,3)", ".875"],
    ),
    example(
      "A t value between −2 and 2",
      [
        step(
          "Open 6:tcdf( and enter −2 as lower, 2 as upper and 10 as df. Choose Paste and press enter once more.",
          formResultKeys("6", "~2", "2", "10"),
        ),
      ],
      ["tcdf(⁻2,2,10)", ".9266119652"],
    ),
    example(
      "A χ² value up to 3.84",
      [
        step(
          "Open 8:χ²cdf( and enter 0 as lower, 3.84 as upper and 1 as df. Choose Paste and press enter once more.",
          formResultKeys("8", "0", "3.84", "1"),
        ),
      ],
      ["χ²cdf(0,3.84,1)", ".9499564788"],
    ),
  ],
};

/**
 * The window comes first, as the curve is drawn into whatever range is set. After Xmin and Xmax a
 * single down skips Xscl; without it −.2 would land there and Ymin would get .5. ShadeNorm( brings
 * its opening bracket, so the typed text begins with the lower bound. With μ and σ left out it
 * uses the standard normal curve, and the area equals the normalcdf result for −1 to 1.
 */
const shadeArea: ManualSection = {
  id: "shade-area",
  title: "Shade an area under the curve",
  blocks: [
    {
      p: "The DRAW tab has ShadeNorm(, ShadeT(, Shadeχ²( and ShadeF(. They draw the curve and shade the area between two bounds. Type the same values in the same order as for the cdf command. Set the WINDOW screen first: the standard normal curve is only .4 high, and almost flat beyond −4 and 4.",
    },
    example(
      "The middle 68 % of the normal curve",
      [
        step(
          "Press window and enter −4 as Xmin, 4 as Xmax, −.2 as Ymin and .5 as Ymax, then leave with 2nd and mode. Choose 1:ShadeNorm( in the DRAW tab, type −1,1) and press enter.",
          pressed(
            "window",
            typedEntries("~4", "4"),
            "down",
            typedEntries("~.2", ".5"),
            "2nd mode 2nd vars right 1",
            typedKeysEnter("~1,1)"),
          ),
        ),
      ],
      ["Area=.6826894921", "low=⁻1 up=1"],
    ),
  ],
};

/**
 * The array sets the reading order. The sections are constants, so they must stand above this
 * line: it reads them while the module loads, and one declared further down would throw an error.
 */
export const distributions: ManualChapter = {
  id: "distributions",
  title: "Probability distributions",
  summary:
    "Find probabilities and bounds of the normal, t, χ², F, binomial, Poisson and geometric distributions.",
  sections: [distrMenu, normalProbability, inverseNormal, otherDistributions, shadeArea],
};
