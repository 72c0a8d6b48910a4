import { browserLanguage } from "../../../numeric/typed/decimalComma.ts";

const codes = [
  ...[..."0123456789"].map((digit) => `Digit${digit}`),
  ..."Minus Equal BracketLeft BracketRight Backslash Semicolon Quote Comma Period Slash Space".split(" "),
  // Of the number pad.
  ..."Add Subtract Multiply Divide Decimal".split(" "),
];

interface Layout {
  readonly plain: string;
  /** With Shift. */
  readonly shifted: string;
}

/** Most people who write with input methods have an American keyboard, but not in Japan. Both in the order of `codes`. */
const american: Layout = { plain: "0123456789-=[]\\;',./ +-*/.", shifted: ')!@#$%^&*(_+{}|:"<>? +-*/.' };
const japanese: Layout = { plain: "0123456789-^@[];:,./ +-*/.", shifted: "0!\"#$%&'()=~`{}+*<>? +-*/." };

/** The sign of a key that is known by its place only: ( for "Shift+Digit9". Nothing for one that types none. */
export function signOfKey(place: string): string | undefined {
  const [, shift, code = ""] = /^(Shift\+)?(\w+)$/.exec(place) ?? [];
  const letter = /^Key(.)$/.exec(code)?.[1];
  if (letter) return shift ? letter : letter.toLowerCase();
  const { plain, shifted } = browserLanguage()?.startsWith("ja") ? japanese : american;
  return (shift ? shifted : plain)[codes.indexOf(code)];
}
