/*
 * Builds the chapter on symbolic math as a constant object when the module loads: sections with
 * ids, each holding blocks of text, formulas, menu pages, worked examples and references. A worked
 * example takes a title, its steps and the expected display, and a step pairs the sentence for the
 * reader with the key script that carries it out. Sentence, script and result describe the same
 * act, so a change to one needs the same change in the others. The examples share the variable x,
 * and those that leave a value in it end with the common step letterAgain, because later formulas
 * need x as a letter.
 */
import type { ManualChapter } from "../../../records.ts";
import { menuPages, quotedName, SYMB_MENU, storeIn, workedExample } from "../keys.ts";

/**
 * Key script for the name 'x' as a value of its own, in quotes so that the name reaches the
 * command even while x holds a number. The commands here take the formula first and the name
 * second, so scripts put it after the formula. It must leave the name finished on the stack:
 * scripts go straight on with a command key, or with the guess 1 for ROOT, which would else be
 * typed onto the name. letterAgain reads this constant while the module loads, so the declaration
 * has to stay above it.
 */
const NAME_X = quotedName("x");

/** ROOT and STO leave a value in x, and the next formula would have a number in place of the letter. */
const letterAgain = ["Make x a letter again: enter 'x' and press PURGE.", `${NAME_X} R sto`] as const;

/**
 * Scripts reach the commands of SYMB by position: one nxt gives page 2, two give page 3, so "nxt
 * nxt f1" is ROOT, and a new menu order would break them. "R right" steps out of a bracket before
 * more is typed: without it, cos x − x would become COS(x−x), which is 1 everywhere. In the slope
 * example ∂ first gives 3*x^2, then 2 goes into x and EVAL gives 3·2² = 12; the purge comes last
 * because EVAL needs the value. The examples for sin x and cos x choose RAD first, as their
 * results hold for radians.
 */
