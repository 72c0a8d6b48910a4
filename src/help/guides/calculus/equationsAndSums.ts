/*
 * Defines seven calculus guides that pair explanations with key sequences for particular
 * calculator models. Each method names a model, lists steps built from a sentence and its keys,
 * and gives in expect the screen text that those keys lead to. Keys reach step either as one
 * string of names separated by spaces or as an array, which is the form used with nspireKeysFor.
 * Steps within a method run in order on the same calculator, so later ones rely on what earlier
 * ones left in the entry line, the stack, the last answer or program memory. Shared openings come
 * from the writing helpers.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { nspireKeysFor } from "../../writing/nspireKeys.ts";
import { openers } from "../../writing/openers.ts";
import { HP15C_PROGRAM_END, WRITE_FX_PROGRAM } from "../../writing/programKeys.ts";

/**
 * These are key strings that go at the front of a sequence, so that it starts from a known state.
 * emptySolver precedes typing x² − 2 in the solver, newProgram precedes the label and body of a
 * program, and noValueInX precedes formulas that must keep X as a letter. Each is placed in a
 * template string with a space after it, because key names are separated by spaces; without that
 * space its last key would run into the next one. When a program is written, HP15C_PROGRAM_END
 * closes what newProgram opened, and only then do the guesses or limits follow.
 */
const { ti84, hp15c, hp48 } = openers;

// Else a number that the student stored in x would stand in the answer in place of x.
const freeX = ["menu", "1", "2", ...nspireKeysFor("x⏎")];

/**
 * Prose, keys and expect must agree, so changing a number means changing all three. In
 * tangent-line, the second ti84 step reads the last answer: the slope 6 gives 3² − 3 × 6 = −9, and
 * swapping the steps would break that. In rpn-integrate, x³ ÷ 3 − 2x gives 72 − 12 = 60 at 6 and
 * 243 − 18 = 225 at 9. WRITE_FX_PROGRAM is already a complete step, and the hp42s step after it
 * needs the FX program. In nspire text, › leaves the exponent; without it, −5x would join the
 * power in x^2›-5x. Labels tell apart methods that share a model.
 */
