/*
 * Holds calculus guides as plain data, built once when the module loads. A guide explains one
 * small example, then works through it on several calculator models. Each step pairs a sentence
 * with the keys that carry it out, and the steps of a method continue from the state that the one
 * before left on the calculator. Nothing here computes a result: the numbers in the intro, the
 * keys and the lines of expect are written by hand, so a new example has to change in all three.
 */
import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { nspireKeysFor } from "../../writing/nspireKeys.ts";
import { openers } from "../../writing/openers.ts";

/**
 * The graph guides start from these openers so that old functions and plots don't end up in the
 * drawing. The text made from ti84 stops where the first function is typed, and the steps add xt
 * sq straight after it. The nDeriv( and fnInt( guides start without an opener, so they type X as
 * alpha sto and don't depend on the graph mode. With xt there, a calculator left in polar mode
 * would show θ, and the display would no longer match nDeriv(X²,X,3).
 */
const { ti84, casiocg } = openers;

// Methods of ti84 that draw nothing type X as a letter: in a polar or parametric calculator the X,T,θ,n key gives θ or T.
const emptyTi84Graph = `${ti84.functionGraphs} ${ti84.noStatisticsPlots} ${ti84.emptyFunctions}`;
/**
 * Opens the window settings, takes the standard window, goes back and draws. The keys expect the
 * list of functions on the screen with the new one already stored, which is why both guides press
 * exe after xt sq first. The exit matters because f6 means draw in that list. The standard window
 * runs from −10 to 10 both ways, so the examples fit: x² reaches 4 at the limit 2 and 9 at the
 * point x = 3. A steeper example could leave the screen.
 */
const drawInStandardWindow = "shift f3 f3 exit f6";

/**
 * By default nDeriv( takes the slope between x − 0.001 and x + 0.001. For x² at 3 that is
 * (9.006001 − 8.994001) ÷ 0.002 = 6 exactly, while x³ at 2 gives the 12.000001 of the tip. Another
 * function may therefore need inexact digits in expect. The graph guides show 8/3 rounded to
 * 2.666666667, but nspire keeps the fraction. In its line the › leaves the exponent; without it
 * the comma and the limits would land there. The ids in related may belong to guides outside this
 * array, so a renamed id has to change in other lists too.
 */