export const algebra: ManualChapter = {
  id: "algebra",
  title: "Algebra and calculus",
  summary: "Work with letters: derivatives, integrals, equations and functions of your own.",
  sections: [
    {
      id: "expressions",
      title: "Formulas with letters",
      blocks: [
        {
          p: "Press {{quote}} and type the formula as on paper, with {{alpha}} before each letter. Write every multiplication with {{mul}}, so 2x is 2*x, and type ^ with {{pow}}.",
        },
        {
          p: "A letter stands for itself until you store a value in it. If a letter should stay one, delete its variable with {{rshift sto}}.",
        },
        workedExample(
          "Collect 2x + 3x",
          [["Press ' and type 2*x + 3*x. Press ENTER.", "quote 2 mul @x add 3 mul @x enter"]],
          ["'5*x'"],
        ),
        workedExample(
          "x² + 1 for x = 5",
          [
            [
              "Store 5 in x. Enter 'x^2+1' and press EVAL.",
              `${storeIn("5", "x")} quote @x pow 2 add 1 enter eval`,
            ],
            letterAgain,
          ],
          ["1: 26"],
        ),
      ],
    },
    {
      id: "symb-menu",
      title: "The menu SYMB",
      blocks: [
        {
          p: "Most commands take the formula first, then the name of the letter. COLLECT gathers equal parts, SIMPLIFY makes a formula shorter, and TAYLR writes it as a polynomial up to the power in level 1.",
        },
        ...menuPages(SYMB_MENU, [
          "{{lshift quote}} opens SYMB. Page 1: calculus and equations.",
          "SYMB, page 2: change the form of a formula.",
        ]),
      ],
    },
    {
      id: "derivative",
      title: "Derivative",
      blocks: [
        { math: String.raw`\frac{d}{dx}x^n=n\,x^{n-1}` },
        workedExample(
          "The derivative of x³",
          [["Enter 'x^3' and 'x'. Press ∂.", `quote @x pow 3 enter ${NAME_X} R eval`]],
          ["'3*x^2'"],
        ),
        workedExample(
          "The slope of x³ at x = 2",
          [
            [
              "Enter 'x^3' and 'x' and press ∂. Store 2 in x and press EVAL.",
              `quote @x pow 3 enter ${NAME_X} R eval ${storeIn("2", "x")} eval`,
            ],
            letterAgain,
          ],
          ["1: 12"],
        ),
        { see: ["symbolic-derivative"] },
      ],
    },
    {
      id: "integral",
      title: "Integral",
      blocks: [
        {
          p: "Enter the lower limit, the upper limit, the formula and the name. Press {{rshift quote}}.",
        },
        { math: String.raw`\int_0^1 x^2\,dx=\frac13` },
        workedExample(
          "The area under x² from 0 to 1",
          [["Enter 0, 1, 'x^2' and 'x'. Press ∫.", `0 enter 1 enter quote @x pow 2 enter ${NAME_X} R quote`]],
          ["'1/3'"],
        ),
        workedExample(
          "The area under sin x from 0 to π",
          [
            ["Press MODE and RAD.", "mode f6"],
            ["Enter 0, π, 'SIN(x)' and 'x'. Press ∫.", `0 enter R tan quote sin @x enter ${NAME_X} R quote`],
          ],
          ["1: 2"],
          { formula: String.raw`\int_0^\pi \sin x\,dx=2` },
        ),
        { see: ["symbolic-integral"] },
      ],
    },
    {
      id: "solve",
      title: "Solve equations",
      blocks: [
        {
          p: "SOLVE takes an equation and a name and lists all solutions. Type the = with {{lshift chs}}. ZEROS takes a formula and finds where it is 0.",
        },
        { math: String.raw`x^2-4=0 \;\Rightarrow\; x=-2\ \text{or}\ x=2` },
        workedExample(
          "x² − 4 = 0",
          [
            [
              "Enter 'x^2-4=0' and 'x'. Open SYMB and press SOLVE.",
              `quote @x pow 2 sub 4 L chs 0 enter ${NAME_X} ${SYMB_MENU} f3`,
            ],
          ],
          ["{ 'x=-2' 'x=2' }"],
        ),
        workedExample(
          "2x + 1 = 7",
          [
            [
              "Enter '2*x+1=7' and 'x'. In SYMB, press ISOL for a single solution.",
              `quote 2 mul @x add 1 L chs 7 enter ${NAME_X} ${SYMB_MENU} f4`,
            ],
          ],
          ["'x=3'"],
        ),
        workedExample(
          "Where x² − 5x + 6 is 0",
          [
            [
              "Enter 'x^2-5*x+6' and 'x'. In SYMB, press ZEROS.",
              `quote @x pow 2 sub 5 mul @x add 6 enter ${NAME_X} ${SYMB_MENU} f5`,
            ],
          ],
          ["{ 2 3 }"],
          { formula: "x^2-5x+6=(x-2)(x-3)" },
        ),
        { see: ["solve-symbolically"] },
      ],
    },
    {
      id: "expand-factor",
      title: "Expand and factor",
      blocks: [
        workedExample(
          "Expand (x + 1)²",
          [
            [
              "Press ' and ( ), and type x + 1. Leave the brackets with right shift and the right arrow, type ^2 and press ENTER.",
              "quote L sub @x add 1 R right pow 2 enter",
              true,
            ],
            ["Open SYMB, press NXT and EXPAN.", `${SYMB_MENU} nxt f1`],
          ],
          ["'x^2+2*x+1'"],
        ),
        workedExample(
          "Factor x² − 9",
          [
            [
              "Enter 'x^2-9'. On page 2 of SYMB, press FACTO.",
              `quote @x pow 2 sub 9 enter ${SYMB_MENU} nxt f2`,
            ],
          ],
          ["'(x-3)*(x+3)'"],
        ),
      ],
    },
    {
      id: "define",
      title: "Define a function",
      blocks: [
        {
          p: "DEFINE makes a function of your own from an equation such as 'f(x)=x^2+1'. An equation such as 'p=5' stores a value.",
        },
        workedExample(
          "f(3) for f(x) = x² + 1",
          [
            [
              "Press ', type f, ( ) and x, and leave the brackets with right shift and the right arrow. Type =x^2+1 and press ENTER.",
              "quote @f L sub @x R right L chs @x pow 2 add 1 enter",
              true,
            ],
            [
              "Open SYMB, press NXT twice and DEFIN. Enter 'f(3)' in the same way and press EVAL.",
              `${SYMB_MENU} nxt nxt f2 quote @f L sub 3 enter eval`,
            ],
          ],
          ["1: 10"],
        ),
        workedExample(
          "Store 5 in p with an equation",
          [
            [
              "Enter 'p=5'. On page 3 of SYMB press DEFIN, then VAR and F1 for the value of p.",
              `quote @p L chs 5 enter ${SYMB_MENU} nxt nxt f2 var f1`,
            ],
          ],
          ["1: 5"],
        ),
      ],
    },
    {
      id: "root",
      title: "Find a solution near a guess",
      blocks: [
        {
          p: "Some equations have no solution as a formula. ROOT finds a decimal: enter the formula, the name and a guess. It stores the solution under the name too.",
        },
        workedExample(
          "Where cos x equals x",
          [
            ["Press MODE and RAD.", "mode f6"],
            [
              "Press ' and COS, type x, and leave the bracket with right shift and the right arrow. Type − x and press ENTER.",
              "quote cos @x R right sub @x enter",
              true,
            ],
            [
              "Enter 'x' and the guess 1. On page 3 of SYMB, press ROOT.",
              `${NAME_X} 1 ${SYMB_MENU} nxt nxt f1`,
            ],
            letterAgain,
          ],
          [".739085133215"],
          { formula: String.raw`\cos x-x=0` },
        ),
      ],
    },
    {
      id: "substitute",
      title: "Put a value in place of a letter",
      blocks: [
        { p: "SUBST takes a formula and an equation such as 'x=3'. The variable x stays as it is." },
        workedExample(
          "x² + y with x = 3",
          [
            [
              "Enter 'x^2+y' and 'x=3'. On page 2 of SYMB, press SUBST.",
              `quote @x pow 2 add @y enter quote @x L chs 3 enter ${SYMB_MENU} nxt f5`,
            ],
          ],
          ["'y+9'"],
        ),
      ],
    },
  ],
};
