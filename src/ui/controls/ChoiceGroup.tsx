import type { KeyboardEvent, ReactNode } from "react";
import "./controls.css";

export interface ChoiceGroupProps<T extends string> {
  readonly values: readonly T[];
  readonly chosen: T | null;
  readonly onChoose: (value: T) => void;
  /** The spoken name, unless `labelledBy` names an element that holds it. */
  readonly label?: string;
  readonly labelledBy?: string;
  readonly className?: string;
  readonly style?: React.CSSProperties;
  /** The spoken name of one choice, where its content isn't enough. */
  readonly nameOf?: (value: T) => string;
  /** A pressed choice leaves the focus where it was, so that typing goes on in the calculator. */
  readonly keepsFocus?: boolean;
  readonly children: (value: T, isChosen: boolean) => ReactNode;
}

function stepOf({ key, currentTarget }: KeyboardEvent): -1 | 0 | 1 {
  if (key === "ArrowDown") return 1;
  if (key === "ArrowUp") return -1;
  const isMirrored = getComputedStyle(currentTarget).direction === "rtl";
  if (key === "ArrowRight") return isMirrored ? -1 : 1;
  return key === "ArrowLeft" ? (isMirrored ? 1 : -1) : 0;
}

/**
 * One choice out of several. These are buttons, since a focused radio input counts as a text field and would
 * keep the computer keyboard from the calculator.
 */
export function ChoiceGroup<T extends string>(props: ChoiceGroupProps<T>) {
  const { values, chosen, onChoose, nameOf } = props;
  const tabStop = chosen !== null && values.includes(chosen) ? chosen : values[0];
  const onKeyDown = (event: KeyboardEvent<HTMLDivElement>) => {
    const step = stepOf(event);
    const buttons = [...event.currentTarget.querySelectorAll<HTMLElement>('[role="radio"]')];
    const from = buttons.indexOf(event.target as HTMLElement);
    if (step === 0 || from < 0) return;
    event.preventDefault();
    const next = (from + step + values.length) % values.length;
    buttons[next]?.focus();
    onChoose(values[next]!);
  };
  return (
    <div
      role="radiogroup"
      className={props.className}
      style={props.style}
      aria-label={props.label}
      aria-labelledby={props.labelledBy}
      onKeyDown={onKeyDown}
      onMouseDown={props.keepsFocus ? (event) => event.preventDefault() : undefined}
    >
      {values.map((value) => (
        // biome-ignore lint/a11y/useSemanticElements: see above
        <button
          key={value}
          type="button"
          role="radio"
          aria-checked={value === chosen}
          aria-label={nameOf?.(value)}
          tabIndex={value === tabStop ? 0 : -1}
          onClick={() => onChoose(value)}
        >
          {props.children(value, value === chosen)}
        </button>
      ))}
    </div>
  );
}
