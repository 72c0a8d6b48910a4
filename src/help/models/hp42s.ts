/*
 * Supplies the reference texts for the calculator model hp42s as one typed constant: a summary,
 * the way back to a plain state, menus, modes, tips, and short explanations filed under key ids.
 * Nothing here reacts to input; the object is built once when the module loads, and importers read
 * from it. Its one run-time import is the text notAvailable, used for shifted actions, while the
 * type import vanishes at run time. The sections overlap on purpose: a shortcut named under menus,
 * modes or tips has a counterpart under keys, so both places have to tell the same story.
 */
import type { ModelRef } from "../records.ts";
import { notAvailable } from "../writing/keyTexts.ts";

/**
 * In keys, p says what a key does when pressed directly and s what it does after ⇧. Only shift
 * leaves s out; the keys 1, 2 and sub set it to notAvailable, so that they still have a text
 * there. Change shortcuts in pairs: "⇧ E (DISP)" under modes belongs to eex.s, "⇧ x⇄y (LASTx)"
 * under tips to swap.s, and "⇧ R/S" under menus to rs.s. The digits are integer-like property
 * names, which JavaScript lists first and in ascending order: Object.keys gives "0" to "9" before
 * sigma, whatever the order written here.
 */
const reference: ModelRef = {
  model: "hp42s",
  overview:
    "A scientific calculator that takes the numbers first and the operation last: 2 ENTER 3 + gives 5. Its stack holds four values: numbers, complex numbers, matrices or texts. Menus at the bottom of the display offer further functions, and you can write programs of your own.",
  home: "Press EXIT until no menu is left. EXIT also leaves program mode and ALPHA mode. To clear an error message or the number, press ←.",
  menus: [
    {
      name: "Menu screens",
      what: "The six keys Σ+ to XEQ choose the labels above them. ▲ and ▼ turn the page, EXIT leaves.",
    },
    {
      name: "MODES, DISP, CLEAR",
      what: "Angles and complex numbers, the number of decimals, and what to clear.",
    },
    {
      name: "MATRIX, STAT, PROB",
      what: "Matrices and their editor, averages and regressions, and combinations, factorials and random numbers.",
    },
    {
      name: "BASE, CONVERT, FLAGS",
      what: "Other number bases, changes between units of angle and time, and the flags.",
    },
    {
      name: "PGM.FCN, TOP.FCN, CATALOG",
      what: "Commands for programs, the functions of the top row, and lists of all functions, programs and variables.",
    },
    {
      name: "SOLVER and ∫f(x)",
      what: "Choose a program that describes your equation or function. The solver then finds any of its variables.",
    },
    { name: "Program mode", what: "⇧ R/S opens and closes it. Each key becomes a line of the program." },
    {
      name: "STAT ▸ FIT ▸ MDL",
      what: "Chooses the curve for estimates: linear, logarithmic, exponential or power. BST picks the best.",
    },
    {
      name: "MATRIX pages 3-5",
      what: "Go to a place in a matrix, read or change parts of it, and insert, delete or swap rows.",
    },
  ],
  modes: [
    {
      name: "Display format",
      what: "⇧ E (DISP): FIX, SCI and ENG ask for the digits, ALL shows every digit.",
    },
    { name: "Angle mode", what: "⇧ +/− (MODES): DEG, RAD or GRD for SIN, COS and TAN." },
    { name: "Complex numbers", what: "MODES: REC shows two parts, POL length and angle." },
    {
      name: "ALPHA mode",
      what: "⇧ ENTER types text. Choose a group of letters, then the letter. EXIT ends it.",
    },
  ],
  tips: [
    "An operation uses the numbers at once: there is no = key.",
    "Make a number negative with +/− after you type it.",
    "⇧ x⇄y (LASTx) brings back the number before the last operation.",
    "Use x⇄y when two numbers stand in the wrong order.",
    "STO and RCL ask for a register of two digits, such as 01.",
    "A ■ in a menu marks the setting that holds.",
    "While a menu is open, the keys Σ+ to XEQ belong to it. Press EXIT to get them back.",
    "⇧ . (SHOW) shows every digit of X.",
    "Clear the old data with CLΣ in the menu CLEAR before new statistics.",
    "Press ⇧ again to cancel it.",
  ],
  keys: {
    sigma: { p: "Adds a data point.", s: "Takes a data point out." },
    inv: { p: "One divided by the number.", s: "Raises Y to the power X." },
    sqrt: { p: "Square root.", s: "Square." },
    log: { p: "Logarithm to base 10.", s: "Ten to a power." },
    ln: { p: "Natural logarithm.", s: "e to a power." },
    xeq: { p: "Runs a program or a function by its name.", s: "Goes to a place in a program." },
    sto: {
      p: "Stores X in a register or a variable.",
      s: "Joins Y and X to a complex number, or parts one.",
    },
    rcl: { p: "Recalls a register or a variable.", s: "X percent of Y." },
    rdn: { p: "Rolls the stack down.", s: "Types π." },
    sin: { p: "Sine.", s: "Inverse sine: the angle of a sine." },
    cos: { p: "Cosine.", s: "Inverse cosine: the angle of a cosine." },
    tan: { p: "Tangent.", s: "Inverse tangent: the angle of a tangent." },
    enter: { p: "Ends a number, so that you can type the next.", s: "Opens the letters, to type text." },
    swap: { p: "Swaps X and Y.", s: "The number before the last operation." },
    chs: { p: "Changes the sign.", s: "Opens angles and complex numbers." },
    eex: { p: "Times ten to the power that you type next.", s: "Opens the number of decimals." },
    back: { p: "Deletes the last digit, or clears a message or X.", s: "Opens the menu for clearing." },
    up: { p: "Page or program line before.", s: "Program line before." },
    "7": { p: "Types 7.", s: "Opens the solver." },
    "8": { p: "Types 8.", s: "Opens integrals." },
    "9": { p: "Types 9.", s: "Opens the matrix menu." },
    div: { p: "Divides.", s: "Opens statistics." },
    down: { p: "Next page or program line.", s: "Runs the program one line at a time." },
    "4": { p: "Types 4.", s: "Opens number bases." },
    "5": { p: "Types 5.", s: "Opens changes of unit." },
    "6": { p: "Types 6.", s: "Opens the flags." },
    mul: { p: "Multiplies.", s: "Opens probability." },
    shift: { p: "The next key does what is printed above it." },
    "1": { p: "Types 1.", s: notAvailable },
    "2": { p: "Types 2.", s: notAvailable },
    "3": { p: "Types 3.", s: "Opens the commands for programs." },
    sub: { p: "Subtracts.", s: notAvailable },
    exit: { p: "Leaves a menu or a mode.", s: "Does nothing here: the calculator stays on." },
    "0": { p: "Types 0.", s: "Opens the functions of the top row." },
    dot: { p: "Types the decimal point.", s: "Shows every digit of X." },
    rs: { p: "Runs or stops the program.", s: "Opens or closes program mode." },
    add: { p: "Adds.", s: "Opens the lists of all functions, programs and variables." },
  },
};

/**
 * Modules run once, so importers share this very object, and it is not frozen. Code that sorts
 * menus in place or edits a text would change it for every other reader until the page is loaded
 * again; copy the array first. Unlike keys with its digit names, the arrays menus, modes and tips
 * keep exactly the order in which they are written. The annotation on the constant makes the type
 * checker report a missing required field in this module, not at an importer.
 */
export default reference;
