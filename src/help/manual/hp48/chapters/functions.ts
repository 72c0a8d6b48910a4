/*
 * Builds one chapter of the manual as a single constant, with nothing calculated when it loads
 * beyond joining strings. Sections hold blocks: paragraphs, formulas, one table, and worked
 * examples. A worked example pairs a sentence for the reader with a string of key names, then
 * gives the lines expected on the display. Sentence, keys and result are written by hand, so a
 * change to one of them has to be carried into the other two. Key strings for the menu MTH start
 * from MTH_MENU and are lengthened by the page constants below, so a menu page is counted in one
 * place.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import { MTH_MENU, menuPages, workedExample } from "../keys.ts";

/** Degrees for one example: the calculator starts in radians. */
const DEGREES = "mode f5";
/**
 * The sentence that tells the reader what the keys in DEGREES do, so the two belong in the same
 * step: this one in the text, DEGREES at the front of the keys. Leave out the keys and 30 is taken
 * as radians: SIN then gives about −.988 instead of the .5 that the example promises. Leave out
 * the sentence and a reader who follows the text alone gets that wrong number. It ends with a full
 * stop but no blank, so the templates that use it add the blank themselves.
 */
const inDegrees = "Choose DEG in the menu MODE.";

/** MTH is long: the pages by what stands on them. */
const CHANCE_PAGE = `${MTH_MENU} nxt nxt`;
/**
 * Three presses of NXT lead from page 1 to page 4, since the first page needs none: the page
 * number is one more than the count of nxt. A soft key is then added after the constant, as in "1
 * … f4" for ASINH, which gives .88137358702. The number is typed before the menu is opened, so it
 * is already in the command line when the label is pressed. If a page were put in before this one,
 * the count here and the words "page 4" in the examples would both have to change.
 */
const HYPERBOLIC_PAGE = `${MTH_MENU} nxt nxt nxt`;
/**
 * Page 5, reached with four presses of NXT. The examples use f3 for D→R and f4 for R→D. They go
 * without the keys in DEGREES, because these commands name the unit they start from and the unit
 * they end in: 180 becomes 3.14159265359 and 1 becomes 57.2957795131. The soft keys depend on the
 * place of a label on the page, so a new label in front of D→R would make both examples press the
 * wrong command.
 */
const ANGLE_PAGE = `${MTH_MENU} nxt nxt nxt nxt`;
/**
 * Page 6, after five presses of NXT; its examples use f1 to f5 for →Q, →Qπ, →HMS, HMS→ and HMS+.
 * The throw of a die adds one more nxt to reach page 7, which has no constant of its own. Its
 * second step goes back through MTH_MENU and relies on that opening page 1, where f6 is CEIL,
 * although page 7 was shown last. HMS+ carries at sixty: 1.45 and 2.3 are 45 and 30 minutes,
 * together 75, so one hour is carried and the result is 4.15.
 */
const TIME_PAGE = `${MTH_MENU} nxt nxt nxt nxt nxt`;

/**
 * Expected lines copy the display, not common spelling: .5 has no zero in front, and 2 hours 30
 * minutes shows as 2.3. Results in quotes, such as '1/2', stand without "1:". Order matters for
 * division and for COMB: "10 R sin 2 R sin div" divides log 10 by log 2, and "10 enter 3" chooses
 * 3 out of 10. The captions given to menuPages follow the pages, so the seventh belongs to six
 * presses of NXT. Formulas need String.raw, because in a plain string the \f of \frac would turn
 * into a form feed.
 */
