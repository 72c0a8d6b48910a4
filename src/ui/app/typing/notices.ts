import { meantLine } from "../../../numeric/paper/index.ts";
import { translate } from "../../services/texts.ts";
import { knowsDecimalComma, writesDecimalComma, writesThousandsPoints } from "./country.ts";
import type { Entered } from "./enteredLine.ts";

/** What to tell somebody about a line: something can't be typed, or means something else than on paper. */
export type Notice =
  | { readonly sign: string }
  | { readonly meant: string }
  /** A line whose value may be another one on paper. */
  | { readonly entered: Entered }
  /** A cell or field that has kept nothing, in the calculator's own words. */
  | { readonly failed: string }
  /** A comma or point may have been meant for decimals or thousands, and stands for something else. */
  | "comma"
  | "point";

export const askedLine = (notice: Notice): string | undefined =>
  typeof notice === "object" && "entered" in notice
    ? meantLine({ ...notice.entered, decimalComma: writesDecimalComma() })
    : undefined;

/** Nothing where people use commas and points otherwise. `asked` is the line that a question offers. */
export function noticeText(notice: Notice, asked: string | undefined): string | undefined {
  if (typeof notice === "string") {
    const isOther = notice === "comma" ? knowsDecimalComma() : writesThousandsPoints();
    return isOther ? translate("grapher.hint.decimal") : undefined;
  }
  if ("failed" in notice) return notice.failed;
  if ("sign" in notice) return translate("typing.noKey", { sign: notice.sign });
  const line = "meant" in notice ? notice.meant : asked;
  return line && translate("grapher.hint.meant", { line });
}
