/*
 * Shows a spinner, hidden from screen readers, beside the loading text.
 */
import { translate } from "../services/translation.ts";

export function Loading() {
  return (
    <div className="loading" role="status">
      <span className="spinner" aria-hidden="true" />
      {translate("common.loading")}
    </div>
  );
}
