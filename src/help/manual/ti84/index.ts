/*
 * Joins the chapters of the ti84 manual into one record, together with the model id and the
 * introduction. The chapters' contents come from their own modules, so what is decided here is
 * which chapters belong to the manual and in what order they are read. The chapter viewer takes
 * numbers and neighbours from that order.
 */
import type { Manual } from "../../records.ts";
import { calculations } from "./chapters/calculations.ts";
import { complexNumbers } from "./chapters/complexNumbers.ts";
import { distributions } from "./chapters/distributions.ts";
import { drawing } from "./chapters/drawing.ts";
import { equationSolver } from "./chapters/equationSolver.ts";
import { errors } from "./chapters/errors.ts";
import { fractionsAndConversions } from "./chapters/fractionsAndConversions.ts";
import { functions } from "./chapters/functions.ts";
import { gettingStarted } from "./chapters/gettingStarted.ts";
import { graphing } from "./chapters/graphing.ts";
import { keyboard } from "./chapters/keyboard.ts";
import { lists } from "./chapters/lists.ts";
import { matrices } from "./chapters/matrices.ts";
import { memory } from "./chapters/memory.ts";
import { modes } from "./chapters/modes.ts";
import { numericCalculus } from "./chapters/numericCalculus.ts";
import { programming } from "./chapters/programming.ts";
import { reference } from "./chapters/reference.ts";
import { regression } from "./chapters/regression.ts";
import { statistics } from "./chapters/statistics.ts";
import { statPlots } from "./chapters/statPlots.ts";
import { table } from "./chapters/table.ts";
import { testsAndIntervals } from "./chapters/testsAndIntervals.ts";
import { traceAndCalculate } from "./chapters/traceAndCalculate.ts";
import { windowAndZoom } from "./chapters/windowAndZoom.ts";

/**
 * The order of `chapters` counts, unlike that of the imports: `ManualChapterView` numbers a
 * chapter by its index plus one and pages to the entries beside it. `fractionsAndConversions`
 * stands at index 4, so it is chapter 5 and its examples count from 5.1. A chapter put in before
 * it shifts these numbers.
 */
const manual: Manual = {
  model: "ti84",
  intro:
    "A complete graphing calculator. It draws functions, parametric and polar curves, makes tables, and works with lists, statistics, tests, matrices and complex numbers. It also solves equations and runs your own programs. Every key, menu and mode is covered here, with worked examples to follow key by key.",
  chapters: [
    gettingStarted,
    keyboard,
    calculations,
    functions,
    fractionsAndConversions,
    modes,
    memory,
    graphing,
    windowAndZoom,
    traceAndCalculate,
    table,
    lists,
    statistics,
    regression,
    statPlots,
    distributions,
    testsAndIntervals,
    matrices,
    complexNumbers,
    numericCalculus,
    equationSolver,
    programming,
    drawing,
    errors,
    reference,
  ],
};

export default manual;
