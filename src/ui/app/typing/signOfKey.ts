/** What the keys of an American keyboard type alone and with Shift. Most people who write with input methods have one. */
const signsOfKeys: Readonly<Record<string, string>> = {
  ...Object.fromEntries([...")!@#$%^&*("].map((sign, digit) => [`Digit${digit}`, `${digit}${sign}`])),
  Minus: "-_",
  Equal: "=+",
  Comma: ",<",
  Period: ".>",
  Slash: "/?",
  Backslash: "\\|",
  Semicolon: ";:",
  Quote: "'\"",
  BracketLeft: "[{",
  BracketRight: "]}",
  Space: "  ",
};

/** The sign of a key that is known by its place only: ( for "Shift+Digit9". Nothing for one that types none. */
export function signOfKey(place: string): string | undefined {
  const [, shift, code = ""] = /^(Shift\+)?(\w+)$/.exec(place) ?? [];
  const letter = /^Key(.)$/.exec(code)?.[1];
  return letter ? (shift ? letter : letter.toLowerCase()) : signsOfKeys[code]?.[shift ? 1 : 0];
}
