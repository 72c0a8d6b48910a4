/**
 * Whether a key types its letter while letters are on. Typed on the computer, 2 is that digit and not the letter that
 * its key carries.
 */
export const typesLetter = (letter: string, typed = ""): boolean =>
  typed.length !== 1 || typed === letter || typed.toUpperCase() === letter;
