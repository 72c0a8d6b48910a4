/*
 * Holds the help texts for one scientific calculator as a single constant object: an opening
 * description, a way back to an empty line, the menus, the modes, some tips and a text per key.
 * The one text not written here is that for roots under pow, which comes from keyTexts. In a key
 * entry, p is the press alone, s the press after SHIFT and a the press after ALPHA. The parts lean
 * on each other: menus and tips name keys by their printed labels, and the keys part explains such
 * keys under short ids.
 */
import type { ModelRef } from "../records.ts";
import { anyRoot } from "../writing/keyTexts.ts";

/**
 * The number or letter in brackets after a MENU name is the key to press in the app list, so it
 * must agree with the letters under keys: A sits on neg and C on hyp, as the texts for Equation
 * and Ratio say. Key texts tell what a key does in ordinary calculation, and some apps change it:
 * sq squares, but in Base-N it chooses decimal, and eng types i in Complex. Storing takes two
 * entries together: 5 SHIFT RCL (−) runs through rcl.s and then the letter of neg.a, so 5 lands in
 * A.
 */
const reference: ModelRef = {
  model: "casio991",
  overview:
    "A scientific calculator that writes fractions, roots and powers as a textbook does. You type the whole calculation and press =. Answers stay exact where they can. MENU opens further apps: complex numbers, number bases, matrices, vectors, statistics, tables and equations.",
  home: "Press MENU, then 1 for Calculate, then AC. This leaves any app or menu and gives you an empty line. AC also closes an error.",
  menus: [
    { name: "MENU: Calculate (1)", what: "For everyday sums, fractions, powers, roots and trigonometry." },
    {
      name: "MENU: Complex (2)",
      what: "Calculates with complex numbers. ENG types i here, and OPTN has argument, conjugate and parts.",
    },
    {
      name: "MENU: Base-N (3)",
      what: "Whole numbers in other bases. x² chooses decimal, x□ hexadecimal, log binary and ln octal.",
    },
    {
      name: "MENU: Matrix and Vector (4, 5)",
      what: "Press OPTN to define matrices or vectors, and to type them in a calculation.",
    },
    {
      name: "MENU: Statistics (6)",
      what: "Choose one variable or a kind of curve, then type the data. OPTN shows the results.",
    },
    {
      name: "MENU: Distribution (7)",
      what: "Probabilities of the normal, binomial and Poisson distributions.",
    },
    { name: "MENU: Table (9)", what: "Type f(x), a start, an end and a step to see a table of values." },
    {
      name: "MENU: Equation/Func (A)",
      what: "Solves systems with 2 to 4 unknowns, and polynomials of degree 2 to 4. The key with the letter A is (−).",
    },
    {
      name: "MENU: Ratio (C)",
      what: "Finds the missing number in A:B=X:D or A:B=C:X. The key with the letter C is hyp.",
    },
    {
      name: "OPTN",
      what: "More functions for the app that is open, such as rounding, common multiples and angle signs.",
    },
  ],
  modes: [
    {
      name: "Input/Output",
      what: "SHIFT MENU 1. Math shows textbook notation, Line shows one line. DecimalO gives decimals.",
    },
    { name: "Angle unit", what: "SHIFT MENU 2: degrees, radians or gradians." },
    {
      name: "Number format",
      what: "SHIFT MENU 3. Fix sets the decimals, Sci the digits, Norm shows as many as needed.",
    },
    { name: "Fraction result", what: "SHIFT MENU 4: mixed numbers (ab/c) or plain fractions (d/c)." },
    { name: "Complex format", what: "SHIFT MENU 5: a+bi, or length and angle." },
    {
      name: "Statistics frequency",
      what: "SHIFT MENU 6 and On add a column that says how often each value occurs.",
    },
    { name: "Reset", what: "SHIFT 9 resets the settings, the variables or everything." },
  ],
  tips: [
    "Press S⇔D to see an exact answer as a decimal.",
    "Press ▶ to leave a fraction, a root or a power before you go on.",
    "Use (−) for a negative number and − to subtract.",
    "Store an answer with SHIFT RCL (STO) and the key of a letter.",
    "Type a stored letter with ALPHA and its key.",
    "An operation on an empty line goes on from the last answer.",
    "Press ▲ to bring back earlier calculations.",
    "When an error shows, ◀ or ▶ leads back to the line, to mend it.",
  ],
  keys: {
    shift: { p: "The next key does what is printed in the colour of SHIFT." },
    alpha: { p: "The next key types what is printed in the colour of ALPHA." },
    up: { p: "Moves up, or to an earlier calculation." },
    on: { p: "Clears the line, like AC.", s: "Does nothing here: the calculator stays on." },
    optn: { p: "Opens more functions for the open app." },
    calc: {
      p: "Asks for the letters in the line and works it out.",
      s: "Solves the equation in the line.",
      a: "Types = for an equation.",
    },
    left: { p: "Moves left." },
    down: { p: "Moves down." },
    right: { p: "Moves right, and out of a fraction or a root." },
    menu: { p: "Opens the list of apps.", s: "Opens the settings." },
    xinv: { p: "One divided by the number.", s: "Factorial." },
    logb: { p: "Logarithm to a base that you type.", s: "Adds up a formula from one number to another." },
    frac: { p: "Types a fraction.", s: "Types a mixed number." },
    sqrt: { p: "Square root.", s: "Cube root." },
    sq: { p: "Squares the number before it.", s: "Cubes the number before it." },
    pow: { p: "Raises to a power.", s: anyRoot },
    log: { p: "Logarithm to base 10.", s: "Ten to a power." },
    ln: { p: "Natural logarithm.", s: "e to a power." },
    neg: {
      p: "Makes a number negative.",
      s: "Types ∠ between a length and an angle.",
      a: "Types the letter A.",
    },
    dms: {
      p: "Types degrees, minutes and seconds, or shows an answer in them.",
      s: "Shows such an answer as a plain number again.",
      a: "Types the letter B.",
    },
    hyp: {
      p: "Opens the hyperbolic functions.",
      s: "Absolute value: the number without its sign.",
      a: "Types the letter C.",
    },
    sin: { p: "Sine.", s: "Inverse sine: the angle of a sine.", a: "Types the letter D." },
    cos: { p: "Cosine.", s: "Inverse cosine: the angle of a cosine.", a: "Types the letter E." },
    tan: { p: "Tangent.", s: "Inverse tangent: the angle of a tangent.", a: "Types the letter F." },
    rcl: { p: "Shows what the letters hold.", s: "Stores in the letter whose key you press next." },
    eng: {
      p: "Shows a power of ten in threes, smaller each time.",
      s: "Shows a power of ten that is larger by three.",
    },
    lparen: { p: "Opens a bracket.", s: "Percent." },
    rparen: { p: "Closes a bracket.", s: "Types a comma between values.", a: "Types the letter x." },
    int: { p: "Integral between two numbers.", s: "Slope at a point." },
    sd: {
      p: "Changes the answer between exact and decimal.",
      s: "Changes between mixed number and plain fraction.",
      a: "Types the letter y.",
    },
    mplus: {
      p: "Adds the answer to the memory M.",
      s: "Subtracts the answer from the memory M.",
      a: "Types the letter M.",
    },
    "7": { p: "Types 7." },
    "8": { p: "Types 8." },
    "9": { p: "Types 9.", s: "Opens the reset menu." },
    del: {
      p: "Deletes the character before the cursor.",
      s: "Changes between typing in between and typing over.",
    },
    ac: { p: "Clears the line or an error.", s: "Does nothing here: the calculator stays on." },
    "4": { p: "Types 4." },
    "5": { p: "Types 5." },
    "6": { p: "Types 6." },
    mul: { p: "Multiplies.", s: "Permutations: choices in order." },
    div: { p: "Divides.", s: "Combinations: choices without order." },
    "1": { p: "Types 1." },
    "2": { p: "Types 2." },
    "3": { p: "Types 3." },
    add: { p: "Adds.", s: "Changes x and y to length and angle." },
    sub: { p: "Subtracts.", s: "Changes length and angle to x and y." },
    "0": { p: "Types 0." },
    dot: {
      p: "Types the decimal point.",
      s: "A random number between 0 and 1.",
      a: "A random whole number between two others.",
    },
    ee: { p: "Times ten to the power that you type next.", s: "Types π.", a: "Types the number e." },
    ans: { p: "Types the last answer.", s: "Types the answer before the last." },
    eq: { p: "Works the line out, or confirms.", s: "Works the line out as a decimal." },
  },
};

/**
 * Importers get this one object, since a module runs once and later imports reuse its result. The
 * ModelRef annotation is checked by the compiler and does not freeze anything at run time, so code
 * that sorted tips or changed a text in place would change it for every other importer; copy
 * before altering. Anyone who walks over keys should know that JavaScript lists whole-number names
 * first and in rising order: Object.keys gives 0, 1, 2 up to 9, then shift, alpha, up and the rest
 * as written. Menus, modes and tips are arrays and keep their order.
 */
export default reference;
