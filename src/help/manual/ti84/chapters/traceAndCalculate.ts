/*
 * Explains as data how to read points off a graph and how to use the CALCULATE tools, from single
 * values through zeros and extremes to slopes and areas. Its examples mostly share one pattern:
 * put functions in the Y= editor, open trace or a numbered tool, then answer its prompts with a
 * number and enter. The prompts come in a fixed order, so the order of the numbers in the keys
 * carries their meaning. Instruction, keys and expected screen text describe the same run and have
 * to be changed together. Blocks with see point to other sections by chapter id and section id.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, pressed, screen, shownStep, step, table } from "../../../writing/builders.ts";
import {
  calcMenuKeys,
  parametricTypeKeys,
  polarTypeKeys,
  typedKeys,
  typedKeysEnter,
  yEditorKeys,
} from "../keys.ts";

/**
 * Item numbers depend on the graph type: 2 is zero for functions but dy/dx on parametric graphs,
 * and 3 is minimum or, on polar graphs, dr/dθ. So the type keys must come before the editor and
 * menu keys; X in the typed formulas then stands for T or θ. A tilde types the negative key, not
 * the minus. For bounded tools the numbers are left bound, right bound and guess. The guess
 * decides between two intersections: for X² and X+2, 1 leads to x = 2 and −2 to x = −1. Zooming to
 * 4 first makes two trace steps 0.1, hence Y = .01−4 = −3.99.
 */
