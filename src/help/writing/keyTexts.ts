/* What the key references of several models say in the same words. */

/** A key below the display, named by its place in the row: "first". */
export const softKey = (place: string): string => `Chooses the ${place} label at the bottom of the display.`;

export const typesLetter = (letter: string): string => `Types the letter ${letter}.`;

export const anyRoot =
  "Takes any root. Press it first, then type the root's number, ▶ and the number under the root.";

/** A legend that the keypad prints, though the calculator can't do it. */
export const notAvailable = "Not available yet.";
