/*
 * Defines the graphing chapter as one constant object whose sections go from entering rules
 * through switching, colours and calculation to curve families, parametric and polar graphs and
 * format settings. Rules reach the key sequences through yEditorKeys, which takes one argument for
 * each successive rule, or through typedKeys after an explicit yeq. Sequences for another graph
 * type begin with the matching mode keys, because the mode decides which variable and which rule
 * names the editor offers. Steps of an example build on each other, and the last lines of text
 * state what the screen should then show.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, pressed, screen, shownStep, step, table } from "../../../writing/builders.ts";
import { openers } from "../../../writing/openers.ts";
import {
  downEnterKeys,
  functionTypeKeys,
  parametricTypeKeys,
  polarTypeKeys,
  typedKeys,
  typedKeysEnter,
  yEditorKeys,
} from "../keys.ts";

/**
 * The key strings keep X even in parametric and polar rules, since the xt key types T or θ once
 * that mode is on; the mode keys must therefore come first. Counted presses depend on fixed
 * positions: four rights at a step of 7.5 degrees reach θ = 30 degrees, where r = 8sin(90°) = 8,
 * so X = 8cos(30°) = 6.92820323 and Y = 4. The 9 in downEnterKeys likewise relies on where FnOn
 * stands in the CATALOG after the jump to F. Formulas use String.raw because an ordinary string
 * would turn the start of \theta into a tab and drop the backslash of \cos.
 */
