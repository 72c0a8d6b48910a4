/* Texts that run the other way than what surrounds them; invisible marks keep them whole inside another text. */

const LEFT_TO_RIGHT = "\u2066";
const BY_FIRST_LETTER = "\u2068";
const END = "\u2069";

/** Without marks, the point (2, 1) behind an Arabic word would be shown as "(1 ,2)". */
export const leftToRight = (piece: string): string => LEFT_TO_RIGHT + piece + END;

/** For a piece of any language. */
export const inOwnDirection = (piece: string): string => BY_FIRST_LETTER + piece + END;

export const withoutDirections = (text: string): string => text.replace(/[\u2066-\u2069]/g, "");

/** Of a field to type in. An empty one follows the page, or its placeholder would stand on the wrong side. */
export const fieldDirection = (text: string): "auto" | undefined => (text === "" ? undefined : "auto");
