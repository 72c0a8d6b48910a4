import { usesDecimalComma } from "../../../numeric/typed/decimalComma.ts";
import { partsThousandsWithPoints } from "../../../numeric/typed/thousandsPoints.ts";
import { preferredLocale, translate } from "../../services/texts.ts";

/** What to tell somebody about a line: something can't be typed, or means something else than on paper. */
export type Notice =
  | { readonly sign: string }
  | { readonly meant: string }
  | "constantE"
  | "decimalComma"
  | "thousandsComma"
  | "thousandsPoint";

/** Nothing where people use commas and points otherwise. */
export function noticeText(notice: Notice): string | undefined {
  if (notice === "constantE") return translate("nb.hint.e");
  if (notice === "decimalComma")
    return usesDecimalComma(preferredLocale()) ? translate("grapher.hint.decimal") : undefined;
  if (notice === "thousandsPoint")
    return partsThousandsWithPoints(preferredLocale()) ? translate("grapher.hint.decimal") : undefined;
  if (notice === "thousandsComma")
    return usesDecimalComma(preferredLocale()) ? undefined : translate("typing.noKey", { sign: "," });
  if ("meant" in notice) return translate("grapher.hint.meant", { line: notice.meant });
  return translate("typing.noKey", { sign: notice.sign });
}
