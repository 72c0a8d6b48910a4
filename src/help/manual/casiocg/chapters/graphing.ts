/*
 * Describes as plain data how to draw functions on the calculator, from typing them to reading off
 * roots and tangents. An example pairs each sentence for the reader with a string of key names for
 * the same presses, then gives the text expected on the screen at the end, so a change to one of
 * the three usually needs the other two. Steps run in order and build on state left by earlier
 * ones: the selected line, the open row of labels and the current window decide what the next key
 * does. Several expected values rely on the window INITIAL.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, flowDiagram, screen, shownStep, step, table } from "../../../writing/builders.ts";
import { functionGraphs, openGraph } from "../keys.ts";

/**
 * One step object shared by several examples, so editing it changes all of them. They count on the
 * list being empty: the first function then lands in Y1, EXE moves down a line, and the next
 * function lands in Y2, which is why expected texts can name these lines. It also explains the
 * arrows elsewhere: after two functions the selection stands on the third line, so Y1 is two
 * presses of ▲ away. In the sine example this step comes second, because the angle unit is set in
 * SET UP before Graph is opened.
 */
const openList = step("Open Graph with an empty list.", functionGraphs);

/**
 * Many expected numbers follow from INITIAL, with x from −6.3 to 6.3 in steps of 1/30. Three TRACE
 * steps give X=3/30=0.1 and Y=0.01. IN halves the edge to 3.15 and OUT doubles it to 12.6. AUTO on
 * x²−9 runs from −9 to 6.3²−9=30.69, and five ▼ pass max, scale, dot and Ymin to reach that upper
 * edge. Xmin 9 fails because it exceeds 6.3. For 1/x an x is typed, since there is no value at 0.
 * The keys alpha sub sub alpha add type Y, minus, X: 6.25−2.5=15/4. Functions use the long minus,
 * computed values a hyphen.
 */
