/*
 * Holds the help texts for one programmable scientific calculator that works on a stack of four
 * numbers. In a key entry, p is the press alone, s the press after f and a the press after g. The
 * menus explain the stack, registers, programs and complex numbers as tasks, and the keys give the
 * single steps that these tasks are made of. The shared text notAvailable comes from keyTexts and
 * fills the Matrices menu and the s texts of chs, sin and eex, so that those four places read the
 * same and change together.
 */
import type { ModelRef } from "../records.ts";
import { notAvailable } from "../writing/keyTexts.ts";

/**
 * A program ties several entries together: g R/S, f LBL A, g x², g RTN, g R/S goes through rs.a,
 * sst.s, sqrt.a, gsb.a and rs.a again, and then 3 GSB A gives 9. Programs A to E sit on sqrt, ex,
 * 10x, yx and inv, in the order that USER mode gives. The area on mul.s runs from Y to X, so 0
 * ENTER 3 with that same program gives about 9. The 20 registers are 0 to 9 and .0 to .9, and STO
 * + 1 with 3 in X turns a 5 in register 1 into 8.
 */
const reference: ModelRef = {
  model: "hp15c",
  overview:
    "A scientific calculator that takes the numbers first and the operation last: 2 ENTER 3 + gives 5. Its stack holds four numbers. The f and g keys add statistics, complex numbers, programs, and keys that find roots and areas of functions that you have programmed.",
  home: "Press ON to cancel a prefix such as f or STO. If the display shows PRGM, press g and R/S to leave program mode. ← clears an error.",
  menus: [
    {
      name: "The stack (X, Y, Z, T)",
      what: "X is the number that you type. ENTER lifts it to Y, and an operation joins X and Y.",
    },
    {
      name: "Registers",
      what: "STO and RCL with 0 to 9, or with the point and a digit, keep 20 numbers. STO + 1 adds to register 1.",
    },
    {
      name: "Program mode",
      what: "g R/S opens and closes it. Each key becomes a line. f LBL names a program, and GSB runs it.",
    },
    {
      name: "Complex mode",
      what: "Type the real part, ENTER, the imaginary part, then f I. The display shows C. g CF 8 ends it.",
    },
    { name: "Matrices", what: notAvailable },
  ],
  modes: [
    {
      name: "FIX / SCI / ENG",
      what: "f FIX and a digit sets the decimals. SCI and ENG show a power of ten, ENG in threes.",
    },
    { name: "Angle mode", what: "g DEG, g RAD and g GRD choose degrees, radians or gradians." },
    {
      name: "USER mode",
      what: "f USER lets the keys √x to 1/x run the programs A to E. Press it again to end it.",
    },
    {
      name: "Flags",
      what: "g SF, g CF and g F? set, clear and test the flags 0 to 9. Flag 8 is complex mode.",
    },
  ],
  tips: [
    "An operation uses the numbers at once: there is no = key.",
    "Make a number negative with CHS after you type it.",
    "g LSTx brings back the number before the last operation.",
    "Use x⇄y when two numbers stand in the wrong order.",
    "Check the angle mode before SIN, COS and TAN.",
    "Clear the old data with f CLR Σ before new statistics.",
  ],
  keys: {
    sqrt: { p: "Square root.", s: "Runs program A.", a: "Square." },
    ex: { p: "e to a power.", s: "Runs program B.", a: "Natural logarithm." },
    "10x": { p: "Ten to a power.", s: "Runs program C.", a: "Logarithm to base 10." },
    yx: { p: "Raises Y to the power X.", s: "Runs program D.", a: "X percent of Y." },
    inv: { p: "One divided by the number.", s: "Runs program E.", a: "Change from Y to X in percent." },
    chs: { p: "Changes the sign.", s: notAvailable, a: "Absolute value: the number without its sign." },
    "7": { p: "Types 7.", s: "Sets how many decimals you see.", a: "Angles in degrees." },
    "8": { p: "Types 8.", s: "Shows numbers with a power of ten.", a: "Angles in radians." },
    "9": { p: "Types 9.", s: "Shows powers of ten in threes.", a: "Angles in gradians." },
    div: { p: "Divides.", s: "Finds where a program gives 0.", a: "In a program: is X at most Y?" },
    sst: {
      p: "Next program line. Outside program mode it also runs the line.",
      s: "Names a place in a program.",
      a: "Program line before.",
    },
    gto: {
      p: "Goes to the label that you type next.",
      s: "Makes SIN, COS or TAN hyperbolic.",
      a: "The inverse of hyperbolic SIN, COS or TAN.",
    },
    sin: { p: "Sine.", s: notAvailable, a: "Inverse sine: the angle of a sine." },
    cos: {
      p: "Cosine.",
      s: "Shows the imaginary part in complex mode.",
      a: "Inverse cosine: the angle of a cosine.",
    },
    tan: {
      p: "Tangent.",
      s: "Joins Y and X to a complex number.",
      a: "Inverse tangent: the angle of a tangent.",
    },
    eex: { p: "Times ten to the power that you type next.", s: notAvailable, a: "Types π." },
    "4": { p: "Types 4.", s: "Swaps X with a register.", a: "Sets a flag." },
    "5": { p: "Types 5.", s: "In a program, counts a register down.", a: "Clears a flag." },
    "6": { p: "Types 6.", s: "In a program, counts a register up.", a: "In a program: is a flag set?" },
    mul: {
      p: "Multiplies.",
      s: "Area under a program's function from Y to X.",
      a: "In a program: is X zero?",
    },
    rs: {
      p: "Runs or stops the program.",
      s: "Does nothing here: programs don't pause.",
      a: "Opens or closes program mode.",
    },
    gsb: {
      p: "Runs the program with the label that follows.",
      s: "Clears the statistics and the stack.",
      a: "Ends a program.",
    },
    rdn: { p: "Rolls the stack down.", s: "Clears the program, in program mode.", a: "Rolls the stack up." },
    swap: { p: "Swaps X and Y.", s: "Clears all registers.", a: "Rounds the number to the decimals shown." },
    back: {
      p: "Deletes the last digit, or clears an error.",
      s: "Cancels a prefix and shows all ten digits.",
      a: "Clears X.",
    },
    enter: {
      p: "Ends a number, so that you can type the next.",
      s: "A random number between 0 and 1.",
      a: "The number before the last operation.",
    },
    "1": {
      p: "Types 1.",
      s: "Changes length and angle to x and y.",
      a: "Changes x and y to length and angle.",
    },
    "2": {
      p: "Types 2.",
      s: "Changes hours to hours, minutes and seconds.",
      a: "Changes them back to hours.",
    },
    "3": { p: "Types 3.", s: "Changes degrees to radians.", a: "Changes radians to degrees." },
    sub: {
      p: "Subtracts.",
      s: "Swaps real and imaginary part.",
      a: "In a program: compares, by the digit that follows.",
    },
    on: { p: "Cancels a prefix or ends a number. Switching off does nothing here." },
    f: { p: "The next key does what is printed in the colour of f." },
    g: { p: "The next key does what is printed in the colour of g." },
    sto: {
      p: "Stores the number in the register that follows.",
      s: "Keeps only the decimals.",
      a: "Keeps only the whole number.",
    },
    rcl: {
      p: "Recalls the register that follows.",
      s: "Switches USER mode on or off.",
      a: "Shows the number of program lines.",
    },
    "0": { p: "Types 0.", s: "Factorial.", a: "Averages." },
    dot: { p: "Types the decimal point.", s: "Estimates Y from X.", a: "Standard deviations." },
    sigma: { p: "Adds a data point.", s: "The line that fits the data best.", a: "Takes a data point out." },
    add: { p: "Adds.", s: "Permutations: choices in order.", a: "Combinations: choices without order." },
  },
};

export default reference;
