/*
 * Holds the help texts for one graphing calculator, laid out as description, way home, menus,
 * modes, tips and keys. Two small helpers build the sentences that repeat, one for the F keys and
 * one for the keys that type a letter, and the object calls them while it is being built, so what
 * leaves the module is plain finished text. In a key entry, p is the press alone, s the press
 * after SHIFT and a the press after ALPHA. F1 to F6 have no fixed job, so the menus tell what
 * their labels offer.
 */
import type { ModelRef } from "../records.ts";

/**
 * Returns a whole sentence, so the place must be an ordinal word that fits after "the": "first"
 * gives "Chooses the first label at the bottom of the display." The type is just string, so the
 * compiler would accept "1" as well, and the sentence would read badly. The calls for f1 to f6
 * must run from "first" to "sixth" in step with the key ids, as nothing else ties the word to the
 * id.
 */
const softKey = (place: string): string => `Chooses the ${place} label at the bottom of the display.`;
/**
 * Serves the ALPHA texts of the letter keys: A to Z once each, and θ on pow. "H" gives "Types the
 * letter H." A key that types something else after ALPHA has its own sentence, as dot with = and
 * ee with the imaginary unit. Like the helper above, this is a const arrow function that is called
 * as soon as the object below is evaluated, so moving either one below that object would throw a
 * ReferenceError on import.
 */
const typesLetter = (letter: string): string => `Types the letter ${letter}.`;

/**
 * Some things take several entries in a row. 5 → ALPHA A EXE goes through store, alpha, xt, whose
 * letter is A, and exe. A matrix uses the SHIFT texts of add and sub for the whole and for each
 * row: [[1,2][3,4]] begins with SHIFT + twice, then 1 , 2 SHIFT −, then SHIFT + 3 , 4 and SHIFT −
 * twice. The s texts of f1 to f5 cover the same functions as the Graph screen menu, so change both
 * together. Angles start in radians: the sine of 30 is 0.5 in degrees but about −0.988 in radians.
 */
