/*
 * Holds the help texts for one financial calculator that has no = key and takes both numbers
 * before the operation. In a key entry, p is the press alone, s the press after f and a the press
 * after g, so the letters stand for other prefixes than on the models with SHIFT and ALPHA. Many
 * functions are told twice, from two sides: menus, modes and tips go by the task and name the
 * printed label, while keys goes by the key that carries it. Thus f NPV in the cash flow menu is
 * pv.s, and g CF0 is pv.a.
 */
import type { ModelRef } from "../records.ts";

/**
 * Y is the number typed first and X the one typed last, and their order matters: 200 ENTER 15 with
 * pct gives 30, 200 ENTER 50 with pctT gives 25, 50 ENTER 60 with dpct gives 20, and 2 ENTER 3
 * with yx gives 8. The g functions of n and i turn yearly figures into monthly ones and store
 * them: 30 becomes 360 in n, and 6 becomes 0.5 in i. FIX changes the display alone, so 2 ÷ 3 at
 * two decimals shows 0.67 and keeps the rest, while pmt.s rounds the number itself to 0.67.
 */
const reference: ModelRef = {
  model: "hp12c",
  overview:
    "A financial calculator that takes the numbers first and the operation last: 2 ENTER 3 + gives 5. Its stack holds four numbers. Five money keys solve loans and savings, and the f and g keys add cash flows, bonds, depreciation, dates, statistics and programs.",
  home: "Press ON to cancel a prefix such as f or STO. If the display shows PRGM, press f and R/S to leave program mode. CLx clears an error.",
  menus: [
    {
      name: "Time value of money",
      what: "Type a number and press n, i, PV, PMT or FV to store it. Then press the key of the missing one to solve for it.",
    },
    {
      name: "Cash flows (g CF0, g CFj, g Nj)",
      what: "CF0 is the first amount, CFj each later one, and Nj says how often it repeats. f NPV and f IRR rate them.",
    },
    {
      name: "Amortization (f AMORT)",
      what: "Type a number of payments. X then shows their interest and Y what they pay off. PV holds the remaining debt.",
    },
    {
      name: "Bonds and depreciation",
      what: "f PRICE and f YTM for bonds. f SL, f SOYD and f DB for the value lost in a year.",
    },
    {
      name: "Dates (g DATE, g ΔDYS)",
      what: "A date some days later or earlier, and the days between two dates.",
    },
    {
      name: "Statistics",
      what: "Type Y, ENTER, X and Σ+ for each point. g x̄ and g s show averages and deviations.",
    },
    {
      name: "Registers and programs",
      what: "STO and RCL with a digit keep numbers. f R/S opens and closes program mode.",
    },
    {
      name: "f clear keys",
      what: "f Σ clears the statistics, f FIN the money keys, f REG all registers, and f PRGM the program in program mode.",
    },
  ],
  modes: [
    { name: "FIX n", what: "f and a digit sets how many decimals you see. The calculator keeps the others." },
    {
      name: "Scientific",
      what: "f and the point key shows numbers with a power of ten. f and a digit ends it.",
    },
    { name: "BEG / END", what: "Payments at the start (g BEG) or the end (g END) of each period." },
    { name: "D.MY / M.DY", what: "Dates with the day first (g D.MY) or the month first (g M.DY)." },
    {
      name: "Compound interest",
      what: "STO EEX switches compound interest for part of a period on or off. The display then shows C.",
    },
  ],
  tips: [
    "Money that you pay out is negative, money that you receive is positive.",
    "Clear the money keys with f FIN before a new loan.",
    "i is the interest for one period. For a yearly rate paid monthly, use g 12÷.",
    "Make a number negative with CHS after you type it.",
    "g LSTx brings back the number before the last operation.",
    "An operation uses the numbers at once: there is no = key.",
  ],
  keys: {
    n: {
      p: "Number of periods.",
      s: "Splits payments into interest and repayment.",
      a: "Multiplies by 12 and stores it in n.",
    },
    i: {
      p: "Interest for each period, in percent.",
      s: "Simple interest for n days.",
      a: "Divides by 12 and stores it in i.",
    },
    pv: {
      p: "Present value: a loan or a first deposit.",
      s: "Present value of the cash flows.",
      a: "Stores the first cash flow.",
    },
    pmt: {
      p: "The payment of each period.",
      s: "Rounds the number to the decimals shown.",
      a: "Stores the next cash flow.",
    },
    fv: {
      p: "Future value: what is there at the end.",
      s: "Rate of return of the cash flows.",
      a: "Says how often the cash flow repeats.",
    },
    chs: { p: "Changes the sign.", a: "The date some days later, with its weekday." },
    "7": { p: "Types 7.", a: "Payments at the start of each period." },
    "8": { p: "Types 8.", a: "Payments at the end of each period." },
    "9": { p: "Types 9.", a: "Shows program lines and registers." },
    div: { p: "Divides." },
    yx: { p: "Raises Y to the power X.", s: "Price of a bond.", a: "Square root." },
    inv: { p: "One divided by the number.", s: "Yield of a bond.", a: "e to a power." },
    pctT: { p: "What percent X is of Y.", s: "Depreciation by equal amounts.", a: "Natural logarithm." },
    dpct: {
      p: "Change from Y to X in percent.",
      s: "Depreciation by the sum of the years.",
      a: "Keeps only the decimals.",
    },
    pct: {
      p: "X percent of Y.",
      s: "Depreciation by a declining balance.",
      a: "Keeps only the whole number.",
    },
    eex: { p: "Times ten to the power that you type next.", a: "Days between two dates." },
    "4": { p: "Types 4.", a: "Dates with the day first." },
    "5": { p: "Types 5.", a: "Dates with the month first." },
    "6": { p: "Types 6.", a: "Weighted average." },
    mul: { p: "Multiplies.", a: "Square." },
    rs: {
      p: "Runs or stops the program.",
      s: "Opens or closes program mode.",
      a: "Does nothing here: programs don't pause.",
    },
    sst: {
      p: "Next program line. Outside program mode it also runs the line.",
      s: "Clears the statistics and the stack.",
      a: "Program line before.",
    },
    rdn: {
      p: "Rolls the stack down.",
      s: "Clears the program, in program mode.",
      a: "Goes to the program line that you type next.",
    },
    swap: { p: "Swaps X and Y.", s: "Clears the money keys.", a: "In a program: is X at most Y?" },
    clx: {
      p: "Clears the number or an error.",
      s: "Clears all registers and the stack.",
      a: "In a program: is X zero?",
    },
    enter: {
      p: "Ends a number, so that you can type the next.",
      s: "Cancels a prefix and shows all ten digits.",
      a: "The number before the last operation.",
    },
    "1": { p: "Types 1.", a: "Estimates X from Y." },
    "2": { p: "Types 2.", a: "Estimates Y from X." },
    "3": { p: "Types 3.", a: "Factorial." },
    sub: { p: "Subtracts." },
    on: { p: "Cancels a prefix or ends a number. Switching off does nothing here." },
    f: { p: "The next key does what is printed in the colour of f." },
    g: { p: "The next key does what is printed in the colour of g." },
    sto: { p: "Stores the number in the register that follows." },
    rcl: { p: "Recalls the register that follows." },
    "0": { p: "Types 0.", a: "Averages." },
    dot: { p: "Types the decimal point.", a: "Standard deviations." },
    sigma: { p: "Adds a data point.", a: "Takes a data point out." },
    add: { p: "Adds." },
  },
};

/**
 * Before changing a text here, compare the clear keys: the menu names f Σ, f PRGM, f FIN and f
 * REG, and these are sst.s, rdn.s, swap.s and clx.s. The key texts say a little more, since sst.s
 * and clx.s clear the stack too. The digit entries carry p and a but no s, as FIX n and Scientific
 * under modes tell what f does with a digit or the point. The other models use the name reference
 * as well, which a default export allows, because the name stays inside the module and the
 * importer picks its own.
 */
export default reference;
