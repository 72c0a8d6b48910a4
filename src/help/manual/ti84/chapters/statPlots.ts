/*
 * Builds the chapter on statistics plots from key sequences that are put together once and then
 * shared by screens and examples. The two full sequences store data, leave Plot1 as the one plot
 * that is on, and end with ZoomStat. Sections then show the drawing or go on from it, as tracing
 * does. A change to a shared sequence therefore reaches several sections, and the expected window,
 * points and median have to change with it.
 */
import type { ManualChapter, ManualSection } from "../../../records.ts";
import { example, pressed, screen, shownStep, step, table } from "../../../writing/builders.ts";
import { openers } from "../../../writing/openers.ts";
import { typedEntries, typedKeysEnter } from "../keys.ts";

/**
 * Each y is twice its x, so a traced point is easy to check: the third one is X=3, Y=6.
 */
const threePoints = typedEntries("{1,2,3}→@1", "{2,4,6}→@2");
/**
 * The 20 lies far enough out to stand alone in an MBx plot, and with six values the median falls
 * between 3 and 4, at 3.5.
 */
const withOutlier = typedKeysEnter("{1,2,3,4,5,20}→@1");
/**
 * Turns Plot1 on and leaves the cursor in the top row of its setup. The sequences that go on with
 * down and right count their moves from there.
 */
const plot1OnKeys = "2nd yeq 1 left enter";
/** Switches the other plots off: one with unfit lists would stop the graph. */
const onlyPlot1Keys = pressed(openers.ti84.noStatisticsPlots, plot1OnKeys);
/**
 * The lists are stored first, because ZoomStat fits the window to the data that is there when it
 * runs. No type is chosen, so the sequence relies on Plot1 still being set to Sct with L1 and L2.
 */
const scatterPlotKeys = pressed(threePoints, onlyPlot1Keys, "zoom 9");
/**
 * After down to the Type row, three moves right lead from Sct past xyL and Hst to MBx. The enter
 * there chooses the type and has to come before the zoom.
 */
const boxPlotKeys = pressed(withOutlier, onlyPlot1Keys, "down right right right enter zoom 9");

/**
 * The rows of the table follow the order of the Type row on the setup screen. That order gives the
 * number of right presses used elsewhere: two for Hst and three for MBx.
 */
const plotMenu: ManualSection = {
  id: "plot-menu",
  title: "Set up a plot",
  blocks: [
    {
      p: "{{2nd yeq}} opens STAT PLOTS, with three plots and the items PlotsOff and PlotsOn. Choose a plot to see its setup: switch it on, choose its type and name its lists. Then press {{zoom}} {{9}} for ZoomStat, which fits the window to your data, or {{graph}} to keep the window.",
    },
    screen("2nd yeq", "The three plots with their type and their lists. At first all are off."),
    screen("2nd yeq 1", "The setup of Plot1. Move to a setting and press {{enter}} to choose it."),
    table(
      ["Type", "Draws"],
      [
        ["Sct", "A point for each pair of values."],
        ["xyL", "The same points, joined in the order of the list."],
        ["Hst", "A histogram: bars that count the values."],
        ["MBx", "A box plot with outliers as single points."],
        ["Box", "A box plot whose lines reach the smallest and the largest value."],
      ],
    ),
  ],
};

/**
 * The expected window is the range of the data with a tenth of it added on both sides. For x that
 * is 1 − .2 = .8 and 3 + .2 = 3.2; for y it is 2 − .4 = 1.6 and 6 + .4 = 6.4.
 */
const scatterPlot: ManualSection = {
  id: "scatter-plot",
  title: "Scatter plots",
  blocks: [
    example(
      "Plot three points",
      [
        step("On the home screen store {1, 2, 3} in L1 and {2, 4, 6} in L2.", threePoints),
        shownStep("Press 2nd, y= and 1 for Plot1. Move left to On and press enter.", plot1OnKeys),
        step(
          "Press zoom and 9 to draw the points. Press window to see the window that ZoomStat has chosen.",
          "zoom 9 window",
        ),
      ],
      ["Xmin=.8", "Xmax=3.2", "Ymin=1.6", "Ymax=6.4"],
    ),
    screen(scatterPlotKeys, "The three points after ZoomStat."),
  ],
};

/**
 * A value on an edge belongs to the bar that begins there. With Xmin = 1 and Xscl = 1, the data of
 * the screen would give bars of height 1, 2, 2 and 1. The example stops in the setup, where the
 * brackets mark Hst as chosen; the screen also turns the plot on and zooms.
 */
