/*
 * Draws one button of the bar, whose children are its visible content while label names it for
 * screen readers.
 */
import type { ReactNode } from "react";

export interface BarButtonProps {
  readonly label: string;
  /** Shown on hovering; the label when not given. */
  readonly title?: string;
  /**
   * Left undefined, React omits aria-pressed and this is a plain button; false still marks a
   * toggle that is off.
   */
  readonly pressed?: boolean;
  readonly className?: string;
  readonly onClick: () => void;
  readonly children: ReactNode;
}

export function BarButton({ label, title, pressed, className = "", onClick, children }: BarButtonProps) {
  return (
    <button
      type="button"
      className={`bar-btn ${className}`.trim()}
      aria-label={label}
      title={title ?? label}
      aria-pressed={pressed}
      onClick={onClick}
    >
      {children}
    </button>
  );
}
