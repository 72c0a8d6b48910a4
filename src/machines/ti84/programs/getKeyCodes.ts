/** What getKey reads for each key: ten times its row on the keypad plus its column. */
export const GETKEY_CODES: ReadonlyMap<string, number> = new Map(
  [
    "yeq window zoom trace graph",
    "2nd mode del left up right",
    "alpha xt stat down",
    "math apps prgm vars clear",
    "inv sin cos tan pow",
    "sq comma lparen rparen div",
    "log 7 8 9 mul",
    "ln 4 5 6 sub",
    "sto 1 2 3 add",
    // The ON key, which stops the program, has the first place of the last row.
    "on 0 dot neg enter",
  ].flatMap((row, rowIndex) =>
    row
      .split(" ")
      .map((key, column): [string, number] => [key, (rowIndex + 1) * 10 + column + 1])
      .filter(([key]) => key !== "on"),
  ),
);
