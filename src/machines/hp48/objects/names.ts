/** Letters, digits, "_" and Greek letters, but for π: it is a number, and πR² is no variable. */
export const NAME_SOURCE =
  "[A-Za-z_\\u0370-\\u03bf\\u03c1-\\u03ff][A-Za-z0-9_\\u0370-\\u03bf\\u03c1-\\u03ff]*";

const NAME = new RegExp(`^${NAME_SOURCE}$`);

/** Whether a text may name a variable. */
export const isName = (text: string): boolean => NAME.test(text);
