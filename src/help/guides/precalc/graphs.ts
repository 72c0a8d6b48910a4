import type { Guide } from "../../records.ts";
import { step } from "../../writing/builders.ts";
import { openers } from "../../writing/openers.ts";
import { ti84EmptyGraph } from "./keys.ts";

/* One parabola, y = x² − 2x − 3, goes through these guides, so that a student sees the same curve grow familiar. */

export const graphs: readonly Guide[] = [
  {
    id: "graph-a-function",
    title: "Graph a function",
    course: "precalc",
    summary: "Enter a function, draw its graph and read a point on it.",
    tags: [
      "how to plot a graph",
      "draw a curve",
      "parabola",
      "Y=",
      "f(x)",
      "graphing",
      "how do I draw a graph",
      "plotting a function",
    ],
    intro: [
      "A graph shows all values of a function at once. You enter the function, choose a window and draw.",
      "The example is the parabola y = x² − 2x − 3. It crosses the y-axis at −3.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Choose function graphs, switch old statistics plots off and clear old functions. Then enter x² − 2x − 3 as Y1.",
            `${ti84EmptyGraph} xt sq sub 2 xt sub 3`,
          ),
          step("Draw it in the standard window, from −10 to 10.", "zoom 6"),
          step("Trace the curve. The cursor starts at x = 0, where y is −3.", "trace"),
        ],
        expect: ["Y1=X²−2X−3", "X=0 Y=⁻3"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Open the Graph app, clear old functions and enter x² − 2x − 3 as Y1.",
            `${openers.casiocg.functionGraphs} xt sq sub 2 xt sub 3 exe`,
          ),
          step("Choose the standard window, from −10 to 10, and draw.", "shift f3 f3 exit f6"),
          step("Trace the curve. The cursor starts at x = 0, where y is −3.", "shift f1"),
        ],
        expect: ["Y1=X²−2X−3", "X=0 Y=-3"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Open the graphs page, clear old functions and enter x² − 2x − 3. The graph appears at once.",
            `${openers.nspire.functionGraphs} xvar sq sub 2 xvar sub 3 enter`,
          ),
          step(
            "Choose the standard zoom, then trace the curve to x = 0, where y is −3.",
            "menu 2 1 menu 3 0 enter",
          ),
        ],
        expect: ["f1(x)=x^2-2·x-3", "x=0 y=-3"],
      },
    ],
    tips: [
      "If you see no curve, it lies outside the window. Zoom out or set another window.",
      "Old functions and statistics plots stay until you clear them, and they are drawn too.",
    ],
    related: ["set-graph-window", "zoom-graph", "trace-a-graph"],
  },
  {
    id: "set-graph-window",
    title: "Set the graph window",
    course: "precalc",
    summary: "Choose which part of the plane the graph screen shows.",
    tags: ["Xmin", "Xmax", "Ymin", "Ymax", "scale", "axes", "range", "tick marks"],
    intro: [
      "The window is the part of the plane that you see. It has a smallest and a largest x, a smallest and a largest y, and a distance between the ticks on each axis.",
      "Take y = x² for x from 0 to 10. Its values reach 100, so y goes from 0 to 100, with a tick at every 10.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step("Clear old functions and plots, then enter x².", `${ti84EmptyGraph} xt sq`),
          step(
            "Set x from 0 to 10 with a tick at every 1, then y from 0 to 100 with a tick at every 10.",
            "window 0 enter 1 0 enter 1 enter 0 enter 1 0 0 enter 1 0 enter",
          ),
          step("Trace to x = 10. The curve ends in the top right corner.", "trace 1 0 enter"),
        ],
        expect: ["Y1=X²", "X=10 Y=100"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Open the Graph app, clear old functions and enter x².",
            `${openers.casiocg.functionGraphs} xt sq exe`,
          ),
          step(
            "Open the View Window. Set x from 0 to 10 with a tick at every 1.",
            "shift f3 0 exe 1 0 exe 1 exe",
          ),
          step(
            "Skip the dot width. Set y from 0 to 100 with a tick at every 10.",
            "down 0 exe 1 0 0 exe 1 0 exe",
          ),
          step("Draw the graph, then look at the window once more.", "exit f6 shift f3"),
        ],
        expect: ["Xmin:0", "max:10"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Open the graphs page, clear old functions and enter x².",
            `${openers.nspire.functionGraphs} xvar sq enter`,
          ),
          step(
            "Open Window Settings. Set x from 0 to 10 with a tick at every 1, then y from 0 to 100 with a tick at every 10.",
            "menu 1 0 enter 1 0 enter 1 enter 0 enter 1 0 0 enter 1 0 enter",
          ),
          step("Trace to x = 10. The curve ends in the top right corner.", "menu 3 1 0 enter"),
        ],
        expect: ["f1(x)=x^2", "x=10 y=100"],
      },
    ],
    tips: [
      "The smallest value must be below the largest, or the graph can't be drawn.",
      "To find out how far y goes, look at a table of values first.",
    ],
    related: ["zoom-graph", "graph-a-function"],
  },
  {
    id: "zoom-graph",
    title: "Zoom a graph",
    course: "precalc",
    summary: "Go back to the standard window, or look closer at the middle of the graph.",
    tags: ["zoom in", "zoom out", "ZStandard", "magnify", "close-up", "fit"],
    intro: [
      "Zooming changes all four edges of the window at once, so you needn't type them.",
      "The standard window goes from −10 to 10. Zooming in keeps the middle and brings the edges closer.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Clear old functions and plots, then enter x² − 2x − 3.",
            `${ti84EmptyGraph} xt sq sub 2 xt sub 3`,
          ),
          step("Draw it in the standard window.", "zoom 6"),
          step("Choose Zoom In and confirm the middle of the screen.", "zoom 2 enter"),
          step("Read the new edges: x goes from −2.5 to 2.5.", "window"),
        ],
        expect: ["Xmin=⁻2.5", "Xmax=2.5"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Open the Graph app, clear old functions, enter x² − 2x − 3 and draw it in the standard window.",
            `${openers.casiocg.functionGraphs} xt sq sub 2 xt sub 3 exe shift f3 f3 exit f6`,
          ),
          step("Choose IN on the ZOOM menu and confirm the middle of the screen.", "shift f2 f3 exe"),
          step("Read the new edges: x goes from −5 to 5.", "shift f3"),
        ],
        expect: ["Xmin:-5", "max:5"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Open the graphs page, clear old functions, enter x² − 2x − 3 and choose the standard zoom.",
            `${openers.nspire.functionGraphs} xvar sq sub 2 xvar sub 3 enter menu 2 1`,
          ),
          step(
            "Trace to x = 0 and zoom in. The zoom goes towards the trace cursor.",
            "menu 3 0 enter menu 2 4",
          ),
          step("Read the new edges: x goes from −5 to 5.", "menu 1"),
        ],
        expect: ["XMin=-5", "XMax=5"],
      },
    ],
    tips: [
      "If you get lost, go back to the standard window.",
      "A circle can look like an egg. A square zoom makes both axes equal.",
    ],
    related: ["set-graph-window", "trace-a-graph"],
  },
  {
    id: "trace-a-graph",
    title: "Trace a graph",
    course: "precalc",
    summary: "Move a cursor along the curve and read its coordinates.",
    tags: ["cursor", "read a point", "coordinates", "value at x", "evaluate", "walk along the curve"],
    intro: [
      "The trace cursor stays on the curve. At each place the screen shows its x and y.",
      "You can move it with the arrow keys or type an x to jump to. On y = x² − 2x − 3, the point at x = 4 has y = 5.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Clear old functions and plots, then enter x² − 2x − 3 and draw it in the standard window.",
            `${ti84EmptyGraph} xt sq sub 2 xt sub 3 zoom 6`,
          ),
          step(
            "Start the trace and go a few steps to the right. Then type 4 to jump to x = 4.",
            "trace right right right 4 enter",
          ),
        ],
        expect: ["Y1=X²−2X−3", "X=4 Y=5"],
        notes: ["With several functions on the screen, ▲ and ▼ take the cursor from one curve to the next."],
      },
      {
        model: "casiocg",
        label: "step by step",
        steps: [
          step(
            "Open the Graph app, clear old functions, enter x² − 2x − 3 and draw it in the INITIAL window, where the steps are round.",
            `${openers.casiocg.functionGraphs} xt sq sub 2 xt sub 3 exe shift f3 f1 exit f6`,
          ),
          step("Start the trace and go three steps to the right.", "shift f1 right right right"),
        ],
        expect: ["Y1=X²−2X−3", "X=0.1 Y=-3.19"],
      },
      {
        model: "casiocg",
        label: "jump to an x",
        steps: [
          step(
            "Open the Graph app, clear old functions, enter x² − 2x − 3 and draw it in the standard window.",
            `${openers.casiocg.functionGraphs} xt sq sub 2 xt sub 3 exe shift f3 f3 exit f6`,
          ),
          step("Start the trace and type 4 to jump to x = 4.", "shift f1 4 exe"),
        ],
        expect: ["Y1=X²−2X−3", "X=4 Y=5"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Open the graphs page, clear old functions, enter x² − 2x − 3 and choose the standard zoom.",
            `${openers.nspire.functionGraphs} xvar sq sub 2 xvar sub 3 enter menu 2 1`,
          ),
          step("Start the trace and type 4 to jump to x = 4.", "menu 3 4 enter"),
        ],
        expect: ["f1(x)=x^2-2·x-3", "x=4 y=5"],
      },
    ],
    tips: [
      "The arrow keys move by whole screen dots, so the x values are often not round. Type the x if you want an exact one.",
      "To find where the curve meets the x-axis, use the zero tool. It is more exact than tracing.",
    ],
    related: ["table-of-values", "find-zeros"],
  },
  {
    id: "table-of-values",
    title: "Make a table of values",
    course: "precalc",
    summary: "List x and f(x) with a start and a step that you choose.",
    tags: ["TABLE", "TblStart", "x and y values", "function table", "f(x)"],
    intro: [
      "A table helps you to draw a graph by hand, and to see where a function changes its sign.",
      "The example is f(x) = x² − 2x − 3 for x = 0, 1, 2 and so on. At x = 3 its value is 0.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Clear old functions and plots, then enter x² − 2x − 3.",
            `${ti84EmptyGraph} xt sq sub 2 xt sub 3`,
          ),
          step("Open the table setup. Start at 0 and go on by 1.", "2nd window 0 enter 1 enter"),
          step("Show the table.", "2nd graph"),
        ],
        expect: ["3 | 0", "4 | 5"],
      },
      {
        model: "casio991",
        steps: [
          step(
            "Open the Table app, clear an old function and enter x² − 2x − 3.",
            `${openers.casio991.emptyTable} alpha rparen sq sub 2 alpha rparen sub 3 eq`,
          ),
          step("Set start 0, end 5 and step 1. The table appears.", "0 eq 5 eq 1 eq"),
        ],
        expect: ["2 | -3", "3 | 0"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Open the Table app, clear old functions and enter x² − 2x − 3.",
            "menu 4 f3 f1 f2 down f2 up xt sq sub 2 xt sub 3 exe",
          ),
          step("Open SET. Start at 0, end at 5 and go on by 1.", "f5 0 exe 5 exe 1 exe exit"),
          step("Show the table.", "f6"),
        ],
        expect: ["3 | 0", "4 | 5"],
      },
    ],
    tips: [
      "Where f(x) changes from minus to plus, the graph crosses the x-axis in between.",
      "For a closer look, take a smaller step, such as 0.1.",
    ],
    related: ["find-zeros", "trace-a-graph"],
  },
  {
    id: "find-intersection",
    title: "Find where two graphs cross",
    course: "precalc",
    summary: "Get the point that two graphs have in common.",
    tags: [
      "intersect",
      "how do I find the intersection",
      "common point",
      "simultaneous equations",
      "break-even point",
    ],
    intro: [
      "At a crossing point both functions have the same value. So its x solves the equation f(x) = g(x).",
      "The lines y = 2x − 1 and y = 5 − x cross at (2, 3).",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Clear old functions and plots, then enter 2x − 1 as Y1 and 5 − x as Y2.",
            `${ti84EmptyGraph} 2 xt sub 1 down 5 sub xt`,
          ),
          step("Draw both in the standard window.", "zoom 6"),
          step(
            "Choose intersect from the CALC menu. Confirm the first line, the second line and the guess.",
            "2nd trace 5 enter enter enter",
          ),
        ],
        expect: ["Intersection", "X=2 Y=3"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Open the Graph app, clear old functions and enter 2x − 1 and 5 − x.",
            `${openers.casiocg.functionGraphs} 2 xt sub 1 exe 5 sub xt exe`,
          ),
          step(
            "Draw both in the standard window and choose ISECT from the G-SOLV menu.",
            "shift f3 f3 exit f6 shift f5 f5",
          ),
        ],
        expect: ["INTSECT", "X=2 Y=3"],
        notes: ["If the graphs cross more than once, ▶ goes on to the next point."],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Open the graphs page, clear old functions and enter 2x − 1 and 5 − x.",
            `${openers.nspire.functionGraphs} 2 xvar sub 1 down 5 sub xvar enter`,
          ),
          step("Choose the standard zoom, then Intersection from Analyze Graph.", "menu 2 1 menu 4 4"),
        ],
        expect: ["intersection x=2 y=3"],
      },
    ],
    tips: [
      "The crossing point must lie inside the window. If it doesn't, zoom out first.",
      "To check it, put the x into both functions. They must give the same y.",
    ],
    related: ["find-zeros", "solve-system-2x2"],
  },
  {
    id: "find-zeros",
    title: "Find the zeros of a function",
    course: "precalc",
    summary: "See where a graph meets the x-axis. These x values solve f(x) = 0.",
    tags: ["roots", "x-intercepts", "solutions", "f(x) = 0", "zero tool"],
    intro: [
      "Where a graph meets the x-axis, the function is 0. These places are its zeros, also called roots or x-intercepts.",
      "y = x² − 2x − 3 has two of them, −1 and 3. Start with the left one.",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Clear old functions and plots, then enter x² − 2x − 3.",
            `${ti84EmptyGraph} xt sq sub 2 xt sub 3`,
          ),
          step("Draw it in the standard window.", "zoom 6"),
          step(
            "Choose zero from the CALC menu. Look between −2 and 0, with −1 as your guess.",
            "2nd trace 2 neg 2 enter 0 enter neg 1 enter",
          ),
        ],
        expect: ["Y1=X²−2X−3", "Zero X=⁻1 Y=0"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Open the Graph app, clear old functions and enter x² − 2x − 3.",
            `${openers.casiocg.functionGraphs} xt sq sub 2 xt sub 3 exe`,
          ),
          step("Draw it in the standard window.", "shift f3 f3 exit f6"),
          step("Choose ROOT from the G-SOLV menu.", "shift f5 f1"),
        ],
        expect: ["Y1=X²−2X−3", "ROOT X=-1 Y=0"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Open the graphs page, clear old functions, enter x² − 2x − 3 and choose the standard zoom.",
            `${openers.nspire.functionGraphs} xvar sq sub 2 xvar sub 3 enter menu 2 1`,
          ),
          step("Choose Zero from Analyze Graph.", "menu 4 1"),
        ],
        expect: ["f1(x)=x^2-2·x-3", "zero x=-1 y=0"],
      },
    ],
    tips: [
      "For the other zero, Classic Graphing 84 needs bounds around it, such as 2 and 4. On Natural Color Graphing, press ▶. On Classic CAS, trace to a point near it first.",
      "A graph that only touches the x-axis has a zero there too.",
    ],
    related: ["find-max-min", "solve-quadratic", "table-of-values"],
  },
  {
    id: "find-max-min",
    title: "Find the highest or lowest point",
    course: "precalc",
    summary: "Get the maximum or minimum of a graph.",
    tags: ["maximum", "minimum", "vertex", "extremum", "turning point", "peak"],
    intro: [
      "At its highest or lowest point a curve turns round. On a parabola this point is called the vertex.",
      "y = x² − 2x − 3 opens upwards, so it has a lowest point. It is (1, −4).",
    ],
    methods: [
      {
        model: "ti84",
        steps: [
          step(
            "Clear old functions and plots, then enter x² − 2x − 3.",
            `${ti84EmptyGraph} xt sq sub 2 xt sub 3`,
          ),
          step("Draw it in the standard window.", "zoom 6"),
          step(
            "Choose minimum from the CALC menu. Look between 0 and 3, with 1 as your guess.",
            "2nd trace 3 0 enter 3 enter 1 enter",
          ),
        ],
        expect: ["Y1=X²−2X−3", "Minimum X=1 Y=⁻4"],
      },
      {
        model: "casiocg",
        steps: [
          step(
            "Open the Graph app, clear old functions, enter x² − 2x − 3 and draw it in the standard window.",
            `${openers.casiocg.functionGraphs} xt sq sub 2 xt sub 3 exe shift f3 f3 exit f6`,
          ),
          step("Choose MIN from the G-SOLV menu.", "shift f5 f3"),
        ],
        expect: ["Y1=X²−2X−3", "MIN X=1 Y=-4"],
      },
      {
        model: "nspire",
        steps: [
          step(
            "Open the graphs page, clear old functions, enter x² − 2x − 3 and choose the standard zoom.",
            `${openers.nspire.functionGraphs} xvar sq sub 2 xvar sub 3 enter menu 2 1`,
          ),
          step("Choose Minimum from Analyze Graph.", "menu 4 2"),
        ],
        expect: ["f1(x)=x^2-2·x-3", "minimum x=1 y=-4"],
      },
    ],
    tips: [
      "For a highest point, choose the maximum from the same menu.",
      "The vertex of a parabola lies halfway between its zeros: here halfway between −1 and 3.",
    ],
    related: ["find-zeros", "solve-quadratic"],
  },
];
