/*
 * Describes the Graphs page: drawing, tracing, setting the window, finding points, other curve
 * types and switching functions off. Most examples begin with an imported script that prepares an
 * empty list, because rules left on other lines would be drawn too and could change what the
 * cursor meets. stepsExample splits a longer task into pairs of words and keys, where a later step
 * carries on from the state the earlier one left. The prefixes are inserted by template strings
 * while the module loads, so those constants must have their values by then. Menu numbers here
 * belong to the Graphs page: 2 is Zoom, not Number.
 */
import type { ManualChapter } from "../../../records.ts";
import { table } from "../../../writing/builders.ts";
import {
  EMPTY_LIST_SCRIPT,
  oneStepExample,
  PARAMETRIC_SCRIPT,
  POLAR_SCRIPT,
  scriptScreen,
  stepsExample,
} from "../keys.ts";

/**
 * Starting points decide several answers. For x²−4 both zeros lie 2 away from x = 0 and the left
 * one wins, so one › first is what leads to x = 2. The curves x² and x+2 cross at −1 and 2; from x
 * = 1 the nearer is 2, but from 0 it would be −1. The standard window is set before five presses
 * of ▶ reach x = 1, and before zooming in halves 10 to 5 and 6.67 to 3.335. In x^2›-4 the › keeps
 * −4 out of the exponent, while the key x² needs none.
 */
