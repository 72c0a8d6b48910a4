import { translate } from "../services/translation.ts";

export function Loading() {
  return (
    <div className="loading" role="status">
      <span className="spinner" aria-hidden="true" />
      {translate("common.loading")}
    </div>
  );
}

export function LoadingFailed({ onTryAgain }: { readonly onTryAgain: () => void }) {
  return (
    <div className="loading" role="alert">
      {translate("error.loadPart")}
      <button
        type="button"
        className="btn"
        onClick={({ currentTarget }) => {
          // The button goes away, and the keyboard would lose its place in the sheet.
          currentTarget.closest<HTMLElement>("[tabindex]")?.focus();
          onTryAgain();
        }}
      >
        {translate("error.tryAgain")}
      </button>
    </div>
  );
}
