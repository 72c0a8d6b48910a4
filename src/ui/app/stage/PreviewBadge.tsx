import { translate } from "../../services/translation.ts";
import { useShownCalculator } from "../page.ts";

/** Says that a simple calculator stands in for the model. */
export function PreviewBadge() {
  if (!useShownCalculator().preview) return null;
  return (
    <span className="bezel-badge" title={translate("badge.previewHint")}>
      {translate("badge.preview")}
    </span>
  );
}
