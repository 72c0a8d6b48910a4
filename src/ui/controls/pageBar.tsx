/*
 * Supplies an icon button, named for screen readers by its label, and a text field for editing a
 * title. Both keep no state: the caller passes the present values and hears of clicks and edits
 * through callbacks.
 */
import type { ReactNode } from "react";
import { fieldDirection } from "../services/direction.ts";
import "./pageBar.css";

interface IconButtonProps {
  readonly label: string;
  /** Shown on hovering; the label when not given. */
  readonly title?: string;
  readonly pressed?: boolean;
  readonly disabled?: boolean;
  readonly opensDialog?: boolean;
  readonly className?: string;
  readonly onClick: () => void;
  readonly children: ReactNode;
}

export function IconButton(props: IconButtonProps) {
  // What stays in others, namely disabled, onClick and children, goes straight to the button. An
  // undefined pressed leaves out aria-pressed, while false marks a toggle that is off.
  const { label, title = label, pressed, opensDialog, className = "", ...others } = props;
  return (
    <button
      type="button"
      className={`icon-btn ${className}`.trim()}
      aria-label={label}
      title={title}
      aria-pressed={pressed}
      aria-haspopup={opensDialog ? "dialog" : undefined}
      {...others}
    />
  );
}

interface TitleFieldProps {
  readonly title: string;
  readonly label: string;
  readonly placeholder: string;
  readonly maxLength: number;
  readonly onTitle: (title: string) => void;
}

export function TitleField({ title, label, onTitle, ...props }: TitleFieldProps) {
  return (
    <input
      className="title-field"
      dir={fieldDirection(title)}
      value={title}
      aria-label={label}
      onChange={(event) => onTitle(event.target.value)}
      {...props}
    />
  );
}
