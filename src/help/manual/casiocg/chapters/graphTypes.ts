/*
 * Builds the chapter on graphs that aren't of the form Y=: polar curves, parametric curves and
 * vertical lines. The graph type has to be chosen before a formula is typed, because the same
 * variable key then types θ, T or Y. The openings for polar and parametric graphs are therefore
 * shared steps placed first, followed by the formula, the drawing and a trace whose readout closes
 * the example.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, step } from "../../../writing/builders.ts";
import { openers } from "../../../writing/openers.ts";

/**
 * Key strings for this calculator, joined below with the window keys. The sentences beside them
 * spell out the same presses, so both must change together.
 */
const { parametricGraphs, polarGraphs } = openers.casiocg;

/**
 * Follows an opener, after a space added by the template. The exit at the end returns to the
 * function list, where the formula is typed next.
 */
const INITIAL_WINDOW_KEYS = "shift f3 f1 exit";

/**
 * Sets the window as well as the type, so that the trace begins at θ = 0, as the circle example
 * says, and not where an earlier window began.
 */
const openPolar = step(
  "Open Graph. Press F3 and F2 for r=, F2 to clear the line, and choose the INITIAL window.",
  `${polarGraphs} ${INITIAL_WINDOW_KEYS}`,
);
/**
 * Clears "lines" in the plural because a parametric curve takes a pair, Xt1 and Yt1; exe after the
 * first rule moves on to the second.
 */
const openParametric = step(
  "Open Graph. Press F3 and F3 for Parm, F2 to clear the lines, and choose the INITIAL window.",
  `${parametricGraphs} ${INITIAL_WINDOW_KEYS}`,
);

/**
 * Readouts can be checked by hand. The circle starts at r = 2cos(0) = 2, and the spiral has r = θ,
 * so 3 gives 3. For the ball, T = 2 gives X = 2 and Y = 3 − 4 ÷ 2 = 1. A number typed during a
 * trace is a value of the curve's own variable: θ, T, or y for X=, which is why the vertical line
 * takes 1 as its y and keeps X = 2.
 */
export const graphTypes: ManualChapter = {
  id: "graph-types",
  title: "Polar, parametric and X= graphs",
  summary: "Curves given by an angle, by a third variable, or by x as a function of y.",
  sections: [
    {
      id: "function-type",
      title: "Choose the type",
      blocks: [
        screen("menu 3 f3", "The four types behind TYPE."),
        {
          p: "In Graph {{f3}} sets the type of the selected line. {{xt}} then types its variable: X for Y=, θ for r=, T for Parm and Y for X=. {{f3}} {{f1}} leads back to Y=.",
        },
      ],
    },
    {
      id: "polar-graph",
      title: "Polar graphs",
      blocks: [
        {
          math: "r=2\\cos\\theta",
          caption: "The distance r from the origin for each angle θ. This curve is a circle.",
        },
        example(
          "A circle through the origin",
          [
            openPolar,
            step("Type 2, press cos and X,θ,T, and press EXE.", "2 cos xt exe"),
            step("Draw with F6 and press F1 for TRACE. The curve begins at θ = 0.", "f6 f1"),
          ],
          ["r1=2cos(θ", "θ=0 r=2"],
        ),
        example(
          "A spiral",
          [
            openPolar,
            step("Press X,θ,T for θ, then EXE.", "xt exe"),
            step("Draw with F6 and press F1. Type 3 and press EXE.", "f6 f1 3 exe"),
          ],
          ["r1=θ", "θ=3 r=3"],
        ),
      ],
    },
    {
      id: "parametric-graph",
      title: "Parametric graphs",
      blocks: [
        {
          math: "x=2\\cos T,\\qquad y=2\\sin T",
          caption: "x and y each have a rule in T. This curve is a circle with radius 2.",
        },
        example(
          "A circle with radius 2",
          [
            openParametric,
            step("Enter 2cos(T) in Xt1 and 2sin(T) in Yt1, with X,θ,T for T.", "2 cos xt exe 2 sin xt exe"),
            step("Draw with F6 and press F1. The curve begins at T = 0.", "f6 f1"),
          ],
          ["T=0", "X=2 Y=0"],
        ),
        example(
          "Where is the ball after 2 seconds?",
          [
            openParametric,
            step(
              "A ball rolls off a table: enter T in Xt1 and 3 − T² ÷ 2 in Yt1.",
              "xt exe 3 sub xt sq div 2 exe",
            ),
            step("Draw with F6 and press F1. Type 2 and press EXE.", "f6 f1 2 exe"),
          ],
          ["T=2", "X=2 Y=1"],
        ),
      ],
    },
    {
      id: "vertical-line",
      title: "Vertical lines",
      blocks: [
        example(
          "The line x = 2",
          [
            step("Open Graph. Press F3 and F4 for X=, then F2 to clear the line.", "menu 3 f3 f4 f2"),
            step("Type 2 and press EXE.", "2 exe"),
            step("Draw with F6 and press F1. Type 1 for y and press EXE.", "f6 f1 1 exe"),
          ],
          ["X1=2", "X=2 Y=1"],
        ),
      ],
    },
  ],
};
