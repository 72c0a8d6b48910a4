import { usesDecimalComma } from "../../../numeric/display/locale.ts";
import { preferredLocale, translate } from "../../services/texts.ts";

/** What to tell somebody about a line: something can't be typed, or means something else than on paper. */
export type Notice = { readonly sign: string } | "constantE" | "decimalComma" | "thousandsComma";

/** Nothing where people use commas otherwise. */
export function noticeText(notice: Notice): string | undefined {
  if (notice === "constantE") return translate("nb.hint.e");
  if (notice === "decimalComma")
    return usesDecimalComma(preferredLocale()) ? translate("grapher.hint.decimal") : undefined;
  if (notice === "thousandsComma")
    return usesDecimalComma(preferredLocale()) ? undefined : translate("typing.noKey", { sign: "," });
  return translate("typing.noKey", { sign: notice.sign });
}