export const graphing: ManualChapter = {
  id: "graphing",
  title: "Graphing",
  summary: "Draw curves, walk along them, and find zeros, highest and lowest points, crossings and areas.",
  sections: [
    {
      id: "graphs-page",
      title: "Draw a function",
      blocks: [
        {
          p: "{{doc}} opens the Graphs page with lines for nine functions. Type a rule with x and press {{enter}} to draw it. For an empty list press {{menu}} 5 1, then {{ctrl del}} on each line that holds a rule.",
        },
        scriptScreen("{doc}", "The list of functions. ▼ leads to f8 and f9."),
        stepsExample(
          "Draw a parabola",
          [
            [
              "Open an empty list of functions. Type x, press ^ and 2, press ▶ to leave the exponent and type −4.",
              `${EMPTY_LIST_SCRIPT}x^2›-4`,
              true,
            ],
            ["Press enter. The cursor stands on the curve at x = 0.", "⏎"],
          ],
          ["f1(x)=x^2-4", "x=0 y=-4"],
        ),
        stepsExample(
          "A stored value in the rule",
          [
            ["Type k:=3 and press enter.", "k:3⏎"],
            [
              "Open an empty list, type k×x² (x, then the key x²) and press enter. Type 2 and press enter to see y at x = 2.",
              `${EMPTY_LIST_SCRIPT}k*x²⏎2⏎`,
            ],
          ],
          ["f1(x)=3·x^2", "x=2 y=12"],
        ),
        oneStepExample(
          "Two functions",
          "Open an empty list, type x², press ▼ and type x+2. Press enter to draw both, and ▼ to go to the second.",
          `${EMPTY_LIST_SCRIPT}x²▼x+2⏎▼`,
          ["f2(x)=x+2", "x=0 y=2"],
        ),
        oneStepExample(
          "Back to the list",
          "Open an empty list, type x and press enter. Press tab to change the functions.",
          `${EMPTY_LIST_SCRIPT}x⏎{tab}`,
          ["f1(x)=x", "Graphs: Function"],
        ),
      ],
    },
    {
      id: "trace",
      title: "Walk along a curve",
      blocks: [
        {
          p: "{{left}} and {{right}} move the cursor along the curve, {{up}} and {{down}} change to another one. For a certain x, type the number and press {{enter}}.",
        },
        oneStepExample(
          "Five steps to the right",
          "Open an empty list, type x²−4 (x, then the key x²) and press enter. Press menu, 2 and 1 for the standard window, then ▶ five times.",
          `${EMPTY_LIST_SCRIPT}x²-4⏎{menu 2 1}›››››`,
          ["x=1 y=-3"],
        ),
        oneStepExample(
          "Jump to x = 3",
          "Open an empty list, type x²−4 and press enter. Type 3 and press enter.",
          `${EMPTY_LIST_SCRIPT}x²-4⏎3⏎`,
          ["x=3 y=5"],
          { formula: "f(3)=3^2-4=5" },
        ),
        oneStepExample(
          "The value at x = 5 from the menu",
          "Open an empty list, type x²−4 and press enter. Press menu, 4 and 5 for Value, type 5 and press enter.",
          `${EMPTY_LIST_SCRIPT}x²-4⏎{menu 4 5}5⏎`,
          ["x=5 y=21"],
        ),
      ],
    },
    {
      id: "window-zoom",
      title: "Choose what you see",
      blocks: [
        {
          p: "On the Graphs page {{menu}} has eight items: Window Settings, Zoom, Trace, Analyze Graph, Graph Type, Edit Functions, Toggle Function On/Off and Delete All Functions. The standard window goes from −10 to 10 across and from −6.67 to 6.67 upwards.",
        },
        scriptScreen("{doc}x^2›⏎{menu}", "The menu of the Graphs page."),
        scriptScreen("{doc}x^2›⏎{menu 1}", "The standard window."),
        stepsExample(
          "Look at x from −5 to 5",
          [
            [
              "Open an empty list, type x² and press enter. Press menu and 1, type −5 with the key (−), press enter, type 5 and press enter.",
              `${EMPTY_LIST_SCRIPT}x²⏎{menu 1}~5⏎5⏎`,
              true,
            ],
            [
              "Press enter four times: the graph is drawn. Press menu and 1 to see the new window.",
              "{enter enter enter enter menu 1}",
            ],
          ],
          ["XMin=-5", "XMax=5"],
        ),
        table(
          ["Zoom", "What you see then"],
          [
            ["Standard", "−10 to 10 across, −6.67 to 6.67 upwards"],
            ["Trig", "A full turn to each side, −4 to 4 upwards"],
            ["Fit", "The same width, as high as the curves"],
            ["In", "Half the width and half the height"],
            ["Out", "Twice the width and twice the height"],
            ["Square", "The same width, with equal units on both axes: circles are round"],
            ["Decimal", "−15.9 to 15.9 across, −10.6 to 10.6 upwards"],
          ],
        ),
        stepsExample(
          "A window for sine and cosine",
          [
            [
              "Open an empty list, type sin(x) and press enter. Press menu, 2 and 2 for Trig.",
              `${EMPTY_LIST_SCRIPT}sin(x)⏎{menu 2 2}`,
              true,
            ],
          ],
          ["f1(x)=sin(x)"],
        ),
        oneStepExample(
          "Zoom in",
          "Open an empty list, type x², press enter, then menu, 2 and 1 for the standard window. Press menu, 2 and 4 to zoom in, and menu and 1 to see the new window.",
          `${EMPTY_LIST_SCRIPT}x²⏎{menu 2 1}{menu 2 4}{menu 1}`,
          ["XMin=-5", "YMax=3.335"],
        ),
        {
          note: "XMin must be smaller than XMax, and YMin smaller than YMax. Otherwise you see Error: Invalid window, and the old window stays.",
        },
      ],
    },
    {
      id: "analyze",
      title: "Find points of a curve",
      blocks: [
        {
          p: "{{menu}} 4 finds the nearest point of the kind that you choose, beginning at the cursor. Move the cursor first when there are several.",
        },
        scriptScreen("{doc}x^2›-4⏎{menu 4}", "The menu Analyze Graph."),
        oneStepExample(
          "A zero to the right",
          "Open an empty list, type x²−4 (x, then the key x²) and press enter. Press ▶ once to begin on the right side, then menu, 4 and 1.",
          `${EMPTY_LIST_SCRIPT}x²-4⏎›{menu 4 1}`,
          ["zero x=2 y=0"],
        ),
        oneStepExample(
          "A zero from x = 0",
          "Open an empty list, type x²−4 and press enter. Press menu, 4 and 1: both zeros are equally near, and you get the left one.",
          `${EMPTY_LIST_SCRIPT}x²-4⏎{menu 4 1}`,
          ["zero x=-2 y=0"],
        ),
        oneStepExample(
          "The lowest point",
          "Open an empty list, type x²−4x+1 and press enter. Press menu, 4 and 2.",
          `${EMPTY_LIST_SCRIPT}x²-4x+1⏎{menu 4 2}`,
          ["minimum x=2 y=-3"],
          { formula: "x^2-4x+1=(x-2)^2-3" },
        ),
        oneStepExample(
          "The highest point",
          "Open an empty list, type 6x−x² and press enter. Press menu, 4 and 3.",
          `${EMPTY_LIST_SCRIPT}6x-x²⏎{menu 4 3}`,
          ["maximum x=3 y=9"],
        ),
        oneStepExample(
          "Where two curves cross",
          "Open an empty list, type x², press ▼, type x+2 and press enter. Type 1 and press enter to begin at x = 1, then press menu, 4 and 4.",
          `${EMPTY_LIST_SCRIPT}x²▼x+2⏎1⏎{menu 4 4}`,
          ["intersection x=2 y=4"],
        ),
        oneStepExample(
          "Nothing to find",
          "Open an empty list, type x² and press enter. Press menu, 4 and 3: this curve has no highest point.",
          `${EMPTY_LIST_SCRIPT}x²⏎{menu 4 3}`,
          ["No maximum found"],
        ),
        oneStepExample(
          "Where the bend changes",
          "Open an empty list, type x, press ^, 3 and ▶, type −6x² and press enter. Press menu, 4 and 6.",
          `${EMPTY_LIST_SCRIPT}x^3›-6x²⏎{menu 4 6}`,
          ["inflection x=2 y=-16"],
        ),
        oneStepExample(
          "The area below a curve",
          "Open an empty list, type x² and press enter. Press menu, 4 and 7, type 0, press enter, type 3 and press enter.",
          `${EMPTY_LIST_SCRIPT}x²⏎{menu 4 7}0⏎3⏎`,
          ["∫=9 x=3 y=9"],
          { formula: "\\int_0^3 x^2\\,dx=9" },
        ),
      ],
    },
    {
      id: "graph-types",
      title: "Parametric and polar curves",
      blocks: [
        {
          p: "{{menu}} 5 on the Graphs page changes the type. A parametric curve needs two rules with t, a polar one a rule with θ. Your other functions are kept.",
        },
        {
          math: "x=\\cos t \\qquad y=\\sin t \\qquad 0\\le t\\le 2\\pi",
          caption: "A circle with the radius 1.",
        },
        stepsExample(
          "Draw a circle",
          [
            [
              "Press doc, then menu, 5 and 2 for Parametric. Empty the first two lines with ctrl and del.",
              `${PARAMETRIC_SCRIPT}`,
            ],
            ["Type cos(t), press ▼ and type sin(t). Press enter.", "cos(t)▼sin(t)⏎"],
          ],
          ["x1(t)=cos(t)", "t=0 x=1 y=0"],
        ),
        oneStepExample(
          "Walk along the circle",
          "Open an empty parametric list, type cos(t), press ▼, type sin(t) and press enter. Press ▶ twice: t grows by π/24 each time.",
          `${PARAMETRIC_SCRIPT}cos(t)▼sin(t)⏎››`,
          ["t=0.261799"],
        ),
        {
          math: "r=2\\sin(3\\theta)",
          caption: "A rose with three leaves. r is the distance from the centre, θ the direction.",
        },
        oneStepExample(
          "Draw a rose",
          "Press doc, then menu, 5 and 3 for Polar. Empty the line with ctrl and del, type 2sin(3θ) and press enter.",
          `${POLAR_SCRIPT}2sin(3θ)⏎`,
          ["r1(θ)=2·sin(3·θ)"],
        ),
      ],
    },
    {
      id: "edit-functions",
      title: "Switch functions off",
      blocks: [
        {
          p: "{{menu}} 7 switches off the function that is selected in the list, and on again. Its rule is kept. {{menu}} 8 deletes all rules.",
        },
        oneStepExample(
          "Every function is off",
          "Open an empty list, type x, then press menu and 7. Press enter: there is nothing to draw.",
          `${EMPTY_LIST_SCRIPT}x{menu 7}⏎`,
          ["All functions are off: menu › Toggle Function On/Off"],
        ),
        {
          note: "A letter without a value in a rule gives an error, as a in a×x. Store a value in it on the Calculator page first.",
        },
      ],
    },
  ],
};
