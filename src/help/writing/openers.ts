/*
 * Keys that bring a used calculator into the state that a method counts on: nothing is reset between guides, and the
 * student may have changed any setting. They follow the model's start keys or each other, and they end on the main
 * screen unless a comment says otherwise. In a method: step("Set radians.", openers.ti84.radians) or, before other
 * keys, `${openers.ti84.radians} sin xt enter`.
 */
export const openers = {
  ti84: {
    radians: "mode down down left enter 2nd mode",
    degrees: "mode down down right enter 2nd mode",
    functionGraphs: "mode down down down left left enter 2nd mode",
    // To the left end first, or a calculator in polar mode would go on from there.
    parametricGraphs: "mode down down down left left right enter 2nd mode",
    polarGraphs: "mode down down down right right enter 2nd mode",
    /** Ends in the Y= editor at Y1, with Y1 and Y2 empty. */
    emptyFunctions: "yeq clear down clear up",
    // The menu item runs at once: an ENTER after it would repeat the last entry.
    noStatisticsPlots: "2nd yeq 4",
    twoDecimals: "mode down left left left right right right enter 2nd mode",
    /** Back from at most three decimals. */
    floatingDecimals: "mode down left left left left enter 2nd mode",
    /** Back from SCI or ENG. */
    normalNotation: "mode left left enter 2nd mode",
    emptyLists: "stat 4 2nd 1 comma 2nd 2 enter",
    /** Ends in the equation solver at an empty equation. */
    emptySolver: "math up enter up clear",
  },
  ti30: {
    degrees: "mode left left enter clear",
    radians: "mode left left right enter clear",
    normalNotation: "mode down left left enter clear",
    emptyLists: "data data 4 2nd mode",
  },
  ba2: {
    twoDecimals: "2nd dot 2 enter 2nd cpt",
    /** Two decimals, degrees, the month first, a comma for thousands, and calculating from left to right. */
    firstFormats: "2nd dot 2nd clr 2nd cpt",
    /** One payment a year; leaves the time of payment as it is. */
    moneyKeys: "2nd fv 2nd iy 1 enter 2nd cpt",
    /** 12 payments and 12 interest periods a year. */
    monthlyPeriods: "2nd iy 1 2 enter 2nd cpt",
    paymentsAtEnd: "2nd pmt 2nd clr 2nd cpt",
    /** Ends in the worksheet at CF0. */
    cashFlows: "cf 2nd clr",
    /** These too end on the first line of their worksheet. */
    percentChange: "2nd 1 2nd clr",
    profit: "2nd 2 2nd clr",
    breakEven: "2nd 3 2nd clr",
    bond: "2nd 4 2nd clr",
    dates: "2nd 5 2nd clr",
    interestConversion: "2nd 6 2nd clr",
    depreciation: "2nd 9 2nd clr",
  },
  nspire: {
    calculatorPage: "home 1",
    // The form offers only steps from the present angle unit, so a method in degrees ends with `radiansAgain`.
    degrees: "menu 9 down right enter enter enter",
    radiansAgain: "menu 9 down left enter enter enter",
    /** These end in the function editor at an empty first function. */
    // The second one too: it would be drawn beside the student's own, and y1(t) stands there in parametric graphs.
    functionGraphs: "home 2 menu 5 1 ctrl del down ctrl del up",
    parametricGraphs: "home 2 menu 5 2 ctrl del down ctrl del up",
    polarGraphs: "home 2 menu 5 3 ctrl del",
  },
  casio991: {
    degrees: "shift menu 2 1",
    radians: "shift menu 2 2",
    normalNotation: "shift menu 3 3 1",
    // AC in an empty line leaves the table, so it gets a digit to clear.
    /** Ends in the table of values at an empty function. */
    emptyTable: "menu 9 1 ac",
    /** Ends in the empty table of one variable; `menu 6` and a type go on from there. */
    emptyStatistics: "menu 6 1 optn 4",
    frequencies: "shift menu 6 1",
    noFrequencies: "shift menu 6 2",
  },
  casiocg: {
    degrees: "shift menu down down f2 exit",
    radians: "shift menu down down f1 exit",
    realNumbers: "shift menu down down down f1 exit",
    complexNumbers: "shift menu down down down f2 exit",
    /** These end in the function list at an empty first function. */
    // The second function too, or the tools of the graph ask which of the two is meant.
    functionGraphs: "menu 3 f3 f1 f2 down f2 up",
    polarGraphs: "menu 3 f3 f2 f2",
    parametricGraphs: "menu 3 f3 f3 f2",
    /** Ends in the list editor: `menu 2` goes on at the top of list 1. */
    emptyLists: "menu 2 f6 f2 right f2",
    /** Ends at the first element, whatever size the matrix had. */
    matrixA: "f3 f2 2 exe 2 exe exe",
  },
  hp12c: {
    twoDecimals: "f 2",
    moneyKeys: "f swap",
    paymentsAtEnd: "g 8",
    monthFirst: "g 5",
    // Not CLEAR REG, which also wipes the money keys, the cash flows and the student's own registers.
    emptyStatistics: "f sst",
  },
  hp15c: {
    degrees: "g 7",
    radians: "g 8",
    fourDecimals: "f 7 4",
    emptyStatistics: "f gsb",
    /** Before the lines of a program, which would else land inside the student's own. */
    newProgram: "g gsb g rs",
  },
  hp42s: {
    degrees: "shift chs sigma exit",
    radians: "shift chs inv exit",
    fourDecimals: "shift eex sigma 0 4 exit",
    emptyStatistics: "shift back sigma exit",
    /** As on hp15c; `shift rs` then opens the new program. */
    newProgram: "shift xeq dot dot",
  },
  hp48: {
    // VAR brings back the menu that a new calculator shows.
    degrees: "mode f5 var",
    radians: "mode f6 var",
    standardNotation: "mode f1 var",
    /** X is a name again and not a number. */
    noValueInX: "quote alpha div enter rshift sto",
  },
} as const;
