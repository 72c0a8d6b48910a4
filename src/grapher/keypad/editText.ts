/** What a text field holds. Start and end differ while something is selected. */
export interface Field {
  readonly text: string;
  readonly start: number;
  readonly end: number;
}

export interface Edited {
  readonly text: string;
  readonly caret: number;
}

const countOf = (text: string, sign: string) => text.split(sign).length - 1;

function replace({ text, start, end }: Field, inserted: string, caret: number): Edited {
  return { text: text.slice(0, start) + inserted + text.slice(end), caret: start + caret };
}

/** Types over the selection. A closing bracket that is already there is passed instead. */
export function insertAtCaret(field: Field, inserted: string, caret = inserted.length): Edited {
  const { text, start, end } = field;
  const isThere =
    inserted === ")" && start === end && text[start] === ")" && countOf(text, ")") >= countOf(text, "(");
  return isThere ? { text, caret: start + 1 } : replace(field, inserted, caret);
}

/** One character, or what is selected. */
export function deleteBack(field: Field): Edited {
  const start = field.start === field.end ? Math.max(0, field.start - 1) : field.start;
  return replace({ ...field, start }, "", 0);
}

export function moveCaret({ text, start, end }: Field, direction: 1 | -1): Edited {
  if (start !== end) return { text, caret: direction < 0 ? start : end };
  return { text, caret: Math.min(text.length, Math.max(0, start + direction)) };
}
