/*
 * Shows what becomes of the graph on a handheld. The document and its analysis go into a plan,
 * which holds the functions that can be taken over, the key steps and the lines that are skipped
 * with a reason. If the plan has a spec, its functions are listed and can be opened or watched
 * being keyed in. If not, only a message and the skipped lines remain.
 */
import { useMemo } from "react";
import type { GraphSpec } from "../../machines/contract.ts";
import { GraphCalculatorIcon } from "../../ui/icons/index.ts";
import { translate } from "../../ui/services/texts.ts";
import type { DocAnalysis } from "../analysis/index.ts";
import type { GraphDocument } from "../document/graphDocument.ts";
import { type HandheldPlan, planHandheld } from "../handheld/index.ts";
import { MathExpr } from "../math/MathExpr.tsx";
import { HandheldKeys } from "./HandheldKeys.tsx";

interface HandheldSheetProps {
  readonly document: GraphDocument;
  readonly analysis: DocAnalysis;
  /**
   * Passed on to the formulas of skipped lines, so that names the user defined are read as
   * functions there too.
   */
  readonly userFns: ReadonlySet<string>;
  readonly onOpen: (spec: GraphSpec) => void;
}

interface SkippedListProps {
  readonly plan: HandheldPlan;
  readonly userFns: ReadonlySet<string>;
  readonly textOf: (id: string) => string;
}

/**
 * The names under which each mode lists its functions, counted from 1. The second function is Y2
 * in func, X2T,Y2T in par and r2 in pol.
 */
const functionNames: Readonly<Record<GraphSpec["mode"], (n: number) => string>> = {
  func: (n) => `Y${n}`,
  par: (n) => `X${n}T,Y${n}T`,
  pol: (n) => `r${n}`,
};

/** The lines that stay behind, and why. */
function SkippedList({ plan, userFns, textOf }: SkippedListProps) {
  // With nothing skipped, no empty list is left in the page.
  if (plan.skipped.length === 0) return null;
  return (
    <ul className="gc-skipped">
      {plan.skipped.map(({ id, reason }) => (
        <li key={id}>
          <MathExpr text={textOf(id)} userFns={userFns} /> — {translate(`grapher.hh.skip.${reason}`)}
        </li>
      ))}
    </ul>
  );
}

/** The graph as the handheld would draw it. */
export function HandheldSheet({ document, analysis, userFns, onOpen }: HandheldSheetProps) {
  // The plan is made again only when the document or its analysis is replaced, so both must be new
  // objects after a change and not altered in place.
  const plan = useMemo(() => planHandheld(document, analysis), [document, analysis]);
  const { spec } = plan;
  // The plan names skipped lines by id alone, so their text is looked up in the document. An
  // unknown id or an item that is no expression gives an empty text, and the reason is still
  // shown.
  const textOf = (id: string) => {
    const item = document.items.find((other) => other.id === id);
    return item?.type === "expr" ? item.text : "";
  };
  // Without a spec there is nothing to list, open or key in. The skipped lines are still shown,
  // since they tell why. Past this return spec is known to be set, which the code below depends
  // on.
  if (!spec) {
    return (
      <div className="gc-sheet">
        <p>{translate("grapher.hh.nothing")}</p>
        <SkippedList plan={plan} userFns={userFns} textOf={textOf} />
      </div>
    );
  }
  return (
    <div className="gc-sheet">
      <p>{translate("grapher.hh.intro")}</p>
      <ol className="gc-functions">
        {spec.fns.map(({ expr }, index) => (
          <li key={index} dir="ltr">
            {functionNames[spec.mode](index + 1)}=<code>{expr}</code>
          </li>
        ))}
      </ol>
      <SkippedList plan={plan} userFns={userFns} textOf={textOf} />
      <div className="gc-buttons">
        <button type="button" className="btn primary" onClick={() => onOpen(spec)}>
          <GraphCalculatorIcon />
          {translate("grapher.hh.open")}
        </button>
      </div>
      <HandheldKeys steps={plan.steps} mode={spec.mode} />
      <p className="gc-hint">{translate("grapher.hh.practice")}</p>
    </div>
  );
}