export const graphing: ManualChapter = {
  id: "graphing",
  title: "Graphing functions",
  summary: "Type functions, draw them, choose what you see, and read off points, roots and slopes.",
  sections: [
    {
      id: "graph-list",
      title: "Type a function",
      blocks: [
        screen("menu 3", "The list of functions. There is room for 20."),
        flowDiagram("From a function to its graph.", [
          "{{menu}} {{3}}",
          "Type the function",
          "{{exe}}",
          "{{f6}} DRAW",
        ]),
        {
          p: "{{xt}} types X. Go to a line with {{up}} and {{down}} and type: the new function replaces the old one.",
        },
        {
          p: "The examples begin with an empty list. {{f3}} {{f1}} sets the type Y=, and {{f2}} deletes a function. {{shift f3}} {{f1}} {{exit}} brings back the first window, INITIAL.",
        },
        example(
          "Enter x² − 4",
          [openList, step("Type x² − 4 and press EXE.", "xt sq sub 4 exe")],
          ["Y1=X²−4"],
        ),
        example(
          "Enter two functions",
          [
            openList,
            step("Type x² in Y1 and press EXE. Type x + 2 in Y2 and press EXE.", "xt sq exe xt add 2 exe"),
          ],
          ["Y1=X²", "Y2=X+2"],
        ),
      ],
    },
    {
      id: "edit-functions",
      title: "Change, delete and colour functions",
      blocks: [
        screen("menu 3 f4", "The colours behind TOOL. ▷ leads to three more."),
        {
          p: "To change a function, go to its line and press {{right}}. The F keys work on the selected line.",
        },
        table(
          ["Key", "What it does"],
          [
            ["{{f1}} SELECT", "Switches the function off and on. Only functions that are on are drawn."],
            ["{{f2}} DELETE", "Deletes the function."],
            ["{{f3}} TYPE", "Chooses the type of graph: Y=, r=, Parm or X=."],
            ["{{f4}} TOOL", "Chooses the colour."],
          ],
        ),
        example(
          "Change x² into x² + 1",
          [
            openList,
            step("Type x² and press EXE.", "xt sq exe"),
            step("Press ▲ to go back to Y1 and ▶ to open it. Type + 1 and press EXE.", "up right add 1 exe"),
          ],
          ["Y1=X²+1"],
        ),
        example(
          "Delete the first of two functions",
          [
            openList,
            step("Enter x² in Y1 and x + 2 in Y2.", "xt sq exe xt add 2 exe"),
            step("Press ▲ twice to reach Y1, then F2 for DELETE.", "up up f2"),
          ],
          ["Y1= Y2=X+2"],
          { result: "an empty Y1, and Y2=X+2 as before" },
        ),
        example(
          "Switch a function off and on",
          [
            openGraph,
            step("Enter x² in Y1 and x + 2 in Y2.", "xt sq exe xt add 2 exe"),
            shownStep(
              "Go up to Y1 and press F1 for SELECT. Draw with F6 and press F1 for TRACE: only Y2 is there.",
              "up up f1 f6 f1",
            ),
            step(
              "Press EXIT twice and F1 for SELECT. Draw and press F1 again: Y1 is back.",
              "exit exit f1 f6 f1",
            ),
          ],
          ["Y1=X²", "X=0 Y=0"],
        ),
        example(
          "A red graph",
          [
            openGraph,
            step("Type x² and press EXE.", "xt sq exe"),
            step("Go up to Y1. Press F4 for TOOL and F2 for Red.", "up f4 f2"),
            step("Press F6 to draw and F1 for TRACE.", "f6 f1"),
          ],
          ["Y1=X²", "X=0 Y=0"],
          { result: "a red parabola, with the pointer at X=0 Y=0" },
        ),
      ],
    },
    {
      id: "draw-graph",
      title: "Draw",
      blocks: [
        {
          p: "{{f6}} draws all functions that are on. On the graph the arrows move the picture, and {{exit}} leads back to the functions.",
        },
        example(
          "Draw a parabola",
          [
            openGraph,
            step("Type x² − 4 and press EXE.", "xt sq sub 4 exe"),
            step("Press F6 to draw. Press F1 for TRACE to see the point in the middle.", "f6 f1"),
          ],
          ["Y1=X²−4", "X=0 Y=-4"],
          { formula: "y=x^2-4" },
        ),
        example(
          "Draw a hyperbola",
          [
            openGraph,
            step("Type 1, press the fraction key and X,θ,T. Press EXE.", "1 frac xt exe"),
            step("Draw with F6 and press F1. Type 2 and press EXE to see the point at x = 2.", "f6 f1 2 exe"),
          ],
          ["Y1=1/X", "X=2 Y=0.5"],
          { formula: "y=\\frac{1}{x}" },
        ),
        example(
          "Two graphs together",
          [
            openGraph,
            step("Enter x² − 4 in Y1 and x in Y2.", "xt sq sub 4 exe xt exe"),
            step("Draw with F6 and press F1. Press ▼ to step over to Y2.", "f6 f1 down"),
          ],
          ["Y2=X", "X=0 Y=0"],
        ),
      ],
    },
    {
      id: "view-window",
      title: "Choose what you see",
      blocks: [
        screen("menu 3 shift f3", "The window. F1 to F3 choose a ready-made one."),
        {
          p: "{{shift f3}} opens the window, also from the graph. Type a value and press {{exe}} for the next line. {{exit}} leads back.",
        },
        table(
          ["Line or key", "What it sets"],
          [
            ["Xmin, max", "The left and the right edge"],
            ["scale", "How far apart the marks on the axis are"],
            ["dot", "How far the pointer goes with one step. Typing it changes max too."],
            ["Ymin, max, scale", "The same for the lower and the upper edge"],
            ["TΘmin, max, ptch", "Start, end and step of T and θ, for curves of these types"],
            ["{{f1}} INITIAL", "x from −6.3 to 6.3, y from −3.1 to 3.1: one step is 1/30"],
            ["{{f2}} TRIG", "For sine and cosine: marks at π/2, or at 90°"],
            ["{{f3}} STANDRD", "x and y from −10 to 10"],
          ],
        ),
        example(
          "From −10 to 10",
          [openList, step("Press SHIFT and F3 for the window, then F3 for STANDRD.", "shift f3 f3")],
          ["Xmin:-10", "max:10"],
        ),
        example(
          "Only positive x, up to 12",
          [
            openGraph,
            step(
              "Press SHIFT and F3. Type 0 for Xmin and 12 for max, and press EXE after each.",
              "shift f3 0 exe 1 2 exe",
            ),
          ],
          ["Xmin:0", "max:12"],
        ),
        example(
          "A whole wave of the sine",
          [
            step(
              "Set radians: press SHIFT and MENU, go down to Angle and press F1 and EXIT.",
              "shift menu down down f1 exit",
            ),
            openList,
            step("Press sin and X,θ,T, then EXE.", "sin xt exe"),
            step("Press SHIFT and F3, then F2 for TRIG and EXIT.", "shift f3 f2 exit"),
            step("Draw with F6 and press F1. Type π ÷ 2 and press EXE.", "f6 f1 shift ee div 2 exe"),
          ],
          ["Y1=sin(X", "X=1.570796327 Y=1"],
        ),
        example(
          "Edges in the wrong order",
          [
            openGraph,
            step("Type x² and press EXE.", "xt sq exe"),
            step(
              "Press SHIFT and F3. Type 9 for Xmin, which is more than max, and press EXE.",
              "shift f3 9 exe",
            ),
            step("Press EXIT, then F6 to draw.", "exit f6"),
          ],
          ["Range ERROR"],
        ),
      ],
    },
    {
      id: "zoom",
      title: "Zoom",
      blocks: [
        screen("menu 3 xt exe f6 f2", "The labels of ZOOM on a graph. ▷ leads to four more."),
        { p: "On the graph press {{f2}} for ZOOM, then choose what you want to see." },
        table(
          ["ZOOM", "What you see then"],
          [
            ["{{f1}} BOX", "The part between two corners. Go to each with the arrows and press {{exe}}."],
            ["{{f2}} FACT", "A form: how much IN and OUT change the size, 2 at the start."],
            ["{{f3}} IN", "Half of the width and height. Go to the new middle and press {{exe}}."],
            ["{{f4}} OUT", "Twice the width and height, in the same way."],
            ["{{f5}} AUTO", "The whole height of the curves."],
            ["{{f6}} {{f1}} ORIG", "The window before the first zoom."],
            ["{{f6}} {{f2}} SQR", "The same scale for x and y: circles look round."],
            ["{{f6}} {{f3}} INTG", "A whole number of x for each step."],
            ["{{f6}} {{f4}} PRE", "The window before the last zoom."],
          ],
        ),
        example(
          "Look closer at the middle",
          [
            openGraph,
            step("Type x² and press EXE. Draw with F6.", "xt sq exe f6"),
            step("Press F2 and F3 for IN, then EXE to take the middle.", "f2 f3 exe"),
            step("Press F3 to see the new window.", "f3"),
          ],
          ["Xmin:-3.15", "max:3.15"],
        ),
        example(
          "See a high curve whole",
          [
            openGraph,
            step("Type x² − 9 and press EXE. Draw with F6.", "xt sq sub 9 exe f6"),
            step("Press F2 and F5 for AUTO.", "f2 f5"),
            step("Press F3 for the window and go down to the edges of y.", "f3 down down down down down"),
          ],
          ["Ymin:-9", "max:30.69"],
        ),
        example(
          "Step through whole numbers",
          [
            openGraph,
            step("Type x² and press EXE. Draw with F6.", "xt sq exe f6"),
            step("Press F2 and F6, then F3 for INTG.", "f2 f6 f3"),
            step("Press F1 for TRACE and ▶ three times.", "f1 right right right"),
          ],
          ["X=3 Y=9"],
        ),
        example(
          "Look at more",
          [
            openGraph,
            step("Type x² and press EXE. Draw with F6.", "xt sq exe f6"),
            step("Press F2 and F4 for OUT, then EXE to keep the middle.", "f2 f4 exe"),
            step("Press F3 to see the new window.", "f3"),
          ],
          ["Xmin:-12.6", "max:12.6"],
        ),
        example(
          "Back to the first window",
          [
            openGraph,
            step("Type x² and press EXE. Draw with F6.", "xt sq exe f6"),
            shownStep(
              "Zoom in twice with F2, F3 and EXE. F3 shows how small the window is.",
              "f2 f3 exe f2 f3 exe f3",
            ),
            step(
              "Press EXIT. Press F2 and F6, then F1 for ORIG, and look at the window with F3.",
              "exit f2 f6 f1 f3",
            ),
          ],
          ["Xmin:-6.3", "max:6.3"],
        ),
      ],
    },
    {
      id: "trace",
      title: "Walk along a graph",
      blocks: [
        {
          p: "On the graph press {{f1}} for TRACE. {{left}} and {{right}} walk along the curve, {{up}} and {{down}} change to another one. Or type an x and press {{exe}}.",
        },
        example(
          "Three steps to the right",
          [
            openGraph,
            step("Type x² and press EXE. Draw with F6.", "xt sq exe f6"),
            step("Press F1, then ▶ three times.", "f1 right right right"),
          ],
          ["X=0.1 Y=0.01"],
        ),
        example(
          "Go to x = 2.5",
          [
            openGraph,
            step("Type x² and press EXE. Draw with F6.", "xt sq exe f6"),
            step("Press F1, type 2.5 and press EXE.", "f1 2 dot 5 exe"),
          ],
          ["X=2.5 Y=6.25"],
        ),
        example(
          "A point on the second curve",
          [
            openGraph,
            step("Enter x² in Y1 and x + 2 in Y2. Draw with F6.", "xt sq exe xt add 2 exe f6"),
            step("Press F1 and ▼. Type 4 and press EXE.", "f1 down 4 exe"),
          ],
          ["Y2=X+2", "X=4 Y=6"],
        ),
        example(
          "Calculate with the point",
          [
            openGraph,
            step("Type x² and press EXE. Draw with F6.", "xt sq exe f6"),
            step("Press F1, type 2.5 and press EXE. The point is now stored in X and Y.", "f1 2 dot 5 exe"),
            step(
              "Press MENU and 1 for Run-Matrix. Type Y − X with ALPHA before each letter, and press EXE.",
              "menu 1 alpha sub sub alpha add exe",
            ),
          ],
          ["Y−X", "15/4"],
        ),
      ],
    },
    {
      id: "g-solve",
      title: "Roots, highest points and crossings",
      blocks: [
        {
          p: "On the graph press {{f5}} for G-SOLV. Only points inside the window are found; {{right}} shows the next one. With several curves, choose one with {{up}} and {{down}} and press {{exe}}.",
        },
        table(
          ["G-SOLV", "What it finds"],
          [
            ["{{f1}} ROOT", "Where the curve meets the x-axis"],
            ["{{f2}} MAX", "The highest point of a hill"],
            ["{{f3}} MIN", "The lowest point of a valley"],
            ["{{f4}} Y-ICPT", "Where the curve meets the y-axis"],
            ["{{f5}} ISECT", "Where two curves cross"],
            ["{{f6}} {{f1}} Y-CAL", "The y for an x that you type"],
            ["{{f6}} {{f2}} X-CAL", "The x for a y that you type"],
            [
              "{{f6}} {{f3}} ∫dx",
              "The area between the curve and the x-axis. Below the axis it counts as negative.",
            ],
          ],
        ),
        example(
          "Both roots of x² − 4",
          [
            openGraph,
            step("Type x² − 4 and press EXE. Draw with F6.", "xt sq sub 4 exe f6"),
            shownStep("Press F5 for G-SOLV, then F1 for ROOT.", "f5 f1"),
            step("Press ▶ for the second root.", "right"),
          ],
          ["ROOT", "X=2 Y=0"],
          { formula: "x^2-4=0 \\;\\Rightarrow\\; x=\\pm 2" },
        ),
        example(
          "The highest point of 2x − x²",
          [
            openGraph,
            step("Type 2x − x² and press EXE. Draw with F6.", "2 xt sub xt sq exe f6"),
            step("Press F5, then F2 for MAX.", "f5 f2"),
          ],
          ["MAX", "X=1 Y=1"],
        ),
        example(
          "The lowest point of x² − 2x − 1",
          [
            openGraph,
            step("Type x² − 2x − 1 and press EXE. Draw with F6.", "xt sq sub 2 xt sub 1 exe f6"),
            step("Press F5, then F3 for MIN.", "f5 f3"),
          ],
          ["MIN", "X=1 Y=-2"],
        ),
        example(
          "Where a line meets the y-axis",
          [
            openGraph,
            step("Type 3x − 2 and press EXE. Draw with F6.", "3 xt sub 2 exe f6"),
            step("Press F5, then F4 for Y-ICPT.", "f5 f4"),
          ],
          ["Y-ICEPT", "X=0 Y=-2"],
        ),
        example(
          "Where x² and x + 2 cross",
          [
            openGraph,
            step("Enter x² in Y1 and x + 2 in Y2. Draw with F6.", "xt sq exe xt add 2 exe f6"),
            step("Press F5, then F5 for ISECT. The first crossing is at x = −1.", "f5 f5"),
            step("Press ▶ for the second one.", "right"),
          ],
          ["INTSECT", "X=2 Y=4"],
        ),
        example(
          "The y for x = 3",
          [
            openGraph,
            step("Type x² and press EXE. Draw with F6.", "xt sq exe f6"),
            step("Press F5 and F6, then F1 for Y-CAL. Type 3 and press EXE.", "f5 f6 f1 3 exe"),
          ],
          ["Y-CAL", "X=3 Y=9"],
        ),
        example(
          "Which x gives y = 4?",
          [
            openGraph,
            step("Type x² and press EXE. Draw with F6.", "xt sq exe f6"),
            step("Press F5 and F6, then F2 for X-CAL. Type 4 and press EXE.", "f5 f6 f2 4 exe"),
            step("Press ▶ for the second solution.", "right"),
          ],
          ["X-CAL", "X=2 Y=4"],
        ),
        example(
          "The area under x² from 0 to 3",
          [
            openGraph,
            step("Type x² and press EXE. Draw with F6.", "xt sq exe f6"),
            step("Press F5 and F6, then F3 for ∫dx.", "f5 f6 f3"),
            step("Type 0 and press EXE. Type 3 and press EXE.", "0 exe 3 exe"),
          ],
          ["∫dx=9"],
          { formula: "\\int_0^3 x^2\\,dx=9" },
        ),
      ],
    },
    {
      id: "sketch",
      title: "Tangents",
      blocks: [
        screen("menu 3 xt exe f6 f4", "The labels of SKETCH on a graph."),
        {
          p: "On the graph {{f4}} opens SKETCH. Tang draws a tangent and Norm a line at a right angle to the curve. Cls clears these lines.",
        },
        example(
          "The tangent to x² at x = 1",
          [
            openGraph,
            step("Type x² and press EXE. Draw with F6.", "xt sq exe f6"),
            step("Press F4, then F2 for Tang. Type 1 and press EXE to go to the point.", "f4 f2 1 exe"),
            step("Press EXE again to draw. dy/dx is the slope.", "exe"),
          ],
          ["X=1 Y=1", "dy/dx=2"],
          { notes: ["To clear the tangent, press {{f4}} and {{f1}}."] },
        ),
        example(
          "At a right angle to the curve",
          [
            openGraph,
            step("Type x² and press EXE. Draw with F6.", "xt sq exe f6"),
            step("Press F4, then F3 for Norm. Type 0.5 and press EXE twice.", "f4 f3 0 dot 5 exe exe"),
          ],
          ["X=0.5 Y=0.25", "dy/dx=1"],
          { result: "the line, and the slope of the curve at this point: 1" },
        ),
      ],
    },
  ],
};
