import { meantLine } from "../../../numeric/paper/index.ts";
import { usesDecimalComma } from "../../../numeric/typed/decimalComma.ts";
import { partsThousandsWithPoints } from "../../../numeric/typed/thousandsPoints.ts";
import { preferredLocale, translate } from "../../services/texts.ts";
import type { Entered } from "./enteredLine.ts";

/** What to tell somebody about a line: something can't be typed, or means something else than on paper. */
export type Notice =
  | { readonly sign: string }
  | { readonly meant: string }
  /** A line whose value may be another one on paper. */
  | { readonly entered: Entered }
  | "decimalComma"
  | "thousandsComma"
  | "thousandsPoint";

export const askedLine = (notice: Notice): string | undefined =>
  typeof notice === "object" && "entered" in notice
    ? meantLine({ ...notice.entered, decimalComma: usesDecimalComma(preferredLocale()) })
    : undefined;

/** Nothing where people use commas and points otherwise. `asked` is the line that a question offers. */
export function noticeText(notice: Notice, asked: string | undefined): string | undefined {
  if (notice === "decimalComma")
    return usesDecimalComma(preferredLocale()) ? translate("grapher.hint.decimal") : undefined;
  if (notice === "thousandsPoint")
    return partsThousandsWithPoints(preferredLocale()) ? translate("grapher.hint.decimal") : undefined;
  if (notice === "thousandsComma")
    return usesDecimalComma(preferredLocale()) ? undefined : translate("typing.noKey", { sign: "," });
  if ("sign" in notice) return translate("typing.noKey", { sign: notice.sign });
  const line = "meant" in notice ? notice.meant : asked;
  return line && translate("grapher.hint.meant", { line });
}