const histogram: ManualSection = {
  id: "histogram",
  title: "Histograms",
  blocks: [
    {
      p: "Each bar counts the values from its left edge up to the next bar. On the WINDOW screen Xscl is the width of the bars, and the first one begins at Xmin. ZoomStat chooses both; change them there and press {{graph}} for other bars.",
    },
    example(
      "Choose the histogram",
      [
        step(
          "Press 2nd, y= and 1 for Plot1. Go down to Type, move right to Hst and press enter.",
          "2nd yeq 1 down right right enter",
        ),
      ],
      ["Type:Sct xyL [Hst] MBx Box", "Freq:1"],
    ),
    screen(
      pressed(typedKeysEnter("{1,2,2,3,3,4}→@1"), plot1OnKeys, "down right right enter zoom 9"),
      "The histogram of 1, 2, 2, 3, 3 and 4 after ZoomStat.",
    ),
  ],
};

/**
 * The quartiles of the six values are 2 and 5, so IQR is 3 and the limit above the box is 5 +
 * 1.5·3 = 9.5. The 20 lies beyond it, while 1 to 5 stay inside.
 */
const boxPlot: ManualSection = {
  id: "box-plot",
  title: "Box plots",
  blocks: [
    {
      p: "A box plot shows five numbers: the smallest value, the first quartile, the median, the third quartile and the largest value. MBx draws a value as a single point when it lies farther from the box than 1.5 × IQR. IQR is the length of the box.",
    },
    screen(boxPlotKeys, "The MBx plot of 1, 2, 3, 4, 5 and 20. The 20 stands alone."),
  ],
};

/**
 * The two CATALOG steps write one command, Plot1(Scatter,L1,L2), so they can't be run apart. Four
 * presses of down depend on how many entries under P come before Plot1(, whereas the jump to S
 * lands on Scatter at once.
 */
const plotsOnOff: ManualSection = {
  id: "plots-on-off",
  title: "Switch plots on and off",
  blocks: [
    example(
      "Switch on all three plots",
      [
        step(
          "Press 2nd and y=, and choose 5:PlotsOn. Press 2nd and y= again to see the plots.",
          "2nd yeq 5 2nd yeq",
        ),
      ],
      ["1:Plot1…On", "2:Plot2…On", "3:Plot3…On"],
    ),
    {
      p: "4:PlotsOff switches all three off again. The CATALOG also has these commands: a plot's number after PlotsOn or PlotsOff switches only that plot, as in PlotsOff 1. Plot1(, Plot2( and Plot3( set up a plot and switch it on: first comes the type Scatter, xyLine, Histogram, ModBoxplot or Boxplot, then the lists. For a scatter plot or an xyLine plot you can add + as the mark.",
    },
    example(
      "Set up Plot1 with a command",
      [
        step(
          "Press 2nd and 0 for the CATALOG, then alpha and 8 to jump to P. Go down to Plot1( and press enter.",
          "2nd 0 alpha 8 down down down down enter",
        ),
        step(
          "Open the CATALOG again, press alpha and ln to jump to Scatter, and press enter. Type ,L1,L2) and press enter.",
          "2nd 0 alpha ln enter comma 2nd 1 comma 2nd 2 rparen enter",
        ),
        step("Press 2nd and y= to see that Plot1 is on.", "2nd yeq"),
      ],
      ["1:Plot1…On Scat L1 L2"],
    ),
  ],
};

/**
 * Tracing begins at the first value, so two moves right reach the third: the point (3, 6), or the
 * median after the minimum and Q1.
 */
const tracePlot: ManualSection = {
  id: "trace-plot",
  title: "Read values off a plot",
  blocks: [
    {
      p: "{{trace}} starts at the first value, and the top line names the plot and its lists. {{left}} and {{right}} go from point to point, from bar to bar or through the numbers of a box plot. {{up}} and {{down}} change to another plot or to a function.",
    },
    screen(pressed(scatterPlotKeys, "trace right"), "Tracing a scatter plot: the second point is marked."),
    example(
      "Read the points of a scatter plot",
      [
        step(
          "Store {1, 2, 3} in L1 and {2, 4, 6} in L2. Switch all plots off with 2nd, y= and 4, switch Plot1 on, and press zoom and 9.",
          scatterPlotKeys,
        ),
        step("Press trace, then right twice for the third point.", "trace right right"),
      ],
      ["P1:L1,L2", "X=3 Y=6"],
    ),
    example(
      "Read the median of a box plot",
      [
        step(
          "Store {1, 2, 3, 4, 5, 20} in L1 and switch all plots off. In the setup of Plot1 choose On and the type MBx, then press zoom and 9.",
          boxPlotKeys,
        ),
        step("Press trace, then right twice.", "trace right right"),
      ],
      ["P1:L1", "Med=3.5"],
    ),
  ],
};

export const statPlots: ManualChapter = {
  id: "stat-plots",
  title: "Statistics plots",
  summary: "Draw your lists as points, histograms and box plots, and read values off them.",
  sections: [plotMenu, scatterPlot, histogram, boxPlot, plotsOnOff, tracePlot],
};
