import type { ReactNode } from "react";
import { Chips } from "./Chips.tsx";

export interface ExampleChipsProps {
  /** Spoken only. */
  readonly label: string;
  readonly examples: readonly string[];
  readonly className?: string;
  readonly onChoose: (example: string) => void;
  /** Further buttons behind the examples. */
  readonly children?: ReactNode;
}

/** Texts to try in a field. They are mathematics, so they read from left to right in every language. */
export function ExampleChips({ label, examples, className, onChoose, children }: ExampleChipsProps) {
  return (
    <Chips label={label}>
      {examples.map((example) => (
        <button key={example} type="button" dir="ltr" className={className} onClick={() => onChoose(example)}>
          {example}
        </button>
      ))}
      {children}
    </Chips>
  );
}