export const functions: ManualChapter = {
  id: "functions",
  title: "Functions",
  summary: "Logarithms, angles and everything in the menu MTH.",
  sections: [
    {
      id: "logs-and-exponentials",
      title: "Logarithms and exponentials",
      blocks: [
        workedExample("log 1000", [["Type 1000 and press LOG.", "1000 R sin"]], ["1: 3"]),
        workedExample(
          "10 to the power 2.5",
          [["Type 2.5 and press 10ˣ.", "2.5 R cos"]],
          ["1: 316.227766017"],
        ),
        workedExample("ln 10", [["Type 10 and press LN.", "10 R pow"]], ["1: 2.30258509299"]),
        workedExample(
          "The number e",
          [["Type 1 and press eˣ: e to the power 1.", "1 L pow"]],
          ["1: 2.71828182846"],
        ),
        workedExample(
          "Which power of 2 is 10?",
          [["Take the logarithm of 10 and of 2. Divide the first by the second.", "10 R sin 2 R sin div"]],
          ["1: 3.32192809489"],
          { formula: String.raw`2^x=10 \;\Rightarrow\; x=\frac{\log 10}{\log 2}` },
        ),
      ],
    },
    {
      id: "trigonometry",
      title: "Sine, cosine and tangent",
      blocks: [
        {
          p: "A new calculator counts angles in radians. For degrees, press {{mode}} and DEG; RAD in the same menu brings radians back.",
        },
        workedExample("sin 30°", [[`${inDegrees} Type 30 and press SIN.`, `${DEGREES} 30 sin`]], ["1: .5"]),
        workedExample(
          "cos 120°",
          [[`${inDegrees} Type 120 and press COS.`, `${DEGREES} 120 cos`]],
          ["1: -.5"],
        ),
        workedExample("tan 45°", [[`${inDegrees} Type 45 and press TAN.`, `${DEGREES} 45 tan`]], ["1: 1"]),
        workedExample(
          "The angle whose sine is 0.5",
          [[`${inDegrees} Type .5 and press ASIN.`, `${DEGREES} .5 L sin`]],
          ["1: 30"],
        ),
        workedExample(
          "The sine of 1 radian",
          [["Choose RAD in the menu MODE. Type 1 and press SIN.", "mode f6 1 sin"]],
          ["1: .841470984808"],
        ),
        workedExample(
          "sin(π/6), exactly",
          [["Choose RAD in the menu MODE. Press π, divide by 6 and press SIN.", "mode f6 R tan 6 div sin"]],
          ["'1/2'"],
        ),
      ],
    },
    {
      id: "right-triangle",
      title: "A right-angled triangle",
      blocks: [
        { math: String.raw`c=\sqrt{a^2+b^2}` },
        workedExample(
          "The longest side for 3 and 4",
          [["Square 3 and 4, each with x². Add, then press √x.", "3 L sqrt 4 L sqrt add sqrt"]],
          ["1: 5"],
        ),
        workedExample(
          "The angle opposite the side 3",
          [[`${inDegrees} Divide 3 by 4 and press ATAN.`, `${DEGREES} 3 enter 4 div L tan`]],
          ["1: 36.8698976458"],
        ),
      ],
    },
    {
      id: "mth-menu",
      title: "The menu MTH",
      blocks: [
        ...menuPages(MTH_MENU, [
          "{{lshift apps}} opens MTH. Page 1: signs and whole numbers.",
          "MTH, page 2: remainder, smaller, larger and percent.",
          "MTH, page 3: chance, roots and rounding.",
          "MTH, page 4: hyperbolic functions.",
          "MTH, page 5: angles and limits.",
          "MTH, page 6: fractions and time.",
          "MTH, page 7: random numbers.",
        ]),
        table(
          ["Command", "What it gives"],
          [
            ["ABS", "The value without its sign"],
            ["SIGN", "1 for a positive number, −1 for a negative one, 0 for 0"],
            ["IP, FP", "The whole part, the decimals"],
            ["FLOOR, CEIL", "The next whole number below, above"],
            ["MOD", "The remainder of level 2 divided by level 1"],
            ["MIN, MAX", "The smaller, the larger of two numbers"],
            ["%", "Level 1 percent of level 2"],
            ["%T", "How many percent level 1 is of level 2"],
            ["%CH", "The change from level 2 to level 1, in percent"],
            ["!", "Factorial"],
            ["COMB, PERM", "Ways to choose level 1 things out of level 2: in any order, in order"],
            ["XROOT", "The root of level 2 that level 1 names"],
            ["RND", "Level 2 rounded to the decimals in level 1"],
            ["INV", "One divided by level 1"],
            ["SINH, COSH, TANH", "Hyperbolic functions"],
            ["ASINH, ACOSH, ATANH", "Their inverses"],
            ["LNP1, EXPM", "ln(1 + x) and eˣ − 1, exact also for a tiny x"],
            ["D→R, R→D", "Degrees into radians, radians into degrees"],
            ["MAXR, MINR", "The largest and the smallest positive number"],
            ["→Q, →Qπ", "A decimal as a fraction, as a fraction of π"],
            ["→HMS, HMS→", "Hours into hours and minutes, and back"],
            ["HMS+, HMS-", "Adds, subtracts hours and minutes"],
            ["RAND", "A random number between 0 and 1"],
            ["RDZ", "Starts the random numbers anew from level 1"],
          ],
        ),
        workedExample(
          "SIGN of −4",
          [["Type 4 and +/−. Open MTH and press SIGN.", `-4 ${MTH_MENU} f2`]],
          ["1: -1"],
        ),
        workedExample(
          "IP: the whole part of −3.7",
          [["Type 3.7 and +/−. In MTH, press IP.", `-3.7 ${MTH_MENU} f3`]],
          ["1: -3"],
        ),
        workedExample(
          "FP: the decimals of −3.7",
          [["Type 3.7 and +/−. In MTH, press FP.", `-3.7 ${MTH_MENU} f4`]],
          ["1: -.7"],
        ),
        workedExample(
          "FLOOR: the whole number below −3.7",
          [["Type 3.7 and +/−. In MTH, press FLOOR.", `-3.7 ${MTH_MENU} f5`]],
          ["1: -4"],
        ),
        workedExample(
          "CEIL: the whole number above 3.2",
          [["Type 3.2. In MTH, press CEIL.", `3.2 ${MTH_MENU} f6`]],
          ["1: 4"],
        ),
        workedExample(
          "MAX: the larger of 4 and 9",
          [["Type 4, ENTER and 9. On page 2 of MTH, press MAX.", `4 enter 9 ${MTH_MENU} nxt f3`]],
          ["1: 9"],
        ),
        workedExample(
          "%T: how many percent 20 is of 80",
          [["Type 80, ENTER and 20. On page 2 of MTH, press %T.", `80 enter 20 ${MTH_MENU} nxt f5`]],
          ["1: 25"],
        ),
        workedExample(
          "RND: two decimals of 3.14159",
          [["Type 3.14159, ENTER and 2. On page 3 of MTH, press RND.", `3.14159 enter 2 ${CHANCE_PAGE} f5`]],
          ["1: 3.14"],
        ),
      ],
    },
    {
      id: "probability",
      title: "Count possibilities",
      blocks: [
        {
          p: "COMB counts the ways to choose k things out of n when their order doesn't matter. PERM counts them when it does.",
        },
        { math: String.raw`\binom{n}{k}=\frac{n!}{k!\,(n-k)!}` },
        workedExample(
          "In how many orders can 5 people stand?",
          [["Type 5 and press ! for the factorial.", "5 L 3"]],
          ["1: 120"],
          { formula: String.raw`5!=5\cdot4\cdot3\cdot2\cdot1` },
        ),
        workedExample(
          "Choose 3 people out of 10",
          [["Type 10, ENTER and 3. On page 3 of MTH, press COMB.", `10 enter 3 ${CHANCE_PAGE} f2`]],
          ["1: 120"],
        ),
        workedExample(
          "First, second and third place among 10",
          [["Type 10, ENTER and 3. On page 3 of MTH, press PERM.", `10 enter 3 ${CHANCE_PAGE} f3`]],
          ["1: 720"],
        ),
        workedExample(
          "Six numbers out of 49",
          [["Type 49, ENTER and 6. On page 3 of MTH, press COMB.", `49 enter 6 ${CHANCE_PAGE} f2`]],
          ["1: 13983816"],
        ),
      ],
    },
    {
      id: "fractions-time-random",
      title: "Fractions, time and random numbers",
      blocks: [
        {
          p: "A time is a number with the minutes and seconds after the point: 2.3015 means 2 hours, 30 minutes and 15 seconds.",
        },
        workedExample(
          "0.75 as a fraction",
          [["Type .75. On page 6 of MTH, press →Q.", `.75 ${TIME_PAGE} f1`]],
          ["'3/4'"],
        ),
        workedExample(
          "A decimal as a fraction of π",
          [
            [
              "Press π and →NUM for π in decimals, and divide by 3. On page 6 of MTH, press →Qπ.",
              `R tan L eval 3 div ${TIME_PAGE} f2`,
            ],
          ],
          ["'π/3'"],
        ),
        workedExample(
          "2.5 hours in hours and minutes",
          [["Type 2.5. On page 6 of MTH, press →HMS: 2 hours 30 minutes.", `2.5 ${TIME_PAGE} f3`]],
          ["1: 2.3"],
        ),
        workedExample(
          "1 hour 45 minutes in decimals",
          [["Type 1.45. On page 6 of MTH, press HMS→.", `1.45 ${TIME_PAGE} f4`]],
          ["1: 1.75"],
        ),
        workedExample(
          "1 hour 45 minutes and 2 hours 30 minutes",
          [
            [
              "Type 1.45, ENTER and 2.3. On page 6 of MTH, press HMS+: 4 hours 15 minutes.",
              `1.45 enter 2.3 ${TIME_PAGE} f5`,
            ],
          ],
          ["1: 4.15"],
        ),
        workedExample(
          "Throw a die",
          [
            [
              "On page 7 of MTH, type 1 and press RDZ, so that you get the same throw as here. Press RAND.",
              `${TIME_PAGE} nxt 1 f2 f1`,
            ],
            [
              "Multiply by 6. On page 1 of MTH, press CEIL for the next whole number.",
              `6 mul ${MTH_MENU} f6`,
            ],
          ],
          ["1: 1"],
          { notes: ["Leave out RDZ, and each throw is a surprise."] },
        ),
      ],
    },
    {
      id: "hyperbolic",
      title: "Hyperbolic functions",
      blocks: [
        { math: String.raw`\sinh x=\frac{e^x-e^{-x}}{2}\qquad \cosh x=\frac{e^x+e^{-x}}{2}` },
        workedExample(
          "sinh 1",
          [["Type 1. On page 4 of MTH, press SINH.", `1 ${HYPERBOLIC_PAGE} f1`]],
          ["1: 1.17520119364"],
        ),
        workedExample(
          "cosh 2",
          [["Type 2. On page 4 of MTH, press COSH.", `2 ${HYPERBOLIC_PAGE} f2`]],
          ["1: 3.76219569108"],
        ),
        workedExample(
          "The number whose sinh is 1",
          [["Type 1. On page 4 of MTH, press ASINH.", `1 ${HYPERBOLIC_PAGE} f4`]],
          ["1: .88137358702"],
        ),
      ],
    },
    {
      id: "angle-conversion",
      title: "Degrees and radians",
      blocks: [
        workedExample(
          "180° in radians",
          [["Type 180. On page 5 of MTH, press D→R.", `180 ${ANGLE_PAGE} f3`]],
          ["1: 3.14159265359"],
        ),
        workedExample(
          "1 radian in degrees",
          [["Type 1. On page 5 of MTH, press R→D.", `1 ${ANGLE_PAGE} f4`]],
          ["1: 57.2957795131"],
        ),
      ],
    },
  ],
};
