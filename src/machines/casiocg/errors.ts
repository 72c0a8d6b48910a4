/** The titles of error screens by kind; every other kind is a "Math ERROR". */
export const errorTitles: ReadonlyMap<string, string> = new Map([
  ["SYNTAX", "Syntax ERROR"],
  ["ARGUMENT", "Argument ERROR"],
  ["DIM MISMATCH", "Dimension ERROR"],
  ["INVALID DIM", "Dimension ERROR"],
  ["STAT", "Dimension ERROR"],
  ["NO SIGN CHG", "Can't Solve!"],
  ["BAD GUESS", "Can't Solve!"],
  ["Can't Solve", "Can't Solve!"],
  ["TOL NOT MET", "Time Out"],
  // The evaluator ends what would keep the page from answering.
  ["ITERATIONS", "Time Out"],
  ["MEMORY", "Memory ERROR"],
  ["UNDEFINED", "Undefined"],
  ["NONREAL ANS", "Non-Real ERROR"],
  ["Range", "Range ERROR"],
  ["Not Found", "Not Found"],
  ["No Solution", "No Solution"],
  ["Infinite Solution", "Infinite Solution"],
]);
