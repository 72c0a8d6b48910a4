import { type Cursor, cursorInSlot, placeInList } from "./cursor.ts";
import { type EditItem, type EditItems, isDigitItem, isToken, opensGroup } from "./items.ts";
import { factorStart, isPostfix, marksPower, raisesAgain } from "./operands.ts";
import { openGroups } from "./source.ts";
import { type TemplateKind, templateFacts } from "./templates.ts";
import { CURSOR_MARK, enclose, withoutMark } from "./textForms.ts";

const isFraction = (item: EditItem | undefined): boolean =>
  item?.k === "tpl" && (item.kind === "frac" || item.kind === "mixed");

/** Templates whose text a sign behind them would enter: 3/4² is no square of 3/4. */
const openEnded: ReadonlySet<TemplateKind> = new Set(["frac", "mixed", "exp", "tenpow", "sqrt", "root"]);

const isOpenEnded = (item: EditItem | undefined, text: string): boolean =>
  item?.k === "tpl" && openEnded.has(item.kind) && !text.startsWith("√(");

const isDivision = (item: EditItem | undefined): boolean => isToken(item, "÷") || isToken(item, "/");

const valueNames = /^(?:π|e|i|(?:Pre)?Ans|Ran# ?|Mat .|[[{])$/;

/** A factor that would read as a part of the denominator before it. */
const isFactor = (item: EditItem): boolean =>
  item.k === "tpl"
    ? !isPostfix(item)
    : item.v !== undefined || opensGroup(item) || isDigitItem(item) || valueNames.test(item.d);

/** Whether a product without × that ends before `end` stands behind a ÷, which on some models divides by all of it. */
export function isInDivisor(items: EditItems, end: number): boolean {
  const joint = items[end - 1];
  const start = isToken(joint, "-") || isToken(joint, "⌟") ? end - 1 : factorStart(items, end);
  return start < end ? isInDivisor(items, start) : isDivision(joint);
}

/** Whether two factors side by side would read as another one: 3^2 and 4 as 3^24, √x and y as √xy, x and e^2 as xe^2, 2³ and √8 as 2 ³√8. */
function joins(previous: EditItem | undefined, before: string, item: EditItem, text: string): boolean {
  if (/[\d.]$/.test(before) && /^[\d.]/.test(text)) return !(isDigitItem(previous) && isDigitItem(item));
  if (before.endsWith("³") && text.startsWith("√")) return !isToken(item, "√");
  const isDrawnApart = previous?.k === "tpl" || (item.k === "tpl" && !isFraction(item));
  return isDrawnApart && isFactor(item) && /[^\P{L}ᴇ]$/u.test(before) && /^(?:[^\P{L}ᴇ]|\d)/u.test(text);
}

/** The items in one line of text, with a mark where the cursor stands. It says what is computed. */
export function textOf(items: EditItems, cursor?: Cursor): string {
  const place = placeInList(cursor);
  const pieces: string[] = [];
  items.forEach((item, i) => {
    const previous = items[i - 1];
    const text =
      item.k === "tok"
        ? item.d
        : templateFacts(item.kind).text(
            ...item.slots.map((slot, s) => {
              const place = cursorInSlot(cursor, i, s);
              return textOf(slot, place) + (place ? "" : ")".repeat(openGroups(slot)));
            }),
          );
    const before = withoutMark(pieces[i - 1] ?? "");
    if (marksPower(items, i) || raisesAgain(items, i)) enclose(pieces, factorStart(items, i));
    else if (isPostfix(item) && isOpenEnded(previous, before)) enclose(pieces, i - 1);
    else if (joins(previous, before, item, withoutMark(text)) || (isFraction(previous) && isFactor(item))) {
      // 1÷√4×3 would be another number than 1÷√4 3.
      if (isInDivisor(items, i)) enclose(pieces, factorStart(items, i));
      else pieces[i - 1] += "×";
    }
    pieces.push(i === place ? CURSOR_MARK + text : text);
    if (isFraction(item) && isInDivisor(items, i)) enclose(pieces, i);
  });
  return pieces.join("") + (place === items.length ? CURSOR_MARK : "");
}