const reference: ModelRef = {
  model: "casiocg",
  overview:
    "A graphing calculator that writes fractions, roots and powers as a textbook does. MENU opens its apps: calculations with matrices, statistics, graphs, tables and equations. The keys F1 to F6 choose what the labels at the bottom of the display offer.",
  home: "Press MENU, then 1 for Run-Matrix, then AC. This leaves any app and gives you an empty line. EXIT closes an error or goes back one step.",
  menus: [
    {
      name: "MAIN MENU (MENU)",
      what: "The list of apps. Press the number of an app, or choose it with the arrows and EXE.",
    },
    {
      name: "Run-Matrix bar",
      what: "F2 deletes the earlier calculations at once, F3 opens the matrices, F4 has logarithms, derivatives, integrals and sums.",
    },
    {
      name: "OPTN",
      what: "Functions for lists, matrices, complex numbers, calculus, probability, rounding and angles.",
    },
    {
      name: "VARS",
      what: "Types the name of a stored function in a calculation: press F1 and F1 for Y, then its number.",
    },
    {
      name: "Statistics app",
      what: "Type data in the lists. F1 draws it, F2 calculates, F3 tests, F4 finds intervals and F5 opens distributions.",
    },
    {
      name: "Graph and Table apps",
      what: "Type functions and press EXE after each. F6 draws them or shows their values. In Table, F5 sets start, end and step.",
    },
    {
      name: "Graph screen",
      what: "F1 walks along a curve, F2 zooms, F3 sets the window, F4 draws on the graph and F5 finds roots, extremes and intersections.",
    },
    {
      name: "Equation app",
      what: "F1 solves systems, F2 solves polynomials, F3 finds one unknown of an equation.",
    },
  ],
  modes: [
    { name: "Input/Output", what: "Math shows textbook notation, Line types everything in one line." },
    { name: "Angle", what: "Radians, degrees or gradians. The calculator starts in radians." },
    { name: "Frac Result", what: "Plain fractions (d/c) or mixed numbers (ab/c)." },
    { name: "Complex Mode", what: "Real gives an error for √(−1). a+bi and r∠θ give a complex answer." },
    {
      name: "Display and Digits",
      what: "Fix shows a fixed number of decimals, Sci of digits. Digits says how many.",
    },
    { name: "Graph options", what: "Coord, Grid and Axes switch what is drawn besides the curves." },
    { name: "A-LOCK", what: "SHIFT ALPHA keeps the letters on until you press ALPHA." },
  ],
  tips: [
    "Open the settings with SHIFT MENU (SET UP) and change a line with the F keys.",
    "For degrees, choose Deg in the line Angle of SET UP.",
    "Press S⇔D to see an exact answer as a decimal.",
    "Press ▶ to leave a fraction, a root or a power before you go on.",
    "Store with → and a letter: 5 → ALPHA A EXE.",
    "A ▷ above F6 means that there are more labels. Press F6 to see them.",
    "Press ▲ to choose an earlier line, and EXE to copy it.",
  ],
  keys: {
    f1: { p: softKey("first"), s: "In the Graph app, walks along a curve." },
    f2: { p: softKey("second"), s: "On a graph, opens the zoom labels." },
    f3: { p: softKey("third"), s: "In the Graph app, sets the edges of the window." },
    f4: { p: softKey("fourth"), s: "On a graph, draws tangents or clears them." },
    f5: { p: softKey("fifth"), s: "On a graph, finds roots, extremes and intersections." },
    f6: { p: softKey("sixth"), s: "Changes between the graph and its functions." },
    shift: { p: "The next key does what is printed in the colour of SHIFT." },
    optn: { p: "Opens more functions above the F keys." },
    vars: { p: "Opens the names of stored functions." },
    menu: { p: "Opens the list of apps.", s: "Opens the settings." },
    left: { p: "Moves left." },
    up: { p: "Moves up, or to an earlier line." },
    alpha: { p: "The next key types its letter.", s: "Keeps the letters on until you press ALPHA." },
    sq: { p: "Squares the number before it.", s: "Square root." },
    pow: { p: "Raises to a power.", s: "Takes any root. Type its number first.", a: typesLetter("θ") },
    exit: { p: "Goes back one step, or closes an error.", s: "Goes back to the first screen of the app." },
    down: { p: "Moves down." },
    right: { p: "Moves right, and out of a fraction or a root." },
    xt: {
      p: "Types the variable of the graph type.",
      s: "Types ∠ between a length and an angle.",
      a: typesLetter("A"),
    },
    log: { p: "Logarithm to base 10.", s: "Ten to a power.", a: typesLetter("B") },
    ln: { p: "Natural logarithm.", s: "e to a power.", a: typesLetter("C") },
    sin: { p: "Sine.", s: "Inverse sine: the angle of a sine.", a: typesLetter("D") },
    cos: { p: "Cosine.", s: "Inverse cosine: the angle of a cosine.", a: typesLetter("E") },
    tan: { p: "Tangent.", s: "Inverse tangent: the angle of a tangent.", a: typesLetter("F") },
    frac: { p: "Types a fraction.", s: "Types a mixed number.", a: typesLetter("G") },
    sd: {
      p: "Changes the answer between exact and decimal.",
      s: "Changes between mixed number and plain fraction.",
      a: typesLetter("H"),
    },
    lparen: { p: "Opens a bracket.", s: "Cube root.", a: typesLetter("I") },
    rparen: { p: "Closes a bracket.", s: "One divided by the number.", a: typesLetter("J") },
    comma: { p: "Separates values.", a: typesLetter("K") },
    store: { p: "Stores the value in the letter that follows.", a: typesLetter("L") },
    "7": { p: "Types 7.", a: typesLetter("M") },
    "8": { p: "Types 8.", a: typesLetter("N") },
    "9": { p: "Types 9.", a: typesLetter("O") },
    del: { p: "Deletes the character before the cursor.", s: "Types in between. This is always so here." },
    ac: { p: "Clears the line or an error.", s: "Does nothing here: the calculator stays on." },
    "4": { p: "Types 4.", a: typesLetter("P") },
    "5": { p: "Types 5.", a: typesLetter("Q") },
    "6": { p: "Types 6.", a: typesLetter("R") },
    mul: { p: "Multiplies.", s: "Begins a list.", a: typesLetter("S") },
    div: { p: "Divides.", s: "Ends a list.", a: typesLetter("T") },
    "1": { p: "Types 1.", a: typesLetter("U") },
    "2": { p: "Types 2.", a: typesLetter("V") },
    "3": { p: "Types 3.", a: typesLetter("W") },
    add: { p: "Adds.", s: "Begins a matrix or one of its rows.", a: typesLetter("X") },
    sub: { p: "Subtracts.", s: "Ends a matrix or one of its rows.", a: typesLetter("Y") },
    "0": { p: "Types 0.", a: typesLetter("Z") },
    dot: { p: "Types the decimal point.", a: "Types = for an equation." },
    ee: { p: "Times ten to the power that you type next.", s: "Types π.", a: "Types the imaginary unit i." },
    neg: { p: "Makes a number negative.", s: "Types the last answer." },
    exe: { p: "Works the line out, or confirms." },
  },
};

/**
 * The sentences from the two helpers were built while the module loaded, so an importer sees
 * strings and no functions. Every key entry here has p, but s and a are left out where there is no
 * text for them. Code that reads keys has to allow for undefined, as with comma.s or exe.a.
 */
export default reference;
