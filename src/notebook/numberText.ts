/** The symbolic engine marks a decimal number by a point, as in 2., which a reader of a notebook doesn't need. */
export const withoutBarePoints = (text: string): string => text.replace(/(?<=\d)\.(?!\d)/g, "");
