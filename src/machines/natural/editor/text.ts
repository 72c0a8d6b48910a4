import { type Cursor, cursorInSlot, placeInList } from "./cursor.ts";
import type { EditItems } from "./items.ts";
import { templateFacts } from "./templates.ts";
import { CURSOR_MARK } from "./textForms.ts";

/** The items in one line of text, with a mark where the cursor stands. */
export function textOf(items: EditItems, cursor?: Cursor): string {
  const place = placeInList(cursor);
  const pieces = items.map((item, i) => {
    const text =
      item.k === "tok"
        ? item.d
        : templateFacts(item.kind).text(
            ...item.slots.map((slot, s) => textOf(slot, cursorInSlot(cursor, i, s))),
          );
    return i === place ? CURSOR_MARK + text : text;
  });
  return pieces.join("") + (place === items.length ? CURSOR_MARK : "");
}
