/** What the numbers after "Error" mean on this model. 0 and 2 also come from the shared arithmetic. */
export const errorCodes = {
  arithmetic: 0,
  /** Matrices aren't part of this model. */
  notProvided: 1,
  statistics: 2,
  noRegister: 3,
  noLine: 4,
  tooDeep: 5,
  noFlag: 6,
  /** SOLVE inside SOLVE, ∫xy inside ∫xy. */
  nested: 7,
  noRoot: 8,
  programFull: 10,
} as const;