export const graphing: ManualChapter = {
  id: "graphing",
  title: "Graphing functions",
  summary: "Type functions, draw them, switch them on and off, and graph parametric and polar curves.",
  sections: [
    {
      id: "enter-a-function",
      title: "Type a function and draw it",
      blocks: [
        {
          p: "{{yeq}} opens the Y= editor. It has room for ten functions: Y1 to Y9 and Y0. {{clear}} empties an old rule, {{xt}} types X, and {{down}} goes to the next function.",
        },
        {
          diagram: {
            kind: "flow",
            caption: "From a rule to its graph.",
            steps: ["{{yeq}}", "Type the rule behind Y1=", "{{graph}}"],
          },
        },
        screen(pressed(yEditorKeys("X²-4"), "graph"), "The graph of x² − 4. Both axes run from −10 to 10."),
        example(
          "Draw a parabola",
          [
            shownStep("Open the Y= editor and type X² − 4 in Y1.", yEditorKeys("X²-4")),
            step("Draw the graph. Then press trace to read a point on it.", "graph trace"),
          ],
          ["Y1=X²−4", "X=0 Y=⁻4"],
          { formula: "y=x^2-4" },
        ),
        example(
          "Two functions at once",
          [
            step(
              "Type 2X + 1 in Y1, go down to Y2 and type 5 − X. The graph key then draws both.",
              yEditorKeys("2X+1", "5-X"),
            ),
          ],
          ["■Y1=2X+1", "■Y2=5−X"],
        ),
        { p: "What you choose in a menu goes into the rule. You stay in the editor and type on." },
        example(
          "An absolute value from a menu",
          [
            step(
              "Empty Y1 with clear, press math, go right to the tab NUM and choose 1:abs(. Then type X − 3 and close the bracket.",
              pressed("yeq clear math right 1", typedKeys("X-3)")),
            ),
          ],
          ["■Y1=abs(X−3)"],
        ),
        screen("yeq", "The empty editor. A black square in front of a name means that the function is on."),
      ],
    },
    {
      id: "turn-on-off",
      title: "Switch functions on and off",
      blocks: [
        {
          p: "A function that is off keeps its rule but isn't drawn. From the start of a rule, {{left}} goes to the = sign. There {{enter}} switches the function off and on.",
        },
        example(
          "Draw only the first of two functions",
          [
            step(
              "Type X² in Y1 and X + 3 in Y2. Go back up to Y2, press left for its = sign and then enter: the black square goes away.",
              pressed(yEditorKeys("X²", "X+3"), "up left enter"),
            ),
            step("Press trace and then down. The cursor stays on Y1, because Y2 is off.", "trace down"),
          ],
          ["Y1=X²"],
        ),
        {
          p: "The line above Y1 belongs to the three statistics plots. A plot in square brackets is on and is drawn together with the functions.",
        },
        example(
          "Switch Plot1 on",
          [
            step(
              "Open the Y= editor, go up from Y1 to Plot1 and press enter. Press enter again to switch it off.",
              "yeq up enter",
            ),
          ],
          ["[Plot1] Plot2 Plot3"],
        ),
        {
          p: "The commands FnOff and FnOn do the same from the home screen and in programs. Without a number they switch all functions.",
        },
        example(
          "Switch all functions on with a command",
          [
            step(
              "Switch the plots off again with 2nd, y= and 4. Press 2nd 0 for the CATALOG, then alpha cos to jump to F, go down to FnOn and press enter twice.",
              pressed(openers.ti84.noStatisticsPlots, "2nd 0 alpha cos", downEnterKeys(9), "enter"),
            ),
          ],
          ["FnOn", "Done"],
        ),
      ],
    },
    {
      id: "colours",
      title: "Colours and line styles",
      blocks: [
        {
          p: "Each function has a colour of its own: Y1 is blue, Y2 red and Y3 black. From the start of a rule, {{left}} goes first to the = sign and then to the colour.",
        },
        example(
          "Make Y1 red",
          [
            step(
              "Open the Y= editor, which starts on Y1, and press left twice. Press enter for the next colour.",
              "yeq left left enter",
            ),
          ],
          ["■Y1: COLOR RED"],
        ),
        { p: "Another {{left}} leads to the line style. {{enter}} steps from thin to thick to dotted." },
        example(
          "Make Y1 thick",
          [
            step(
              "Open the Y= editor and press left three times. Press enter for the next style.",
              "yeq left left left enter",
            ),
          ],
          ["■Y1: LINE THICK"],
        ),
      ],
    },
    {
      id: "use-y-in-calculations",
      title: "Calculate with Y1",
      blocks: [
        {
          p: "You can use Y1 on the home screen too. To type its name, press {{vars}} and {{right}} for the tab Y-VARS, then choose 1:Function… and 1:Y1.",
        },
        example(
          "The value of a function at 3",
          [
            step(
              "Type X² − 4 in Y1 and go back to the home screen with 2nd mode.",
              pressed(yEditorKeys("X²-4"), "2nd mode"),
            ),
            step("Type Y1 and then (3).", typedKeysEnter("Y1(3)")),
          ],
          ["Y1(3)", "5"],
          { formula: String.raw`f(x)=x^2-4 \;\Rightarrow\; f(3)=5` },
        ),
        example(
          "Store a rule from the home screen",
          [
            step(
              "Type 2X + 1 between quotation marks, which are alpha and +. Store it in Y1 and open the Y= editor to see it.",
              pressed(typedKeysEnter('"2X+1"→Y1'), "yeq"),
            ),
          ],
          ["■Y1=2X+1"],
        ),
        {
          p: "2:Parametric… on the same tab has the names X1T, Y1T and so on. Without brackets behind them they use the number that is stored in T.",
        },
      ],
    },
    {
      id: "function-families",
      title: "Families of curves",
      blocks: [
        {
          p: "A list in a rule draws one curve for each of its numbers. {{2nd lparen}} and {{2nd rparen}} type the braces around the list.",
        },
        screen(
          pressed(yEditorKeys("{1,2,3}X"), "graph"),
          "One rule, {1,2,3}X, draws three lines: x, 2x and 3x.",
        ),
        example(
          "Read a point on the second line",
          [
            step("Type {1,2,3}X in Y1 and draw the graph.", pressed(yEditorKeys("{1,2,3}X"), "graph")),
            step(
              "Press trace, then down for the second line, 2x. Type 4 and press enter: at x = 4 the line is 8 high.",
              "trace down 4 enter",
            ),
          ],
          ["Y1={1,2,3}X", "X=4", "Y=8"],
        ),
      ],
    },
    {
      id: "parametric-graphs",
      title: "Parametric graphs",
      blocks: [
        {
          p: "Here x and y each have a rule of their own, both in T. Choose PAR in the fourth row of {{mode}}, and later FUNC to go back. While PAR is chosen, {{xt}} types T.",
        },
        {
          math: String.raw`x=\cos T,\qquad y=\sin T,\qquad 0\le T\le 2\pi`,
          caption:
            "A circle with radius 1. A number in front of both rules is the radius of a larger circle.",
        },
        screen(
          pressed(parametricTypeKeys, "yeq", typedKeys("8cos(X"), "down", typedKeys("8sin(X"), "zoom 5"),
          "The circle with radius 8. ZSquare gives both axes the same scale, so that it looks round.",
        ),
        example(
          "Draw a circle with radius 8",
          [
            step(
              "Open the modes and go down to the graph types. Go left to FUNC, then right to PAR, and press enter.",
              parametricTypeKeys,
            ),
            shownStep(
              "Open the Y= editor. Type 8cos(T) behind X1T= and 8sin(T) behind Y1T=.",
              yEditorKeys("8cos(X)", "8sin(X)"),
            ),
            step("Press zoom and choose 5:ZSquare. Then press trace to start at T = 0.", "zoom 5 trace"),
          ],
          ["X1T=8cos(T)", "T=0", "X=8 Y=0"],
        ),
        example(
          "From where to where T runs",
          [
            step(
              "Choose PAR in the modes and press window. Three lines for T now come first.",
              pressed(parametricTypeKeys, "window"),
            ),
          ],
          ["Tmin=0", "Tmax=6.283185307", "Tstep=.1308996939"],
        ),
      ],
    },
    {
      id: "polar-graphs",
      title: "Polar graphs",
      blocks: [
        {
          p: "A polar rule gives the distance r from the origin for each angle θ. Choose POL in the fourth row of {{mode}}, and later FUNC to go back. While POL is chosen, {{xt}} types θ.",
        },
        { math: String.raw`r=8\sin 3\theta`, caption: "A rose with three petals, each 8 long." },
        screen(
          pressed(polarTypeKeys, "yeq", typedKeys("8sin(3X)"), "graph"),
          "The rose in the standard window.",
        ),
        example(
          "Draw the rose and find the tip of a petal",
          [
            step(
              "Open the modes, go down to the graph types and right to POL, and press enter.",
              polarTypeKeys,
            ),
            shownStep("Open the Y= editor and type 8sin(3θ) behind r1=.", yEditorKeys("8sin(3X)")),
            step(
              "Press trace and then right four times. The cursor stands on the tip of the first petal.",
              "trace right right right right",
            ),
          ],
          ["r1=8sin(3θ)", "X=6.92820323 Y=4"],
        ),
        {
          note: "In degree mode set θmax to 360 and θstep to 7.5 in {{window}}. Otherwise θ stops after six degrees.",
        },
      ],
    },
    {
      id: "format-settings",
      title: "Grid, axes and coordinates",
      blocks: [
        {
          p: "{{2nd zoom}} opens FORMAT. The choice in square brackets is the current one. Move to another choice and press {{enter}} to take it.",
        },
        screen("2nd zoom", "The FORMAT screen of a new calculator."),
        table(
          ["Row", "Choices", "What changes"],
          [
            ["1", "RectGC, PolarGC", "Nothing here: a graph always shows x and y."],
            ["2", "CoordOn, CoordOff", "Whether the free cursor shows its coordinates."],
            ["3", "GridOff, GridOn", "Whether a grid lies behind the graph."],
            ["4", "AxesOn, AxesOff", "Whether the axes are drawn."],
            ["5", "LabelOff, LabelOn", "Nothing here: the axes have no names."],
            ["6", "ExprOn, ExprOff", "Whether the rule stands above the graph while you trace."],
          ],
        ),
        example(
          "Switch the grid on",
          [
            step(
              "Choose FUNC in the modes, if another graph type is on. Open FORMAT and go down twice, then right to GridOn, and press enter.",
              pressed(functionTypeKeys, "2nd zoom down down right enter"),
            ),
          ],
          ["GridOff [GridOn]"],
        ),
      ],
    },
  ],
};
