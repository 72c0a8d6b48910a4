/*
 * Provides the reference texts for the graphing calculator model ti84, from a general summary down
 * to what single keys do directly, after 2nd and after alpha. It has no run-time imports, since
 * the only import is a type, so loading it depends on no other module. A local helper writes the
 * repeated sentence about letters, and everything else is spelled out in one constant that is
 * complete as soon as the module has loaded. Many menus are reached by 2nd and a key, so the same
 * route appears once from the menu's side and once from the key's side, and the two must match.
 */
import type { ModelRef } from "../records.ts";

/**
 * Makes the alpha text of a key whose letter also names a stored number. The letter is put in
 * twice and neither checked nor changed, so it has to arrive as it should be read:
 * typesLetter("A") gives "Types A. You can store a number in A and recall it." The calls below
 * cover A to Z once each. Keys whose alpha action is something else, such as the blank on 0 or the
 * question mark on neg, have their own sentence, because the promise of a stored number would be
 * wrong there. It must stay above the object, which calls it while loading.
 */
const typesLetter = (letter: string): string =>
  `Types ${letter}. You can store a number in ${letter} and recall it.`;

/**
 * Pairs to change together include "2nd trace" with trace.s, "2nd x⁻¹" with inv.s and "2nd 0" with
 * the s of key 0. For left and right, the action after 2nd is part of p, and they have no s. The
 * route to the equation solver, "math, ▲ and enter", works only while the solver is the last item
 * of the first tab, as the MATH entry says: ▲ goes from the first item round to the last. The two
 * presses of clear in home follow from clear.p: the first empties the line, the second finds it
 * empty and clears the display.
 */