export const equationsAndSums: readonly Guide[] = [
  {
    id: "numeric-solver",
    title: "Solve an equation from a first guess",
    course: "calculus",
    summary: "Give the calculator a starting value and let it search for a solution.",
    tags: ["solver", "solve", "root", "zero", "guess", "equation", "newton"],
    intro: [
      "Many equations can't be solved by hand. The solver starts from your guess and comes closer and closer to a solution.",
      "Here it solves x² = 2. The answer is √2, about 1.4142.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Open the solver and type x² − 2. It looks for the x that makes this 0.",
            `${ti84.emptySolver} alpha sto sq sub 2 enter`,
          ),
          step("Type 1 as your guess.", "1"),
          step("Solve.", "alpha enter"),
        ],
        expect: ["X=1.414213562"],
      },
      {
        model: "casio991",
        steps: [
          step("Type x² = 2. Its equals sign stands above CALC.", "alpha rparen sq alpha calc 2"),
          step("Choose SOLVE, type 1 as your guess and solve.", "shift calc 1 eq"),
        ],
        expect: ["x=1.414213562"],
        notes: [
          "L−R shows how far apart the two sides still are. 0 means that the solution fits. Before you type another equation, press AC twice, or it joins this one.",
        ],
      },
      {
        model: "hp15c",
        steps: [
          step(
            "Write a short program with the label 1 that works out x² − 2.",
            `${hp15c.newProgram} f sst 1 g sqrt 2 sub ${HP15C_PROGRAM_END}`,
          ),
          step("Key in two guesses, 1 and 2, and solve program 1.", "1 enter 2 f div 1"),
        ],
        expect: ["1.4142"],
        result: "1.4142: this is x, the root of 2.",
      },
      {
        model: "hp42s",
        steps: [
          WRITE_FX_PROGRAM,
          step(
            "Open the solver, choose FX, store the guess 1 in X and solve for X.",
            "shift 7 sigma 1 sigma sigma",
          ),
        ],
        expect: ["X=1.4142"],
        notes: ["If the menu shows other programs before FX, press the key below FX instead."],
      },
    ],
    tips: [
      "The solver finds one solution at a time. Start from −1 to find the other one, −1.4142.",
      "Not sure where to start? Draw the graph and look where it crosses the x-axis.",
    ],
    related: ["find-zeros", "solve-symbolically", "rpn-solve-with-program"],
  },
  {
    id: "tangent-line",
    title: "Find the equation of a tangent",
    course: "calculus",
    summary: "Work out the line that touches a curve at one point.",
    tags: ["tangent", "line", "slope", "touch", "linear approximation", "derivative"],
    intro: [
      "A tangent touches the curve and is as steep as the curve at that point. For y = x² at x = 3, the point is (3, 9) and the slope is 6.",
      "A line has the equation y = mx + b. You know the slope m, and b is 9 − 3 × 6 = −9. So the tangent is y = 6x − 9.",
    ],
    methods: [
      {
        model: "nspire",
        steps: [
          step(
            "Make sure that x holds no number. Then multiply the slope at x = 3 by (x − 3), add 9 and expand the result.",
            [...freeX, ...nspireKeysFor("expand(d(x^2›,x=3)*(x-3)+9)⏎")],
          ),
        ],
        expect: ["expand(d(x^2,x=3)·(x−3)+9) 6·x-9"],
      },
      {
        model: "ti84",
        steps: [
          step(
            "Find the slope at x = 3 with nDeriv(.",
            "math 8 alpha sto sq comma alpha sto comma 3 rparen enter",
          ),
          step("Take 3 times this slope away from 3². That gives b.", "3 sq sub 3 2nd neg enter"),
        ],
        expect: ["nDeriv(X²,X,3) 6", "3²−3Ans ⁻9"],
        result: "6 and ⁻9: the slope is 6 and b is −9, so the tangent is y = 6x − 9.",
      },
      {
        model: "casiocg",
        steps: [
          step("Find the slope at x = 3 with d/dx.", "f4 f3 xt sq right 3 exe"),
          step(
            "Take 3 times this slope away from 3². That gives b, so the tangent is y = 6x − 9.",
            "3 sq sub 3 mul shift neg exe",
          ),
        ],
        expect: ["d/dx(X²,3) 6", "3²−3×Ans -9"],
      },
    ],
    tips: ["To check your line, draw it together with the curve. The two should touch at your point."],
    related: ["numeric-derivative", "derivative-on-graph", "slope-of-line"],
  },
  {
    id: "summation",
    title: "Work out a sum with Σ",
    course: "calculus",
    summary: "Put a row of whole numbers into an expression and add up the results.",
    tags: ["sigma", "sum", "series", "add up", "seq", "total"],
    intro: [
      "The sign Σ means: put in each whole number from the first to the last, and add the results. Here you add 1² + 2² + … + 10², which makes 385.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Choose sum( in the LIST menu, under MATH.", "2nd stat left 5"),
          step("Choose seq( under OPS. It makes the list of squares.", "2nd stat right 5"),
          step(
            "Type the expression, its variable, the first number, the last number and the step. Then work it out.",
            "alpha sto sq comma alpha sto comma 1 comma 1 0 comma 1 rparen rparen enter",
          ),
        ],
        expect: ["sum(seq(X²,X,1,10,1)) 385"],
      },
      {
        model: "casio991",
        steps: [
          step("Open the Σ template.", "shift logb"),
          step(
            "Type x², then 1 as the first number and 10 as the last.",
            "alpha rparen sq right 1 right 1 0",
          ),
          step("Work out the sum.", "eq"),
        ],
        expect: ["Σ(x²,1,10) 385"],
      },
      {
        model: "casiocg",
        steps: [
          step("Open the MATH menu and choose Σ.", "f4 f5"),
          step("Type x², then 1 as the first number and 10 as the last.", "xt sq right 1 right 1 0"),
          step("Work out the sum.", "exe"),
        ],
        expect: ["Σ(X²,1,10) 385"],
      },
      {
        model: "nspire",
        steps: [
          step("Choose the sum in the Calculus menu.", "menu 4 5"),
          step(
            "Fill the boxes: the letter k, 1, 10 and k². Then work it out.",
            "k tab 1 tab 1 0 tab k sq enter",
          ),
        ],
        expect: ["Σ(k²,k,1,10) 385"],
      },
    ],
    tips: [
      "Try a short sum first, such as 1² + 2² + 3² = 14. Then you know that you filled in everything correctly.",
    ],
    related: ["sequences-and-series", "symbolic-integral"],
  },
  {
    id: "factor-and-expand",
    title: "Factor and expand",
    course: "calculus",
    summary: "Turn a polynomial into a product, or multiply the product out again.",
    tags: ["factor", "expand", "polynomial", "brackets", "multiply out", "factorise", "cas"],
    intro: [
      "x² − 5x + 6 and (x − 2)(x − 3) are the same. As a product, it shows you at once where it is 0: at 2 and at 3.",
    ],
    methods: [
      {
        model: "nspire",
        label: "factor",
        steps: [
          step("Make sure that x holds no number, then factor x² − 5x + 6.", [
            ...freeX,
            ...nspireKeysFor("factor(x^2›-5x+6)⏎"),
          ]),
        ],
        expect: ["factor(x^2−5x+6) (x-2)·(x-3)"],
      },
      {
        model: "nspire",
        label: "expand",
        steps: [
          step("Make sure that x holds no number, then expand (x − 2)(x − 3).", [
            ...freeX,
            ...nspireKeysFor("expand((x-2)(x-3))⏎"),
          ]),
        ],
        expect: ["expand((x−2)(x−3)) x^2-5·x+6"],
      },
      {
        model: "hp48",
        label: "factor",
        steps: [
          step(
            "Make sure that X holds no number, then enter x² − 5x + 6.",
            `${hp48.noValueInX} quote alpha div pow 2 sub 5 mul alpha div add 6 enter`,
          ),
          step("Choose FACTO on the second page of the SYMB menu.", "lshift quote nxt f2"),
        ],
        expect: ["1: '(X-2)*(X-3)'"],
      },
      {
        model: "hp48",
        label: "expand",
        steps: [
          step(
            "Make sure that X holds no number, then enter (x − 2)(x − 3). The right arrow leaves the first pair of parentheses.",
            `${hp48.noValueInX} quote lshift sub alpha div sub 2 right mul lshift sub alpha div sub 3 enter`,
          ),
          step("Choose EXPAN on the second page of the SYMB menu.", "lshift quote nxt f1"),
        ],
        expect: ["1: 'X^2-5*X+6'"],
      },
    ],
    tips: ["Expand your factored answer to check it. You should get the polynomial that you began with."],
    related: ["solve-quadratic", "solve-symbolically"],
  },
  {
    id: "solve-symbolically",
    title: "Solve an equation exactly",
    course: "calculus",
    summary: "Get every solution in exact form, with roots in place of long decimals.",
    tags: ["solve", "exact", "equation", "roots", "cubic", "cas"],
    intro: [
      "The equation x² = 2 has two solutions, √2 and −√2. A model that works with letters finds both and keeps the root.",
    ],
    methods: [
      {
        model: "nspire",
        steps: [
          step(
            "Type solve and, in parentheses, the equation x² = 2 and the letter to solve for.",
            nspireKeysFor("solve(x^2›=2,x)⏎"),
          ),
        ],
        expect: ["solve(x^2=2,x) x=-√2 or x=√2"],
      },
      {
        model: "nspire",
        label: "cubic equation",
        steps: [
          step("Solve x³ = 9x in the same way. It has three solutions.", nspireKeysFor("solve(x^3›=9x,x)⏎")),
        ],
        expect: ["solve(x^3=9x,x) x=-3 or x=0 or x=3"],
      },
      {
        model: "hp48",
        steps: [
          step(
            "Make sure that X holds no number, then enter the equation and the name X.",
            `${hp48.noValueInX} quote alpha div pow 2 lshift chs 2 enter quote alpha div enter`,
          ),
          step("Choose SOLVE in the SYMB menu.", "lshift quote f3"),
        ],
        expect: ["1: { 'X=-√2' 'X=√2' }"],
        result: "{ 'X=-√2' 'X=√2' }: the list holds both solutions.",
      },
    ],
    tips: ["Put a solution back into the equation to check it. Both sides should come out the same."],
    related: ["numeric-solver", "solve-quadratic", "factor-and-expand"],
  },
  {
    id: "rpn-integrate",
    title: "Integrate on an RPN model",
    course: "calculus",
    summary: "Write a function as a short program and integrate it between two limits.",
    tags: ["integral", "rpn", "program", "integrate", "area", "limits of integration"],
    intro: [
      "On RPN Scientific 15 and RPN Advanced 42 you first write the function as a program. The calculator then runs it for many values of x and adds up the results.",
      "The function here is x² − 2, from 0 to 6. By hand you need a function whose slope is x² − 2. That is x³ ÷ 3 − 2x, and from 0 to 6 it grows by 6³ ÷ 3 − 2 × 6 = 60.",
    ],
    methods: [
      {
        model: "hp15c",
        steps: [
          step(
            "Write a program with the label 2 that works out x² − 2.",
            `${hp15c.newProgram} f sst 2 g sqrt 2 sub ${HP15C_PROGRAM_END}`,
          ),
          step("Key in the limits 0 and 6, and integrate program 2.", "0 enter 6 f mul 2"),
        ],
        expect: ["60.0000"],
        result: "60.0000: the integral from 0 to 6 is 60.",
      },
      {
        model: "hp15c",
        label: "another upper limit",
        steps: [
          step(
            "Write the same program and integrate from 0 to 9. If you still have the program, begin with the limits.",
            `${hp15c.newProgram} f sst 2 g sqrt 2 sub ${HP15C_PROGRAM_END} 0 enter 9 f mul 2`,
          ),
        ],
        expect: ["225.0000"],
      },
      {
        model: "hp42s",
        steps: [
          WRITE_FX_PROGRAM,
          step(
            "Choose FX and X, set the limits 0 and 6 and the accuracy 0.01, and integrate.",
            "shift 8 sigma sigma 0 sigma 6 inv dot 0 1 sqrt xeq",
          ),
        ],
        expect: ["∫=60.0000"],
        result: "60.0000: the integral from 0 to 6 is 60.",
      },
      {
        model: "hp48",
        steps: [
          step(
            "Make sure that X holds no number, then enter the limits 0 and 6.",
            `${hp48.noValueInX} 0 enter 6 enter`,
          ),
          step(
            "Enter the function and the name X.",
            "quote alpha div pow 2 sub 2 enter quote alpha div enter",
          ),
          step("Choose ∫ in the SYMB menu.", "lshift quote f2"),
        ],
        expect: ["1: 60"],
        notes: [
          "This model needs no program. If an answer comes as a fraction, →NUM turns it into a decimal.",
        ],
      },
    ],
    tips: ["Where the function is below 0, the integral counts that part as negative."],
    related: ["numeric-integral", "rpn-solve-with-program", "rpn-keystroke-program"],
  },
];
