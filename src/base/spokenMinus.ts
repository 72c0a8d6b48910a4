/** Voices leave out the small sign of a negative number, and say the opposite. */
export const withSpokenMinus = (text: string): string => text.replace(/⁻(?!¹)/g, "−");