const reference: ModelRef = {
  model: "ti84",
  overview:
    "A graphing calculator. You type a calculation as one line and press enter, and earlier lines stay above it. It draws functions, fills tables, works with lists, matrices and statistics, and runs programs that you write. The keys of the top row open the graph screens.",
  home: "Press 2nd and mode (QUIT) to leave any screen or menu, then clear twice to empty the line and the display. QUIT also closes an error.",
  menus: [
    {
      name: "MATH",
      what: "Fractions, roots, derivatives, integrals, rounding, complex numbers and probability. The last item of its first tab opens the equation solver.",
    },
    {
      name: "Y= editor",
      what: "The functions to draw. Press enter on an = sign to switch a function on or off.",
    },
    { name: "WINDOW", what: "The edges of the graph and the distance between the marks on its axes." },
    {
      name: "ZOOM",
      what: "Ready-made windows. ZStandard shows −10 to 10, ZoomFit fits the height, ZoomStat fits your data.",
    },
    {
      name: "TRACE and CALCULATE",
      what: "trace walks along a curve. 2nd trace finds zeros, minimum, maximum, intersections, slopes and areas.",
    },
    {
      name: "TABLE and TBLSET",
      what: "2nd graph shows the values of your functions. 2nd window sets where the table starts and its step.",
    },
    { name: "FORMAT", what: "2nd zoom switches grid, axes, labels and coordinates on or off." },
    {
      name: "STAT",
      what: "EDIT opens the lists for your data, CALC has averages and regressions, TESTS has tests and intervals.",
    },
    {
      name: "STAT PLOT",
      what: "2nd y= sets up three plots of your lists: points, lines, histograms and box plots.",
    },
    {
      name: "LIST",
      what: "2nd stat has the names of your lists, commands that sort or fill them, and sums and averages.",
    },
    { name: "MATRIX", what: "2nd x⁻¹ names, calculates with and edits the matrices [A] to [J]." },
    { name: "DISTR", what: "2nd vars has the normal, t, χ², F, binomial and other distributions." },
    { name: "TEST and LOGIC", what: "2nd math has = ≠ > ≥ < ≤, and the words and, or, xor and not." },
    {
      name: "ANGLE",
      what: "2nd apps has the signs for degrees, minutes and radians, and changes between x, y and r, θ.",
    },
    {
      name: "VARS",
      what: "Names of the window, statistics and table values, texts and functions such as Y1, to use in a calculation.",
    },
    { name: "MODE", what: "How numbers, angles, graphs, complex numbers and fractions are handled." },
    { name: "MEMORY", what: "2nd + clears old entries or all lists, or resets the whole calculator." },
    {
      name: "CATALOG",
      what: "2nd 0 lists every command. Press alpha and the key of a letter to jump to it.",
    },
    {
      name: "EQUATION SOLVER",
      what: "Press math, ▲ and enter. Type what shall equal 0, press enter, then press alpha enter on the letter to find.",
    },
    {
      name: "Program menu",
      what: "prgm runs, edits and creates programs. In the program editor it holds the commands.",
    },
  ],
  modes: [
    { name: "Angle", what: "RADIAN or DEGREE for sin, cos and tan. The calculator starts in RADIAN." },
    {
      name: "Display format",
      what: "NORMAL, SCI with one digit before the power of ten, or ENG with powers in threes.",
    },
    { name: "Decimals", what: "FLOAT shows as many as are needed. 0 to 9 always shows that many." },
    { name: "Graph type", what: "FUNC draws y from x, PAR draws x and y from T, POL draws r from θ." },
    { name: "Connected or Dot", what: "Joins the points of a graph to a curve, or leaves them as dots." },
    { name: "Real or complex", what: "REAL gives an error for √(−1). a+bi and re^θi give a complex answer." },
    {
      name: "Fraction type and Answers",
      what: "n/d or mixed numbers (Un/d), and whether answers come as decimals or as fractions.",
    },
  ],
  tips: [
    "Use (−) for a negative number and − to subtract.",
    "−3² is −9, because the power comes first. Type (−3)² for 9.",
    "An operation on an empty line goes on from the last answer.",
    "Press ▲ on the main screen to choose an earlier line, and enter to copy it.",
    "When an error shows, choose 2:Goto to jump to the mistake.",
    "No curve to see? Press zoom and 6 for the standard window.",
  ],
  keys: {
    yeq: {
      p: "Opens the functions to draw.",
      s: "Opens the three statistics plots.",
      a: "F1 does the same as y=.",
    },
    window: { p: "Opens the edges of the graph.", s: "Sets up the table.", a: "F2 does the same as window." },
    zoom: {
      p: "Opens the ready-made windows.",
      s: "Opens grid, axes and labels.",
      a: "F3 does the same as zoom.",
    },
    trace: {
      p: "Walks along a curve with ◀ and ▶.",
      s: "Finds zeros, extremes, intersections and areas.",
      a: "F4 does the same as trace.",
    },
    graph: { p: "Draws the graph.", s: "Shows the table of values.", a: "F5 does the same as graph." },
    "2nd": { p: "The next key does what is printed above it in the colour of 2nd." },
    mode: { p: "Opens the settings.", s: "Goes back to the main screen." },
    del: { p: "Deletes at the cursor.", s: "Types in between, without replacing." },
    left: { p: "Moves left. After 2nd, to the start of the line." },
    up: { p: "Moves up. On the main screen, to earlier lines." },
    alpha: { p: "The next key types its letter.", s: "Keeps the letters on until you press alpha." },
    xt: { p: "Types the variable: X, T or θ, as the graph type needs.", s: "Does nothing here." },
    stat: { p: "Opens data lists, statistics and tests.", s: "Opens list names and list commands." },
    down: { p: "Moves down." },
    right: { p: "Moves right. After 2nd, to the end of the line." },
    math: { p: "Opens the mathematics menu.", s: "Opens = ≠ > < and the logic words.", a: typesLetter("A") },
    apps: { p: "Opens the list of apps, which is empty.", s: "Opens the angle menu.", a: typesLetter("B") },
    prgm: { p: "Opens your programs.", s: "Opens the drawing commands.", a: typesLetter("C") },
    vars: { p: "Opens the names of stored values.", s: "Opens the probability distributions." },
    clear: { p: "Clears the line, or the display when the line is empty." },
    inv: { p: "One divided by the number; inverts a matrix.", s: "Opens the matrices.", a: typesLetter("D") },
    sin: { p: "Sine.", s: "Inverse sine: the angle of a sine.", a: typesLetter("E") },
    cos: { p: "Cosine.", s: "Inverse cosine: the angle of a cosine.", a: typesLetter("F") },
    tan: { p: "Tangent.", s: "Inverse tangent: the angle of a tangent.", a: typesLetter("G") },
    pow: { p: "Raises to a power.", s: "Types π.", a: typesLetter("H") },
    sq: { p: "Squares the number before it.", s: "Square root.", a: typesLetter("I") },
    comma: { p: "Separates values.", s: "Types ᴇ, for times ten to the power.", a: typesLetter("J") },
    lparen: { p: "Opens a bracket.", s: "Begins a list.", a: typesLetter("K") },
    rparen: { p: "Closes a bracket.", s: "Ends a list.", a: typesLetter("L") },
    div: { p: "Divides.", s: "Types the number e.", a: typesLetter("M") },
    log: { p: "Logarithm to base 10.", s: "Ten to a power.", a: typesLetter("N") },
    "7": { p: "Types 7.", s: "Types u. There are no sequences here to use it for.", a: typesLetter("O") },
    "8": { p: "Types 8.", s: "Types v. There are no sequences here to use it for.", a: typesLetter("P") },
    "9": { p: "Types 9.", s: "Types w. There are no sequences here to use it for.", a: typesLetter("Q") },
    mul: { p: "Multiplies.", s: "Begins a matrix or one of its rows.", a: typesLetter("R") },
    ln: { p: "Natural logarithm.", s: "e to a power.", a: typesLetter("S") },
    "4": { p: "Types 4.", s: "Types the list L4.", a: typesLetter("T") },
    "5": { p: "Types 5.", s: "Types the list L5.", a: typesLetter("U") },
    "6": { p: "Types 6.", s: "Types the list L6.", a: typesLetter("V") },
    sub: { p: "Subtracts.", s: "Ends a matrix or one of its rows.", a: typesLetter("W") },
    sto: {
      p: "Stores the value in the variable that follows.",
      s: "Types what a variable holds.",
      a: typesLetter("X"),
    },
    "1": { p: "Types 1.", s: "Types the list L1.", a: typesLetter("Y") },
    "2": { p: "Types 2.", s: "Types the list L2.", a: typesLetter("Z") },
    "3": { p: "Types 3.", s: "Types the list L3.", a: "Types θ, the variable of polar graphs." },
    add: { p: "Adds.", s: "Opens the memory menu.", a: "Types a quotation mark around a text." },
    on: { p: "Stops a running program.", s: "Does nothing here: the calculator stays on." },
    "0": { p: "Types 0.", s: "Opens the list of all commands.", a: "Types a blank." },
    dot: {
      p: "Types the decimal point.",
      s: "Types the imaginary unit i.",
      a: "Separates two commands in one line.",
    },
    neg: { p: "Makes a number negative.", s: "Types the last answer.", a: "Types a question mark." },
    enter: {
      p: "Works the line out, or chooses an item.",
      s: "Brings back the line before.",
      a: "Solves in the equation solver, or opens it.",
    },
  },
};

/**
 * The name reference is local to the module, so an importer of this default export picks its own
 * name and can load several models side by side without a clash. The helper typesLetter is not
 * exported, and its wording can change here without touching another model that has a function of
 * the same name. Some texts describe how this calculator behaves in the program, such as the empty
 * list of apps, the missing sequences on 7, 8 and 9, or the start in RADIAN; when that behaviour
 * changes, these sentences have to change with it, as nothing here derives them from the
 * calculator.
 */
export default reference;
