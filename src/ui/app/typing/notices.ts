import { usesDecimalComma } from "../../../numeric/display/locale.ts";
import { preferredLocale, translate } from "../../services/texts.ts";

/** What to tell somebody about a line: something can't be typed, or means something else than on paper. */
export type Notice = { readonly sign: string } | "constantE" | "decimalComma";

/** Nothing where people don't write decimals with a comma. */
export function noticeText(notice: Notice): string | undefined {
  if (notice === "constantE") return translate("nb.hint.e");
  if (notice === "decimalComma")
    return usesDecimalComma(preferredLocale()) ? translate("grapher.hint.decimal") : undefined;
  return translate("typing.noKey", { sign: notice.sign });
}
