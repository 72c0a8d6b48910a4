/*
 * Builds the chapter that draws data from the lists as points, bars, a box and a bell curve. The
 * four examples take the same path: empty and open the lists, type values, choose the graph type
 * under SET, draw with F1 and leave with EXIT. Steps that recur are constants, and the steps for
 * one graph type stand in the example itself.
 */
import type { ManualChapter } from "../../../records.ts";
import { example, screen, shownStep, step } from "../../../writing/builders.ts";
import { openLists } from "../keys.ts";

/**
 * Ends the examples on the row of labels. The text they expect, GPH1 GPH2 GPH3, belongs to the
 * display after this step and not to the drawn graph, so this step has to stay last.
 */
const backToLists = step("Press EXIT to go back to the lists.", "exit");
/**
 * Says in words where the examples end. It names the same three labels as the expected text, so
 * the two must change together.
 */
const listsAgain = { result: "the lists again, with the labels GPH1, GPH2 and GPH3" };

/**
 * Serves the bars, the box and the bell curve, so a change here alters three graphs. The 5 occurs
 * three times, the quartiles are 4 and 6 with the median 5, and the mean is 54 / 10 = 5.4. The
 * words and the key script say the same thing twice and must stay in step.
 */
const enterTenValues = step(
  "Enter 3, 4, 4, 5, 5, 5, 6, 6, 7 and 9, each with EXE.",
  "3 exe 4 exe 4 exe 5 exe 5 exe 5 exe 6 exe 6 exe 7 exe 9 exe",
);

export const statGraphs: ManualChapter = {
  id: "stat-graphs",
  title: "Statistical graphs",
  summary: "Draw points, bars, boxes and bell curves from your lists.",
  sections: [
    {
      id: "scatter",
      title: "Points",
      blocks: [
        screen("menu 2 f1", "The labels of GRAPH. Three graphs can be kept."),
        {
          p: "In Statistics {{f1}} opens GRAPH. {{f6}} sets what a graph shows, and {{f1}} to {{f3}} draw one of the three. The window always fits the data.",
        },
        example(
          "Draw four points",
          [
            openLists,
            step("Enter 1, 2, 3 and 4 in List 1.", "1 exe 2 exe 3 exe 4 exe"),
            step(
              "Press ▶, then ▲ four times. Enter 2, 3, 5 and 6 in List 2.",
              "right up up up up 2 exe 3 exe 5 exe 6 exe",
            ),
            step(
              "Press F1 and F6 for SET. Go down to Graph Type, press F1 for Scatter and then EXIT.",
              "f1 f6 down f1 exit",
            ),
            shownStep("Press F1 to draw.", "f1"),
            backToLists,
          ],
          ["GPH1 GPH2 GPH3"],
          listsAgain,
        ),
      ],
    },
    {
      id: "graph-types-stat",
      title: "Bars, boxes and bell curves",
      blocks: [
        {
          p: "These graphs need only List 1. A box goes from the first to the third quartile, with a line at the median, and the lines beside it reach the smallest and the largest value.",
        },
        example(
          "Bars: how many values lie where",
          [
            openLists,
            enterTenValues,
            step(
              "Press F1 and F6 for SET. Go down to Graph Type, press F3 for Hist and then EXIT.",
              "f1 f6 down f3 exit",
            ),
            shownStep("Press F1 to draw.", "f1"),
            backToLists,
          ],
          ["GPH1 GPH2 GPH3"],
          listsAgain,
        ),
        example(
          "A box plot",
          [
            openLists,
            enterTenValues,
            step(
              "Press F1 and F6 for SET. Go down to Graph Type, press F4 for MedBox and then EXIT.",
              "f1 f6 down f4 exit",
            ),
            shownStep("Press F1 to draw.", "f1"),
            backToLists,
          ],
          ["GPH1 GPH2 GPH3"],
          listsAgain,
        ),
        example(
          "The bell curve with the same mean and deviation",
          [
            openLists,
            enterTenValues,
            step(
              "Press F1 and F6 for SET. Go down to Graph Type, press F5 for NDist and then EXIT.",
              "f1 f6 down f5 exit",
            ),
            shownStep("Press F1 to draw.", "f1"),
            backToLists,
          ],
          ["GPH1 GPH2 GPH3"],
          listsAgain,
        ),
      ],
    },
  ],
};
