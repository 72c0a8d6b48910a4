/*
 * Builds a manual chapter on the graph drawing commands as one constant value, put together by the
 * builder calls when the module loads. Most sections lead from prose to worked examples, and an
 * example ties three things together: the instruction in words, the keys that carry it out and the
 * lines expected on the home screen. Key sequences mix named keys, as in "2nd prgm 2", with text
 * that the typed-key helpers take, and pressed combines the two. Since words, keys and expected
 * lines are written out separately, a change to one number or menu item has to be made in all
 * three.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, pressed, screen, shownStep, step, table } from "../../../writing/builders.ts";
import { typedKeys, typedKeysEnter, yEditorKeys } from "../keys.ts";

/**
 * Shared last step of each example in this chapter. A drawing command brings up the graph, while
 * the expected lines, such as "Vertical 2" and "Done", belong to the home screen. Without 2nd mode
 * at the end the picture would still cover them. The circle's separate screen leaves this step out
 * for the opposite reason: there the picture itself is what should be seen.
 */
const leaveGraph = step("Leave the graph with 2nd mode.", "2nd mode");

/**
 * The digit after 2nd prgm picks the item with that number in the table below, and the item brings
 * its own name and opening bracket. Typed text therefore starts after the bracket: "2nd prgm 2"
 * followed by "~5,~5,5,5)" gives Line(⁻5,⁻5,5,5). In typed text ~ is the negative key and - is
 * subtraction, as in "X²-4"; the expected lines write ⁻ and − for them. The line example presses
 * zoom 6 first and the circle zoom 5, because ZSquare is what makes the circle look round. The
 * circle's keys stand twice, in the example and in the screen after it, so change both together.
 */
export const drawing: ManualChapter = {
  id: "drawing",
  title: "Drawing on the graph",
  summary: "Put lines, circles, points, curves and shading over a graph.",
  sections: [
    {
      id: "draw-menu",
      title: "The DRAW menu",
      blocks: [
        {
          p: "{{2nd prgm}} opens the drawing commands. Complete one on the home screen and press {{enter}}: the graph appears with the drawing. Places are given in x and y of the current window. The commands also work in programs.",
        },
        screen("2nd prgm", "The DRAW tab. More items follow below 7."),
        screen("2nd prgm right", "The POINTS tab."),
        table(
          ["Item", "Command", "Draws"],
          [
            ["1", "ClrDraw", "Nothing: it removes all drawings."],
            ["2", "Line(x1, y1, x2, y2)", "A line between two points."],
            ["3", "Horizontal y", "A horizontal line across the window."],
            ["4", "Vertical x", "A vertical line across the window."],
            ["5", "Tangent(f, x)", "The tangent of an expression f at x."],
            ["6", "DrawF f", "The graph of an expression f in X."],
            [
              "7",
              "Shade(lower, upper)",
              "The area between two curves. Four more values may follow: left end, right end, pattern 1 to 4 and resolution 1 to 8.",
            ],
            ["8", "DrawInv f", "The graph of f with x and y exchanged."],
            ["9", "Circle(x, y, r)", "A circle around x, y with radius r."],
            ["0", "Text(row, column, text)", "A text, placed in pixels from the top left corner."],
            [
              "POINTS 1 to 3",
              "Pt-On(x, y), Pt-Off(x, y), Pt-Change(x, y)",
              "A point. Pt-Off( removes it, Pt-Change( switches it on or off.",
            ],
          ],
        ),
      ],
    },
    {
      id: "draw-line",
      title: "Draw a line",
      blocks: [
        example(
          "A diagonal",
          [
            shownStep(
              "Press zoom and 6 for the standard window, then 2nd mode. Choose 2:Line( under 2nd prgm, complete it to Line(−5,−5,5,5) and press enter.",
              pressed("zoom 6 2nd mode 2nd prgm 2", typedKeysEnter("~5,~5,5,5)")),
            ),
            leaveGraph,
          ],
          ["Line(⁻5,⁻5,5,5)", "Done"],
        ),
        {
          p: "{{graph}} shows the picture again. Drawings stay over every graph until you choose 1:ClrDraw and press {{enter}}. They aren't kept when you close the calculator.",
        },
      ],
    },
    {
      id: "draw-circle",
      title: "Draw a circle",
      blocks: [
        {
          p: "Press {{zoom}} and 5 first. ZSquare makes the steps on both axes equally long, so that a circle looks round.",
        },
        example(
          "A circle with radius 3",
          [
            step(
              "Press zoom and 5, then 2nd mode. Choose 9:Circle( under 2nd prgm, complete it to Circle(0,0,3) and press enter.",
              pressed("zoom 5 2nd mode 2nd prgm 9", typedKeysEnter("0,0,3)")),
            ),
            leaveGraph,
          ],
          ["Circle(0,0,3)", "Done"],
        ),
        screen(
          pressed("zoom 5 2nd mode 2nd prgm 9", typedKeys("0,0,3)"), "enter"),
          "The circle on the graph screen.",
        ),
      ],
    },
    {
      id: "draw-points-lines",
      title: "Draw straight lines, points and curves",
      blocks: [
        example(
          "A vertical line at x = 2",
          [
            shownStep(
              "Choose 4:Vertical under 2nd prgm, type 2 and press enter.",
              pressed("2nd prgm 4", typedKeysEnter("2")),
            ),
            leaveGraph,
          ],
          ["Vertical 2", "Done"],
        ),
        example(
          "A point",
          [
            shownStep(
              "Press 2nd prgm, move right to POINTS and choose 1:Pt-On(. Complete it to Pt-On(2,3) and press enter.",
              pressed("2nd prgm right 1", typedKeysEnter("2,3)")),
            ),
            leaveGraph,
          ],
          ["Pt-On(2,3)", "Done"],
        ),
        example(
          "A curve that isn't in Y=",
          [
            shownStep(
              "Choose 6:DrawF under 2nd prgm, type X²−4 and press enter.",
              pressed("2nd prgm 6", typedKeysEnter("X²-4")),
            ),
            leaveGraph,
          ],
          ["DrawF X²−4", "Done"],
        ),
      ],
    },
    {
      id: "draw-tangent-shade",
      title: "Draw tangents and shaded areas",
      blocks: [
        {
          p: "Tangent( takes an expression in X, or a function such as Y1, and the x of the point. DrawInv draws a curve mirrored at the line y = x. Shade( fills the area where the first curve lies below the second.",
        },
        example(
          "The tangent of x² at x = 1",
          [
            shownStep(
              "Type X² in Y1 and press 2nd mode. Choose 5:Tangent( under 2nd prgm, complete it to Tangent(X²,1) and press enter.",
              pressed(yEditorKeys("X²"), "2nd mode 2nd prgm 5", typedKeysEnter("X²,1)")),
            ),
            leaveGraph,
          ],
          ["Tangent(X²,1)", "Done"],
        ),
        example(
          "The area between x² − 4 and 4",
          [
            shownStep(
              "Choose 7:Shade( under 2nd prgm, complete it to Shade(X²−4,4) and press enter.",
              pressed("2nd prgm 7", typedKeysEnter("X²-4,4)")),
            ),
            leaveGraph,
          ],
          ["Shade(X²−4,4)", "Done"],
        ),
      ],
    },
  ],
};
