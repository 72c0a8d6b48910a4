import { type PointerEvent, type ReactNode, useInsertionEffect, useLayoutEffect, useRef } from "react";
import { createPortal } from "react-dom";
import { CloseIcon } from "../icons/index.ts";
import { useBackHandler } from "../services/backNavigation.ts";
import { translate } from "../services/translation.ts";
import { keepTabInside } from "./focusOrder.ts";
import { swallowNextClick } from "./swallowNextClick.ts";
import "./sheet.css";

export interface SheetProps {
  readonly open: boolean;
  /** Asks the owner to close the sheet. */
  readonly onClose: () => void;
  readonly title: string;
  readonly children?: ReactNode;
  readonly variant?: "sheet" | "full";
  readonly wide?: boolean;
  readonly hideHeader?: boolean;
  /** The title is read by screen readers but not shown. */
  readonly quietTitle?: boolean;
  readonly className?: string;
}

/** In the order of opening; only the last one answers keys. */
const openSheets: object[] = [];

/** The application's modal dialog. */
export function Sheet(props: SheetProps) {
  return props.open ? <OpenSheet {...props} /> : null;
}

function OpenSheet(props: SheetProps) {
  const { title, variant = "sheet", wide, hideHeader, quietTitle, className } = props;
  const panel = useRef<HTMLDivElement>(null);
  const opener = useRef<Element | null>(null);
  const onClose = useRef(props.onClose);
  onClose.current = props.onClose;

  useBackHandler(true, () => {
    onClose.current();
    return true;
  });

  // Runs before a field inside the sheet can take the focus for itself.
  useInsertionEffect(() => {
    opener.current = document.activeElement;
  }, []);

  // Whoever sees the sheet can close it, also while a busy machine is still filling it.
  useLayoutEffect(() => {
    const sheet = {};
    openSheets.push(sheet);
    const element = panel.current;
    // A sheet that closed in the same moment has given the focus back by now.
    const focused = document.activeElement;
    const returnTo = element?.contains(focused) ? opener.current : focused;
    if (!element?.contains(focused)) element?.focus({ preventScroll: true });

    const onKeyDown = (event: KeyboardEvent) => {
      // Escape may also drop the characters that an input method is still composing.
      if (event.isComposing || openSheets.at(-1) !== sheet || !element) return;
      if (event.key === "Escape") {
        event.preventDefault();
        // Another sheet's listener would find itself on top once this one has closed.
        event.stopImmediatePropagation();
        onClose.current();
      } else if (event.key === "Tab" && keepTabInside(element, event.shiftKey)) {
        event.preventDefault();
      }
    };
    window.addEventListener("keydown", onKeyDown, true);
    return () => {
      window.removeEventListener("keydown", onKeyDown, true);
      openSheets.splice(openSheets.indexOf(sheet), 1);
      if (returnTo instanceof HTMLElement && returnTo.isConnected) returnTo.focus({ preventScroll: true });
    };
  }, []);

  const onBackdropPress = (event: PointerEvent) => {
    if (event.target !== event.currentTarget) return;
    // The sheet is gone when the press ends; its click would reach what lies underneath.
    event.preventDefault();
    swallowNextClick();
    onClose.current();
  };

  const look = ["sheet-backdrop", `sheet-${variant}`, wide && "sheet-wide", className]
    .filter(Boolean)
    .join(" ");
  return createPortal(
    <div className={look} onPointerDown={onBackdropPress}>
      <div
        ref={panel}
        className="sheet-panel"
        role="dialog"
        aria-modal="true"
        aria-label={title}
        tabIndex={-1}
      >
        {!hideHeader && (
          <div className="sheet-header">
            <h2 className={quietTitle ? "sheet-quiet" : undefined}>{title}</h2>
            <button
              type="button"
              className="sheet-close"
              aria-label={translate("common.close")}
              onClick={() => onClose.current()}
            >
              <CloseIcon />
            </button>
          </div>
        )}
        <div className="sheet-body">{props.children}</div>
      </div>
    </div>,
    document.body,
  );
}
