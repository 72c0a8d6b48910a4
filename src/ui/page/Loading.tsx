import { useEffect, useRef } from "react";
import { translate } from "../services/translation.ts";

export function Loading() {
  return (
    <div className="loading" role="status">
      <span className="spinner" aria-hidden="true" />
      {translate("common.loading")}
    </div>
  );
}

interface LoadingFailedProps {
  readonly onTryAgain: () => void;
  /** Of what would have opened over the page: until it is closed, the keyboard is its own. */
  readonly onClose?: (() => void) | undefined;
}

export function LoadingFailed({ onTryAgain, onClose }: LoadingFailedProps) {
  const retry = useRef<HTMLButtonElement>(null);
  const isOverlay = onClose !== undefined;
  useEffect(() => {
    if (!isOverlay) return;
    const opener = document.activeElement;
    retry.current?.focus();
    return () => {
      if (opener instanceof HTMLElement) opener.focus();
    };
  }, [isOverlay]);
  return (
    <div
      className="loading"
      role="alert"
      onKeyDown={(event) => {
        if (!onClose) return;
        event.stopPropagation();
        if (event.key === "Escape") onClose();
      }}
    >
      {translate("error.loadPart")}
      <button
        ref={retry}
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
      {onClose && (
        <button type="button" className="btn" onClick={onClose}>
          {translate("common.close")}
        </button>
      )}
    </div>
  );
}
