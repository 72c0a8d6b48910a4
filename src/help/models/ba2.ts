/*
 * Holds the help texts for one calculator model as plain data; nothing is computed here. The
 * module that gathers the references finds this object by its folder, files it under its model
 * value and answers questions about single keys from its keys table. The remaining parts describe
 * the calculator as a whole: what it is, how to get back to the start, its menus, its modes and
 * some advice. Several facts stand in two places, once under a menu or mode and once under the key
 * that opens it, so a correction often has to be made twice.
 */
import type { ModelRef } from "../records.ts";

/**
 * In the keys table, p tells what a key does by itself and s what it does after 2ND; a key without
 * a second text simply has no s. The property names must equal the key ids that the keypad asks
 * for, since an unknown id gets no description. The menus have to agree: "BOND (2ND 4)" belongs to
 * the s of "4", and "ICONV, %CH, DATE (2ND 6, 1, 5)" to those of "6", "1" and "5", in that order.
 * Names such as "7" are listed first and in ascending order by JavaScript, whatever their order
 * here.
 */
const reference: ModelRef = {
  model: "ba2",
  overview:
    "A financial calculator with a one-line display. It works a sum out key by key, as you type it. Five money keys solve loans and savings, and worksheets behind the 2ND key hold cash flows, bonds, depreciation, statistics and dates, one line at a time.",
  home: "Press 2ND and CPT (QUIT) to leave a worksheet, then CE/C twice to clear the number and the calculation. CE/C also clears an error.",
  menus: [
    {
      name: "TVM keys (N, I/Y, PV, PMT, FV)",
      what: "Type a number and press its key to store it. Press CPT and a key to solve for that one.",
    },
    {
      name: "CF, NPV, IRR",
      what: "CF holds uneven cash flows and how often each repeats. NPV finds their present value, IRR their rate of return.",
    },
    {
      name: "AMORT (2ND PV)",
      what: "Splits the payments P1 to P2 of the stored loan into balance, principal and interest.",
    },
    {
      name: "BOND (2ND 4)",
      what: "Price, yield and accrued interest of a bond between two dates.",
    },
    {
      name: "DEPR (2ND 9)",
      what: "Depreciation year by year. 2ND ENTER changes the method on the first line.",
    },
    {
      name: "DATA and STAT (2ND 7, 2ND 8)",
      what: "DATA takes the values X and Y. STAT shows means, deviations and a regression, and makes forecasts.",
    },
    {
      name: "BRKEVN and PROFIT (2ND 3, 2ND 2)",
      what: "Break-even quantity and profit, and the margin between cost and selling price.",
    },
    {
      name: "ICONV, %CH, DATE (2ND 6, 1, 5)",
      what: "Nominal and effective interest, change in percent, and the days between two dates.",
    },
    {
      name: "MEM (2ND 0)",
      what: "Shows the ten memories M0 to M9. ENTER stores a typed number in the line.",
    },
    {
      name: "FORMAT (2ND .)",
      what: "Decimals, angle unit, date style, separators and the order of operations.",
    },
  ],
  modes: [
    {
      name: "END / BGN",
      what: "Whether payments fall at the end or the start of a period. Open it with 2ND PMT and switch with 2ND ENTER.",
    },
    {
      name: "P/Y and C/Y",
      what: "Payments and compounding periods a year. Open them with 2ND I/Y; a new P/Y also sets C/Y.",
    },
    { name: "Decimals", what: "FORMAT, line DEC: 0 to 8 decimals, or 9 for as many as are needed." },
    { name: "DEG / RAD", what: "FORMAT, second line: degrees or radians for SIN, COS and TAN." },
    {
      name: "Chn / AOS",
      what: "FORMAT, last line: Chn works from left to right, AOS does × and ÷ before + and −.",
    },
    { name: "Date format", what: "FORMAT, third line: US dates are mm.ddyy, EUR dates are dd.mmyy." },
  ],
  tips: [
    "Money that you pay out is negative, money that you receive is positive.",
    "Clear the money keys with 2ND FV before a new loan.",
    "ENTER stores a value in a worksheet. The = key only works a calculation out.",
    "In a worksheet, press ↓ to a result and then CPT.",
    "Store a number with STO and a digit, and get it back with RCL and the digit.",
    "2 + 3 × 4 gives 20 in the usual Chn setting. Type 3 × 4 + 2, or choose AOS.",
  ],
  keys: {
    cpt: { p: "Computes a money key or a worksheet line.", s: "Leaves a worksheet." },
    enter: { p: "Stores the number in the worksheet line.", s: "Switches a line between its settings." },
    up: { p: "Goes to the line above.", s: "Deletes a cash flow or a data point." },
    down: { p: "Goes to the line below.", s: "Inserts a cash flow or a data point." },
    on: { p: "Leaves a worksheet and clears an error. Switching off does nothing here." },
    "2nd": { p: "The next key does what is printed above it." },
    cf: { p: "Opens the cash flows." },
    npv: { p: "Opens the net present value of the cash flows." },
    irr: { p: "Opens the rate of return of the cash flows." },
    back: { p: "Deletes the last digit." },
    n: { p: "Number of payments.", s: "Multiplies by the payments a year." },
    iy: { p: "Interest a year, in percent.", s: "Opens payments and compounding a year." },
    pv: { p: "Present value: a loan or a first deposit.", s: "Opens the loan's payment plan." },
    pmt: { p: "The payment of each period.", s: "Payments at the start or the end of a period." },
    fv: { p: "Future value: what is there at the end.", s: "Clears the five money keys." },
    pct: {
      p: "Percent. After + or −, a percentage of the first number.",
      s: "Keeps an operation and its number for the next = keys.",
    },
    sqrt: { p: "Square root.", s: "Makes the next SIN, COS or TAN hyperbolic." },
    sq: { p: "Square.", s: "Sine." },
    recip: { p: "One divided by the number.", s: "Cosine." },
    div: { p: "Divides.", s: "Tangent." },
    inv: { p: "Makes the next function its inverse.", s: "Rounds the number to the decimals shown." },
    lp: { p: "Opens a bracket.", s: "A random number between 0 and 1." },
    rp: { p: "Closes a bracket.", s: "Factorial." },
    yx: { p: "Raises to a power.", s: "Takes the root that you type next." },
    mul: { p: "Multiplies.", s: "Combinations: choices without order." },
    ln: { p: "Natural logarithm.", s: "Raises e to the number." },
    "7": { p: "Types 7.", s: "Opens the data for statistics." },
    "8": { p: "Types 8.", s: "Opens the results of the statistics." },
    "9": { p: "Types 9.", s: "Opens depreciation." },
    sub: { p: "Subtracts.", s: "Permutations: choices in order." },
    sto: { p: "Stores the number under the digit that follows." },
    "4": { p: "Types 4.", s: "Opens bonds." },
    "5": { p: "Types 5.", s: "Opens dates." },
    "6": { p: "Types 6.", s: "Opens interest conversion." },
    add: { p: "Adds." },
    rcl: { p: "Recalls a memory or a money key." },
    "1": { p: "Types 1.", s: "Opens the change in percent." },
    "2": { p: "Types 2.", s: "Opens cost, price and margin." },
    "3": { p: "Types 3.", s: "Opens the break-even point." },
    eq: { p: "Works the calculation out.", s: "Recalls the last answer." },
    clr: {
      p: "Clears the number. Pressed again, the calculation.",
      s: "Clears the worksheet that is open.",
    },
    "0": { p: "Types 0.", s: "Opens the ten memories." },
    dot: { p: "Types the decimal point.", s: "Opens the display settings." },
    neg: { p: "Changes the sign.", s: "Asks whether to reset everything; ENTER does it." },
  },
};

/**
 * The default export is what the gathering module imports, and it reads model from it to build its
 * map. That value, not the file's name, is the key of the map: a copy of this file with "ba2" left
 * in it would compete for the same entry, and the later one would win. The object is shared and
 * not frozen, so treat it as read-only. When editing the tips, check the sums: 2 + 3 × 4 is 5 × 4
 * = 20 from left to right but 14 under AOS, while 3 × 4 + 2 gives 14 in both.
 */
export default reference;
