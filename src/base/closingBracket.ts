const closers: Readonly<Record<string, string>> = { "(": ")", "[": "]", "{": "}" };

/** The place of the bracket that closes the one at `open`, or else `missing`. Only its own kind counts. */
export function closingBracket(text: string, open: number, missing = -1): number {
  const opener = text.charAt(open);
  const closer = closers[opener];
  let depth = 0;
  for (let place = open; place < text.length; place++) {
    if (text[place] === opener) depth++;
    else if (text[place] === closer && --depth === 0) return place;
  }
  return missing;
}
