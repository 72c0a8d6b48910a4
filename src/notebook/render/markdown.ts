/**
 * Reads a small part of Markdown into plain data that a view can draw. parseMarkdown goes through
 * the source line by line, gathers paragraphs and lists until something ends them, and hands their
 * text to parseInlineMarkdown. That one tries math, bold and italics at each place and calls
 * itself for what stands inside bold and italics. Marks that are never closed remain ordinary
 * text, so no input is refused.
 */
export type InlineRun =
  | { readonly t: "text"; readonly s: string }
  | { readonly t: "math"; readonly s: string }
  | { readonly t: "b"; readonly c: readonly InlineRun[] }
  | { readonly t: "i"; readonly c: readonly InlineRun[] };

export type MarkdownBlock =
  | { readonly t: "h"; readonly level: 1 | 2 | 3; readonly c: readonly InlineRun[] }
  | { readonly t: "p"; readonly c: readonly InlineRun[] }
  | { readonly t: ListKind; readonly items: readonly (readonly InlineRun[])[] }
  | { readonly t: "quote"; readonly c: readonly InlineRun[] }
  | { readonly t: "hr" };

type ListKind = "ul" | "ol";

/** A run that begins at some place of the text, and where the text goes on behind it. */
type Found = readonly [run: InlineRun, end: number] | null;

function mathAt(text: string, at: number): Found {
  const end = text[at] === "`" ? text.indexOf("`", at + 1) : -1;
  return end < 0 ? null : [{ t: "math", s: text.slice(at + 1, end) }, end + 1];
}

function boldAt(text: string, at: number): Found {
  // The search starts one character further than the opening mark ends, so bold text is never
  // empty.
  const end = text.startsWith("**", at) ? text.indexOf("**", at + 3) : -1;
  return end < 0 ? null : [{ t: "b", c: parseInlineMarkdown(text.slice(at + 2, end)) }, end + 2];
}

/** The names of variables such as first_value are no italics. */
const isOpenBefore = (character: string | undefined) => character === undefined || /[\s(]/.test(character);
const isOpenAfter = (character: string | undefined) =>
  character === undefined || /[\s.,;:!?)]/.test(character);

function closingMark(text: string, at: number): number {
  const mark = text.charAt(at);
  let end = text.indexOf(mark, at + 1);
  // Skips double stars, which belong to bold text: in *a **b** c* the italics end at the last
  // star.
  while (mark === "*" && end >= 0 && text[end + 1] === "*") end = text.indexOf(mark, end + 2);
  return end;
}

function italicAt(text: string, at: number): Found {
  const mark = text.charAt(at);
  const next = text[at + 1];
  if ((mark !== "*" && mark !== "_") || next === undefined || next === " ") return null;
  // An underscore opens italics just at the start, after white space or after a bracket, which
  // leaves snake_case_name whole.
  if (mark === "_" && !isOpenBefore(text[at - 1])) return null;
  const end = closingMark(text, at);
  // The first test covers both a missing mark, where end is -1, and an empty run such as __.
  if (end < at + 2 || text[end - 1] === " " || (mark === "_" && !isOpenAfter(text[end + 1]))) return null;
  return [{ t: "i", c: parseInlineMarkdown(text.slice(at + 1, end)) }, end + 1];
}

export function parseInlineMarkdown(text: string): readonly InlineRun[] {
  const runs: InlineRun[] = [];
  let plain = "";
  const endPlain = () => {
    if (plain !== "") runs.push({ t: "text", s: plain });
    plain = "";
  };
  for (let at = 0; at < text.length; ) {
    const isEscape = text[at] === "\\" && /[`*_\\]/.test(text[at + 1] ?? "");
    // Math comes first, so stars within backquotes stay as typed. Bold comes before italics, which
    // would otherwise take the first star of a pair.
    const found = isEscape ? null : (mathAt(text, at) ?? boldAt(text, at) ?? italicAt(text, at));
    if (found) {
      endPlain();
      runs.push(found[0]);
      at = found[1];
    } else {
      plain += text[isEscape ? at + 1 : at];
      at += isEscape ? 2 : 1;
    }
  }
  endPlain();
  return runs;
}

interface OpenList {
  readonly kind: ListKind;
  readonly items: string[];
}

/** The blocks of a text cell: a small part of Markdown, without any markup of its own. */
export function parseMarkdown(source: string): readonly MarkdownBlock[] {
  const blocks: MarkdownBlock[] = [];
  // A paragraph and a list are never open together: starting or continuing one ends the other, so
  // blocks keep the order of the source.
  let paragraph: string[] = [];
  // The cast keeps the type wide. The assignments happen inside the closures, which TypeScript
  // doesn't follow, so it would take the list for null in the loop.
  let list = null as OpenList | null;
  const endParagraph = () => {
    if (paragraph.length > 0) blocks.push({ t: "p", c: parseInlineMarkdown(paragraph.join(" ")) });
    paragraph = [];
  };
  const endList = () => {
    if (list) blocks.push({ t: list.kind, items: list.items.map(parseInlineMarkdown) });
    list = null;
  };
  const add = (block: MarkdownBlock) => {
    endParagraph();
    endList();
    blocks.push(block);
  };
  const addItem = (kind: ListKind, text: string) => {
    endParagraph();
    // A change from bullets to numbers starts a new list.
    if (list?.kind !== kind) endList();
    list ??= { kind, items: [] };
    list.items.push(text);
  };

  for (const written of source.split(/\r\n?|\n/)) {
    const line = written.trimEnd();
    // White space has to follow one to three marks, so #### is no heading and ends up in a
    // paragraph.
    const heading = /^(#{1,3})\s+(.*)$/.exec(line);
    const bullet = /^\s*[-*•]\s+(.*)$/.exec(line);
    const numbered = /^\s*\d+[.)]\s+(.*)$/.exec(line);
    const quote = /^> ?(.*)$/.exec(line);
    if (line === "") {
      endParagraph();
      endList();
    } else if (heading) {
      const [, marks = "", text = ""] = heading;
      add({ t: "h", level: marks.length as 1 | 2 | 3, c: parseInlineMarkdown(text) });
    } else if (/^\s*(?:-{3,}|\*{3,})$/.test(line)) add({ t: "hr" });
    else if (bullet) addItem("ul", bullet[1]!);
    else if (numbered) addItem("ol", numbered[1]!);
    else if (quote) add({ t: "quote", c: parseInlineMarkdown(quote[1]!) });
    else if (list && /^\s{2,}\S/.test(line)) list.items.push(`${list.items.pop()} ${line.trim()}`);
    else {
      endList();
      paragraph.push(line.trim());
    }
  }
  // The last paragraph or list has no empty line behind it to end it.
  endParagraph();
  endList();
  return blocks;
}