export const slopesAndAreas: readonly Guide[] = [
  {
    id: "numeric-derivative",
    title: "Find the slope at a point",
    course: "calculus",
    summary: "Let the calculator work out a derivative as a number.",
    tags: ["derivative", "nderiv", "differentiate", "how do I find the derivative", "rate of change", "d/dx"],
    intro: [
      "The derivative tells how steep a curve is at one point. Here you find it for y = x² at x = 3.",
      "By hand, the derivative of x² is 2x. At x = 3 that makes 6, so you can check the calculator.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Choose nDeriv( in the MATH menu.", "math 8"),
          step(
            "Type x², its variable X and the point 3, with commas between them.",
            "alpha sto sq comma alpha sto comma 3 rparen",
          ),
          step("Work out the slope.", "enter"),
        ],
        expect: ["nDeriv(X²,X,3) 6"],
      },
      {
        model: "casio991",
        steps: [
          step("Open the derivative template.", "shift int"),
          step("Type x², then move to the next box and type 3.", "alpha rparen sq right 3"),
          step("Work out the slope.", "eq"),
        ],
        expect: ["d/dx(x²,3) 6"],
      },
      {
        model: "casiocg",
        steps: [
          step("Open the MATH menu and choose d/dx.", "f4 f3"),
          step("Type x², then move to the next box and type 3.", "xt sq right 3"),
          step("Work out the slope.", "exe"),
        ],
        expect: ["d/dx(X²,3) 6"],
      },
    ],
    tips: [
      "Classic Graphing 84 compares two points close to yours, so the last digits can be a little off. For x³ at x = 2 it shows 12.000001, and the slope is 12.",
      "For sin, cos and tan, set the calculator to radians first. In degrees the slope comes out wrong.",
    ],
    related: ["derivative-on-graph", "symbolic-derivative", "tangent-line"],
  },
  {
    id: "numeric-integral",
    title: "Work out a definite integral",
    course: "calculus",
    summary: "Get the integral of a function between two limits as a number.",
    tags: ["integral", "integrate", "fnint", "area", "limits of integration", "definite"],
    intro: [
      "A definite integral adds up a function between two limits. Where the curve lies above the x-axis, this is the area under it.",
      "The example is x² from 0 to 3. By hand you need a function whose slope is x². That is x³ ÷ 3, and from 0 to 3 it grows by 3³ ÷ 3 = 9.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Choose fnInt( in the MATH menu.", "math 9"),
          step(
            "Type x², its variable X, the lower limit 0 and the upper limit 3, with commas between them.",
            "alpha sto sq comma alpha sto comma 0 comma 3 rparen",
          ),
          step("Work out the integral.", "enter"),
        ],
        expect: ["fnInt(X²,X,0,3) 9"],
      },
      {
        model: "casio991",
        steps: [
          step("Open the integral template.", "int"),
          step("Type x², then the lower limit 0 and the upper limit 3.", "alpha rparen sq right 0 right 3"),
          step("Work out the integral.", "eq"),
        ],
        expect: ["∫(x²,0,3) 9"],
        notes: ["For functions with sin, cos or tan, switch to radians first."],
      },
      {
        model: "casiocg",
        steps: [
          step("Open the MATH menu and choose the integral.", "f4 f4"),
          step("Type x², then the lower limit 0 and the upper limit 3.", "xt sq right 0 right 3"),
          step("Work out the integral.", "exe"),
        ],
        expect: ["∫(X²,0,3) 9"],
      },
    ],
    tips: [
      "Parts of the curve below the x-axis count as negative. If you want the whole area, work out each part by itself and add the sizes.",
    ],
    related: ["area-under-curve", "symbolic-integral", "rpn-integrate"],
  },
  {
    id: "area-under-curve",
    title: "Shade the area under a curve",
    course: "calculus",
    summary: "See an integral as an area on the graph and read its value.",
    tags: ["area", "integral", "shade", "graph", "g-solv", "calc menu"],
    intro: [
      "The graph tools can shade the area between a curve and the x-axis. They ask where it begins and where it ends.",
      "Here it is the area under y = x² from 0 to 2. Its exact size is 8/3, about 2.67.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Clear old functions and plots, then enter x².", `${emptyTi84Graph} xt sq`),
          step("Draw the graph in the standard window.", "zoom 6"),
          step(
            "Choose the integral in the CALC menu and give the limits 0 and 2.",
            "2nd trace 7 0 enter 2 enter",
          ),
        ],
        expect: ["∫f(x)dx=2.666666667"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Open the Graph app, clear old functions and enter x².",
            `${casiocg.functionGraphs} xt sq exe`,
          ),
          step("Draw the graph in the standard window.", drawInStandardWindow),
          step("Choose the integral in G-SOLV and give the limits 0 and 2.", "f5 f6 f3 0 exe 2 exe"),
        ],
        expect: ["∫dx=2.666666667"],
      },
      {
        model: "nspire",
        label: "exact value",
        steps: [
          step(
            "Type integral and, in parentheses, x², its variable x and the limits 0 and 2.",
            nspireKeysFor("integral(x^2›,x,0,2)⏎"),
          ),
        ],
        expect: ["integral(x^2,x,0,2) 8/3"],
      },
    ],
    tips: ["Choose limits that you can see on the graph. If one lies outside, change the window first."],
    related: ["numeric-integral", "find-zeros"],
  },
  {
    id: "derivative-on-graph",
    title: "Read the slope from a graph",
    course: "calculus",
    summary: "Pick a point on a curve and see how steep it is there.",
    tags: ["dy/dx", "slope", "gradient", "derivative", "trace", "graph"],
    intro: [
      "On the graph you can pick a point and ask for dy/dx, the slope of the curve there. For y = x² at x = 3 it is 6.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Clear old functions and plots, then enter x².", `${emptyTi84Graph} xt sq`),
          step("Draw the graph in the standard window.", "zoom 6"),
          step("Choose dy/dx in the CALC menu and go to x = 3.", "2nd trace 6 3 enter"),
        ],
        expect: ["dy/dx=6"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Open the Graph app, clear old functions and enter x².",
            `${casiocg.functionGraphs} xt sq exe`,
          ),
          step("Draw the graph in the standard window.", drawInStandardWindow),
          step("Choose the tangent in SKETCH and go to x = 3. The second EXE draws it.", "f4 f2 3 exe exe"),
        ],
        expect: ["dy/dx=6"],
      },
    ],
    tips: [
      "You can also move along the curve with the left and right arrows. Typing a number takes you exactly to that x.",
    ],
    related: ["numeric-derivative", "tangent-line", "set-graph-window"],
  },
];
