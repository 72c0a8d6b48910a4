/*
 * Teaches as data how to choose the visible part of the plane: by typing the edges, by ready-made
 * zooms, and by zooming about a point or into a box. Many examples end with the window key,
 * because the new edges on that screen are what proves the effect of the zoom. Where a result
 * depends on the edges that were there before, the keys first set a known window, usually with
 * zoom 6. Several examples rely on the pixel grid of the graph, so their key counts, step sizes
 * and results belong together.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, pressed, repeatedKey, screen, shownStep, step, table } from "../../../writing/builders.ts";
import { functionTypeKeys, parametricTypeKeys, typedKeys, yEditorKeys } from "../keys.ts";

/**
 * The graph is 264 pixel steps wide. In the standard window, 20 units wide, 66 presses of right
 * move 66·20/264 = 5 units; 41 presses of up also make 5, as the height has 164 steps. These
 * counts hold only after zoom 6. ZDecimal gives 13.2/264 = 0.05 a step. ZPrevious goes back one
 * zoom, so its example needs zoom 6 directly before zoom 4 to show −10 and 10 again. The
 * parametric example returns to FUNC before it opens the window screen. In plain strings the
 * backslashes of a formula are doubled; String.raw takes them single.
 */
export const windowAndZoom: ManualChapter = {
  id: "window-and-zoom",
  title: "The window and zoom",
  summary: "Choose which part of the plane the graph shows, and look closer at a point.",
  sections: [
    {
      id: "window-screen",
      title: "Set the window yourself",
      blocks: [
        {
          p: "{{window}} lists the edges of the graph: Xmin is the left one, Xmax the right one, Ymin the lower one and Ymax the upper one. Xscl and Yscl are the distances between the marks on the axes.",
        },
        screen(
          "window",
          "The standard window. Both axes run from −10 to 10 with a mark at every whole number.",
        ),
        {
          p: "Type a new value over the old one and press {{enter}}, which also goes to the next line. A calculation is worked out. Leave Xres at 1.",
        },
        example(
          "Show x from 0 to 12",
          [
            step(
              "Open the window screen. Type 0 for Xmin and 12 for Xmax, each with enter.",
              "window 0 enter 1 2 enter",
            ),
          ],
          ["Xmin=0 Xmax=12"],
        ),
        example(
          "End the x-axis at 2π",
          [
            step(
              "In the window screen go down to Xmax, type 2π and press enter. The line then holds the number.",
              pressed("window down", typedKeys("2π"), "enter"),
            ),
          ],
          ["Xmax=6.283185307"],
        ),
        example(
          "A window that can't be drawn",
          [
            step(
              "In the window screen type 20 for Xmin while Xmax is still 10. Press graph: the calculator refuses.",
              "window 2 0 enter graph",
            ),
          ],
          ["ERR:WINDOW RANGE"],
        ),
        {
          note: "Xmin must be less than Xmax, and Ymin less than Ymax. Press {{1}} to close the message. Then mend the window, or press {{zoom}} {{6}} for the standard one.",
        },
      ],
    },
    {
      id: "zoom-menu",
      title: "The ZOOM menu: ready-made windows",
      blocks: [
        {
          p: "{{zoom}} opens a list of windows. Most items set the window and draw the graph at once. ZBox, Zoom In and Zoom Out first ask for a point.",
        },
        screen(
          "zoom",
          "The first seven items of the ZOOM menu. Go down for the others, or press their number.",
        ),
        table(
          ["Item", "What it does"],
          [
            ["1:ZBox", "Shows the inside of a box that you draw."],
            ["2:Zoom In", "Shows a quarter of the width and of the height, around a point that you choose."],
            ["3:Zoom Out", "Shows four times the width and the height, around a point that you choose."],
            [
              "4:ZDecimal",
              "Shows x from −6.6 to 6.6 and y from −4.1 to 4.1. A pixel is then 0.05 wide, and so is each step of the trace cursor.",
            ],
            ["5:ZSquare", "Gives both axes the same scale, so that circles look round."],
            ["6:ZStandard", "Shows x and y from −10 to 10."],
            ["7:ZTrig", "Suits sine and cosine: the x-axis has a mark at every \\(\\pi/2\\)."],
            ["8:ZInteger", "Makes each step of the trace cursor 1 wide."],
            ["9:ZoomStat", "Shows all data of the statistics plots that are on."],
            ["0:ZoomFit", "Keeps x and sets y so that the functions fit in height."],
            ["A:ZQuadrant1", "Shows x from 0 to 13.2 and y from 0 to 8.2. Press {{alpha math}} for A."],
          ],
        ),
        {
          p: "{{right}} leads to the tab MEMORY. ZPrevious returns to the window before the last zoom. ZoomSto keeps the current window and ZoomRcl brings it back.",
        },
        example(
          "Trace in steps of 0.05",
          [
            step(
              "Type X² in Y1, press zoom and choose 4:ZDecimal. Press trace and go right once.",
              pressed(yEditorKeys("X²"), "zoom 4 trace right"),
            ),
          ],
          ["Y1=X²", "X=.05 Y=.0025"],
        ),
        example(
          "Trace in whole numbers",
          [
            step(
              "Type X² in Y1, press zoom and choose 8:ZInteger. Press trace and go right three times.",
              pressed(yEditorKeys("X²"), "zoom 8 trace right right right"),
            ),
          ],
          ["X=3 Y=9"],
        ),
        example(
          "A window for sine and cosine",
          [
            step(
              "Press zoom and choose 7:ZTrig. Press window: the marks on the x-axis now stand π/2 apart.",
              "zoom 7 window",
            ),
          ],
          ["Xmin=⁻10.47197551", "Xscl=1.570796327"],
        ),
        example(
          "Back to the window before",
          [
            step(
              "Press zoom and 6 for the standard window. Then press zoom and choose 4:ZDecimal.",
              "zoom 6 zoom 4",
            ),
            step(
              "Press zoom, go right to MEMORY and choose 1:ZPrevious. Press window: the old edges are back.",
              "zoom right 1 window",
            ),
          ],
          ["Xmin=⁻10", "Xmax=10"],
        ),
        example(
          "Keep a window for later",
          [
            step(
              "Set Xmin to 0 and Xmax to 8. Press zoom, go right to MEMORY and choose 2:ZoomSto.",
              "window 0 enter 8 enter zoom right 2",
            ),
            step("Look at the standard window: press zoom and 6.", "zoom 6"),
            step(
              "Press zoom, go right to MEMORY and choose 3:ZoomRcl. Press window: your edges are back.",
              "zoom right 3 window",
            ),
          ],
          ["Xmin=0", "Xmax=8"],
        ),
        example(
          "Fit the height of a function",
          [
            step(
              "Type X² in Y1 and set Xmin to 0 and Xmax to 5. Press zoom and 0 for ZoomFit, then window: y now runs from 0 to 25.",
              pressed(yEditorKeys("X²"), "window 0 enter 5 enter zoom 0 window"),
            ),
          ],
          ["Ymin=0", "Ymax=25"],
        ),
        example(
          "Fit a parametric curve",
          [
            step(
              "Choose PAR in the modes, type 3cos(T) and 2sin(T) in the Y= editor, and press zoom and 0. Choose FUNC again and press window: here x is fitted as well.",
              pressed(
                parametricTypeKeys,
                yEditorKeys("3cos(X)", "2sin(X)"),
                "zoom 0",
                functionTypeKeys,
                "window",
              ),
            ),
          ],
          ["Xmin=⁻3", "Xmax=3"],
        ),
      ],
    },
    {
      id: "zoom-in-out-box",
      title: "Zoom about a point or into a box",
      blocks: [
        {
          p: "Zoom In, Zoom Out and ZBox show a cursor in the middle of the graph. Move it with the arrows and press {{enter}} to choose the point.",
        },
        example(
          "Zoom in on the origin",
          [
            step(
              "Press zoom and 6 for the standard window. Press zoom, choose 2:Zoom In, press enter on the origin and then window: both axes are now a quarter as long.",
              "zoom 6 zoom 2 enter window",
            ),
          ],
          ["Xmin=⁻2.5", "Xmax=2.5"],
        ),
        example(
          "Zoom out from the origin",
          [
            step(
              "Press zoom and 6 for the standard window. Press zoom, choose 3:Zoom Out, press enter on the origin and then window: both axes are now four times as long.",
              "zoom 6 zoom 3 enter window",
            ),
          ],
          ["Xmin=⁻40", "Xmax=40"],
        ),
        example(
          "Draw a box from the origin to (5, 5)",
          [
            shownStep(
              "Press zoom and 6 for the standard window, then zoom and 1 for ZBox. Press enter on the origin: it is the first corner.",
              "zoom 6 zoom 1 enter",
            ),
            step(
              "Go right until X is 5 and up until Y is 5. Press enter, then window: the edges are now those of the box.",
              pressed(repeatedKey("right", 66), repeatedKey("up", 41), "enter window"),
            ),
          ],
          ["Xmax=5", "Ymax=5"],
        ),
      ],
    },
    {
      id: "free-cursor",
      title: "Read any point of the graph",
      blocks: [
        {
          p: String.raw`Press an arrow on a graph and a free cursor appears in the middle. Each press moves it by one pixel, which is \((X_{\max}-X_{\min})/264\) wide. The line below shows where it stands.`,
        },
        example(
          "One pixel right and one up",
          [
            step(
              "Press zoom and choose 4:ZDecimal, so that a pixel is 0.05 wide and high. Press right and then up.",
              "zoom 4 right up",
            ),
          ],
          ["X=.05 Y=.05"],
        ),
      ],
    },
  ],
};
