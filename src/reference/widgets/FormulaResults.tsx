import { type ReactNode, useMemo, useState } from "react";
import type { AngleUnit } from "../../machines/screen.ts";
import { formulaKeystrokes, type Keystrokes } from "../formula/index.ts";
import { labText } from "../strings/labText.ts";
import { KeysPanel } from "./KeysPanel.tsx";
import { ResultRow } from "./ResultRow.tsx";
import { useShownKeys } from "./useShownKeys.ts";

/** Sends an expression to the calculator, to another model if one is named; angles are in radians unless it is said. */
export type OnCalculate = (expr: string, model?: string, angle?: AngleUnit) => void;

export interface FormulaResult {
  /** Unique in its list. */
  readonly id: string;
  readonly label: string;
  readonly latex?: string;
  readonly value: ReactNode;
  /** What the calculator computes; only a row that has one offers keys and Calculate. */
  readonly expr?: string;
  /** Where they differ from the keys of `expr`. */
  readonly keys?: Keystrokes;
  readonly hint?: string;
  /** The only model that can compute `expr`. */
  readonly model?: string;
  /** What `expr` is written in, if not in radians. */
  readonly angle?: AngleUnit;
  /** Less important than the others. */
  readonly sub?: boolean;
}

const noKeys: Keystrokes = { classic: [], natural: [], rpn: [] };

function keysOf({ keys, expr }: FormulaResult): Keystrokes {
  try {
    return keys ?? formulaKeystrokes(expr ?? "");
  } catch {
    return noKeys;
  }
}

function ResultKeys({ row }: { readonly row: FormulaResult }) {
  const keys = useMemo(() => keysOf(row), [row]);
  return (
    <KeysPanel
      name={row.label}
      expr={row.expr ?? ""}
      keys={keys}
      hint={row.hint}
      classicHint={row.model && labText("tk.keys.graphing")}
    />
  );
}

export interface FormulaResultsProps {
  readonly items: readonly FormulaResult[];
  readonly onCalculate?: OnCalculate;
  readonly title?: string;
}

export function FormulaResults({ items, onCalculate, title }: FormulaResultsProps) {
  const [chosen, setChosen] = useState<string | null>(null);
  const { keys, showKeys } = useShownKeys(setChosen);
  const active = items.find(({ id }) => id === chosen) ?? items.find(({ expr }) => expr) ?? items[0];
  if (!active) return null;
  return (
    <section className="lab-results" aria-label={title}>
      {title && <h3>{title}</h3>}
      <ul>
        {items.map(({ id, label, latex, value, expr, model, angle, sub }) => (
          <ResultRow
            key={id}
            label={label}
            latex={latex}
            value={value}
            isActive={id === active.id}
            isSecondary={sub}
            actions={
              expr
                ? {
                    showKeys: () => showKeys(id),
                    calculate: onCalculate && (() => onCalculate(expr, model, angle)),
                  }
                : undefined
            }
          />
        ))}
      </ul>
      <div ref={keys}>{active.expr && <ResultKeys key={active.id} row={active} />}</div>
    </section>
  );
}