export const traceAndCalculate: ManualChapter = {
  id: "trace-and-calculate",
  title: "Trace and the CALCULATE tools",
  summary:
    "Read points off a graph and let the calculator find zeros, extremes, crossings, slopes and areas.",
  sections: [
    {
      id: "trace",
      title: "Trace along a graph",
      blocks: [
        {
          p: "{{trace}} puts a cursor on the first function, in the middle of the window. {{left}} and {{right}} move it along the curve. The function stands above the graph, and the point below it.",
        },
        example(
          "The point in the middle",
          [
            step(
              "Type X² − 4 in Y1 and press trace. The cursor starts at x = 0.",
              pressed(yEditorKeys("X²-4"), "trace"),
            ),
          ],
          ["Y1=X²−4", "X=0 Y=⁻4"],
        ),
        example(
          "Two steps to the right",
          [
            step(
              "Type X² − 4 in Y1. Press zoom and 4, so that a step is 0.05 wide, then press trace and go right twice.",
              pressed(yEditorKeys("X²-4"), "zoom 4 trace right right"),
            ),
          ],
          ["Y1=X²−4", "X=.1 Y=⁻3.99"],
        ),
        example(
          "Jump to x = 3",
          [
            step(
              "Type X² − 4 in Y1 and press trace. Type 3 and press enter.",
              pressed(yEditorKeys("X²-4"), "trace 3 enter"),
            ),
          ],
          ["Y1=X²−4", "X=3 Y=5"],
        ),
        example(
          "Go to the next function",
          [
            step(
              "Type 2X + 1 in Y1 and 5 − X in Y2, then press trace. Go down to Y2, type 2 and press enter.",
              pressed(yEditorKeys("2X+1", "5-X"), "trace down 2 enter"),
            ),
          ],
          ["Y2=5−X", "X=2 Y=3"],
        ),
        example(
          "Use the point in a calculation",
          [
            step(
              "Type X² − 4 in Y1, press trace and jump to x = 3.",
              pressed(yEditorKeys("X²-4"), "trace 3 enter"),
            ),
            step(
              "Go back to the home screen with 2nd mode. X and Y still hold the point, so X + Y is 3 + 5.",
              pressed("2nd mode", typedKeysEnter("X+Y")),
            ),
          ],
          ["X+Y", "8"],
        ),
        {
          p: "When a statistics plot is on, {{trace}} starts on its first data point. {{down}} leads on to the functions.",
        },
        { see: ["stat-plots#trace-plot"] },
        example(
          "Bring the point to the middle",
          [
            step(
              "Type X² in Y1, press zoom and 6, then trace, and jump to x = 8. Press enter again, then window: x = 8 is now in the middle.",
              pressed(yEditorKeys("X²"), "zoom 6 trace 8 enter enter window"),
            ),
          ],
          ["Xmin=⁻2", "Xmax=18"],
        ),
      ],
    },
    {
      id: "calc-menu",
      title: "The CALCULATE menu",
      blocks: [
        {
          p: "{{2nd trace}} opens CALCULATE. Its tools work on the functions that are drawn. Each one asks for what it needs: type a number and press {{enter}}.",
        },
        screen("2nd trace", "The tools for functions."),
        table(
          ["Item", "What it finds"],
          [
            ["1:value", "The height of the graph at an x."],
            ["2:zero", "An x at which the function is 0."],
            ["3:minimum", "The lowest point between two bounds."],
            ["4:maximum", "The highest point between two bounds."],
            ["5:intersect", "A point at which two graphs meet."],
            ["6:dy/dx", "The slope at an x."],
            [
              "7:∫f(x)dx",
              "The area between the graph and the x-axis. Parts below the axis count as negative.",
            ],
          ],
        ),
        {
          p: "Parametric and polar graphs have a shorter menu: the value, the slope and the rates of change.",
        },
        { see: ["trace-and-calculate#calc-parametric-polar"] },
      ],
    },
    {
      id: "calc-value",
      title: "Find a value",
      blocks: [
        example(
          "The height of the graph at x = 3",
          [
            step(
              "Type X² − 4 in Y1. Open CALCULATE with 2nd trace, choose 1:value, type 3 and press enter.",
              pressed(yEditorKeys("X²-4"), calcMenuKeys("1"), "3 enter"),
            ),
          ],
          ["Y1=X²−4", "X=3 Y=5"],
          { formula: "f(3)=3^2-4=5" },
        ),
      ],
    },
    {
      id: "calc-zero",
      title: "Find a zero",
      blocks: [
        {
          p: String.raw`A zero, or x-intercept, is an x at which the graph meets the x-axis, so that \(f(x)=0\). You give two bounds and a guess, and the calculator searches between the bounds. Both must lie inside the window.`,
        },
        {
          diagram: {
            kind: "flow",
            caption: "The order in which the calculator asks.",
            steps: [
              "{{2nd trace}}",
              "2:zero",
              "Left bound {{enter}}",
              "Right bound {{enter}}",
              "Guess {{enter}}",
            ],
          },
        },
        example(
          "The positive zero of x² − 4",
          [
            shownStep(
              "Type X² − 4 in Y1. Open CALCULATE, choose 2:zero and enter 0 as the left bound.",
              pressed(yEditorKeys("X²-4"), calcMenuKeys("2"), "0 enter"),
            ),
            step("Enter 5 as the right bound and 3 as the guess.", "5 enter 3 enter"),
          ],
          ["Y1=X²−4", "Zero", "X=2 Y=0"],
          { formula: String.raw`x^2-4=0 \;\Rightarrow\; x=2` },
        ),
        example(
          "The negative zero of the same function",
          [
            step(
              "Type X² − 4 in Y1, press zoom and 6, and choose 2:zero. Enter −5 and 0 as the bounds and −3 as the guess, each minus with the negative key.",
              pressed(
                yEditorKeys("X²-4"),
                "zoom 6",
                calcMenuKeys("2"),
                typedKeysEnter("~5"),
                typedKeysEnter("0"),
                typedKeysEnter("~3"),
              ),
            ),
          ],
          ["Zero", "X=⁻2 Y=0"],
        ),
        example(
          "Where cos x equals x",
          [
            step(
              "Type cos(X) − X in Y1 and choose 2:zero. Enter 0 and 2 as the bounds and 1 as the guess, in radian mode.",
              pressed(yEditorKeys("cos(X)-X"), calcMenuKeys("2"), "0 enter 2 enter 1 enter"),
            ),
          ],
          ["Zero", "X=.7390851332 Y=0"],
        ),
        example(
          "No zero between the bounds",
          [
            step(
              "Type X² + 4, which is never 0, in Y1 and choose 2:zero. Search from 0 to 5 with the guess 3: there is no change of sign.",
              pressed(yEditorKeys("X²+4"), calcMenuKeys("2"), "0 enter 5 enter 3 enter"),
            ),
          ],
          ["ERR:NO SIGN CHNG"],
        ),
      ],
    },
    {
      id: "calc-min-max",
      title: "Find a minimum or a maximum",
      blocks: [
        {
          p: "3:minimum and 4:maximum ask for the same three things as 2:zero. Choose the bounds so that only one such point lies between them.",
        },
        example(
          "The vertex of a parabola, its lowest point",
          [
            step(
              "Type X² − 4X + 1 in Y1 and choose 3:minimum. Enter 0 and 5 as the bounds and 1 as the guess.",
              pressed(yEditorKeys("X²-4X+1"), calcMenuKeys("3"), "0 enter 5 enter 1 enter"),
            ),
          ],
          ["Y1=X²−4X+1", "Minimum", "X=2 Y=⁻3"],
          { formula: "x^2-4x+1=(x-2)^2-3" },
        ),
        example(
          "A parabola with its vertex at the top",
          [
            step(
              "Type 6X − X² in Y1 and choose 4:maximum. Enter 0 and 5 as the bounds and 2 as the guess.",
              pressed(yEditorKeys("6X-X²"), calcMenuKeys("4"), "0 enter 5 enter 2 enter"),
            ),
          ],
          ["Y1=6X−X²", "Maximum", "X=3 Y=9"],
          { formula: "6x-x^2=9-(x-3)^2" },
        ),
      ],
    },
    {
      id: "calc-intersect",
      title: "Find the intersection of two graphs",
      blocks: [
        {
          p: "5:intersect first asks for the two curves. With two functions press {{enter}} twice. Then it asks for a guess: type an x near the point that you want.",
        },
        example(
          "The right point of two",
          [
            step(
              "Type X² in Y1 and X + 2 in Y2, then choose 5:intersect. Press enter for each curve and enter 1 as the guess.",
              pressed(yEditorKeys("X²", "X+2"), calcMenuKeys("5"), "enter enter 1 enter"),
            ),
          ],
          ["Y2=X+2", "Intersection", "X=2 Y=4"],
          { formula: String.raw`x^2=x+2 \;\Rightarrow\; x=2 \text{ or } x=-1` },
        ),
        example(
          "The left point of the same graphs",
          [
            step(
              "Type X² in Y1 and X + 2 in Y2, then choose 5:intersect. Press enter for each curve and enter −2 as the guess.",
              pressed(yEditorKeys("X²", "X+2"), calcMenuKeys("5"), "enter enter", typedKeysEnter("~2")),
            ),
          ],
          ["Y2=X+2", "Intersection", "X=⁻1 Y=1"],
        ),
      ],
    },
    {
      id: "calc-derivative",
      title: "Find the derivative, the slope at a point",
      blocks: [
        {
          math: String.raw`f'(x)\approx\frac{f(x+0.001)-f(x-0.001)}{0.002}`,
          caption: "The slope between two points close to x, one on each side.",
        },
        {
          p: "6:dy/dx works with this estimate, so the last digits can be a little off. For x³ at 2 it shows 12.000001, where the exact slope is 12.",
        },
        example(
          "The slope of x² at 3",
          [
            step(
              "Type X² in Y1 and choose 6:dy/dx. Type 3 and press enter.",
              pressed(yEditorKeys("X²"), calcMenuKeys("6"), "3 enter"),
            ),
          ],
          ["X=3 Y=9", "dy/dx=6"],
          { formula: String.raw`f'(x)=2x \;\Rightarrow\; f'(3)=6` },
        ),
      ],
    },
    {
      id: "calc-integral",
      title: "Find an integral, the area under a graph",
      blocks: [
        example(
          "The area under x² from 0 to 3",
          [
            shownStep(
              "Type X² in Y1 and choose 7:∫f(x)dx. Enter 0 as the lower limit.",
              pressed(yEditorKeys("X²"), calcMenuKeys("7"), "0 enter"),
            ),
            step("Enter 3 as the upper limit. The area is shaded.", "3 enter"),
          ],
          ["∫f(x)dx=9"],
          { formula: String.raw`\int_0^3 x^2\,dx=9` },
        ),
        { p: "The area is also the last answer. On the home screen you can go on with it as Ans." },
        example(
          "Twice the area",
          [
            step(
              "Type X² in Y1 and choose 7:∫f(x)dx. Enter 0 and 3 as the limits.",
              pressed(yEditorKeys("X²"), calcMenuKeys("7"), "0 enter 3 enter"),
            ),
            step(
              "Go back to the home screen with 2nd mode. Press × and 2: the calculator puts Ans in front.",
              "2nd mode mul 2 enter",
            ),
          ],
          ["Ans*2", "18"],
        ),
      ],
    },
    {
      id: "calc-parametric-polar",
      title: "Parametric and polar graphs",
      blocks: [
        {
          math: String.raw`\frac{dy}{dx}=\frac{dy/dt}{dx/dt}`,
          caption: "The slope of a parametric curve is the rate of y divided by the rate of x.",
        },
        {
          p: "Here you type a value of T or θ in place of x. On parametric graphs the menu has the slope dy/dx and the two rates dy/dt and dx/dt. On polar graphs it has dy/dx and dr/dθ.",
        },
        screen(
          pressed(
            parametricTypeKeys,
            "yeq",
            typedKeys("2X"),
            "down",
            typedKeys("X^2"),
            "graph",
            calcMenuKeys("1"),
            "2 enter",
          ),
          "The curve x = 2T, y = T², and its point at T = 2.",
        ),
        example(
          "The slope of a parametric curve at T = 3",
          [
            step(
              "Choose PAR in the fourth row of the modes. In the Y= editor type 2T behind X1T= and T² behind Y1T=.",
              pressed(parametricTypeKeys, yEditorKeys("2X", "X²")),
            ),
            step(
              "Open CALCULATE and choose 2:dy/dx. Type 3 and press enter.",
              pressed(calcMenuKeys("2"), "3 enter"),
            ),
          ],
          ["T=3", "dy/dx=3"],
          { formula: String.raw`\frac{dy}{dx}=\frac{2T}{2}=T` },
        ),
        example(
          "How fast a spiral grows",
          [
            step(
              "Choose POL in the modes and type 2θ behind r1= in the Y= editor. Open CALCULATE, choose 3:dr/dθ and enter 3.",
              pressed(polarTypeKeys, yEditorKeys("2X"), calcMenuKeys("3"), "3 enter"),
            ),
          ],
          ["θ=3", "dr/dθ=2"],
        ),
      ],
    },
  ],
};
