/** A result shows its exponent behind an E; typed again, the E must not read as the variable. */
export const typableExponent = (text: string): string => text.replace(/(?<=[0-9.])E(?=[⁻-]?[0-9])/g, "ᴇ");
