/* Ways into the menus that several methods take. */

export const keys = {
  casio991: { equations: "menu up up up eq" },
  ti84: {
    /** Types "rref(" and the bracket that opens the matrix. */
    rowReduction: "2nd inv right alpha apps 2nd mul",
  },
} as const;

/** A row as it is typed into a matrix on ti84: "2 comma neg 1" stands for [2,−1]. */
export function matrixRow(elements: string): string {
  return `2nd mul ${elements} 2nd sub`;
}
