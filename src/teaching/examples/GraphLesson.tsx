/*
 * Lays out one example as a page: a double-size picture, its equations and window, and the
 * translated texts that its keys name. It keeps no state; going back, plotting and playing the
 * keys are all handed to the callbacks of the owner. Whether `onShow` is given changes the row of
 * buttons at the end.
 */
import { useEffect, useRef } from "react";
import type { GraphSpec } from "../../machines/contract.ts";
import { WholeFormulas } from "../../ui/math/WholeFormulas.tsx";
import { translate } from "../../ui/services/texts.ts";
import { GraphThumb } from "./GraphThumb.tsx";
import type { GraphExample } from "./graphExamples.ts";
import { functionLabel, prettyExpr, windowTexts } from "./specText.ts";

export interface GraphLessonProps {
  readonly example: GraphExample;
  readonly onBack: () => void;
  readonly onPick: (spec: GraphSpec) => void;
  /** Plays the key presses; not given where they can't be shown. */
  readonly onShow?: (example: GraphExample) => void;
}

/**
 * A parametric function holds x and y joined by ";", shown here as a wide comma; `replace` with a
 * string changes the first one only, which is enough for one pair. The expression is also the
 * React key, so the functions of one example must differ in it. Formulas stay left to right in
 * languages that are written the other way.
 */
function Equations({ spec }: { readonly spec: GraphSpec }) {
  return (
    <section>
      <h4>{translate("graphEx.equations")}</h4>
      <ul className="lesson-equations">
        {spec.fns.map(({ expr, color }, place) => (
          <li key={expr}>
            <span className="lesson-color" style={{ background: color }} />
            <span dir="ltr">{`${functionLabel(spec, place)} = ${prettyExpr(expr).replace(";", ",  ")}`}</span>
          </li>
        ))}
      </ul>
      <p className="lesson-note">{translate("graphEx.window", windowTexts(spec.window))}</p>
    </section>
  );
}

/** One example explained: its equations, the mathematics behind it and what to look for. */
export function GraphLesson({ example, onBack, onPick, onShow }: GraphLessonProps) {
  const { titleKey, descKey, whyKey, lookKey, level, spec } = example;
  // Takes the focus once, on mounting. A later render, such as one with new texts, leaves the
  // focus where the reader has moved it.
  const back = useRef<HTMLButtonElement>(null);
  // The card that opened the lesson is gone.
  useEffect(() => back.current?.focus(), []);
  // One button at the end is the primary one: playing the keys when `onShow` is given, otherwise
  // plotting the graph at once.
  return (
    <article className="lesson">
      <button ref={back} type="button" className="btn link lesson-back" onClick={onBack}>
        <span aria-hidden="true">‹</span> {translate("graphEx.allExamples")}
      </button>
      <div className="lesson-head">
        <GraphThumb spec={spec} zoom={2} />
        <div>
          <h3>
            <WholeFormulas>{translate(titleKey)}</WholeFormulas>{" "}
            <span className="badge">{translate(`graphEx.level${level}`)}</span>
          </h3>
          <p>{translate(descKey)}</p>
        </div>
      </div>
      <Equations spec={spec} />
      <section>
        <h4>{translate("graphEx.why")}</h4>
        <p>{translate(whyKey)}</p>
      </section>
      <section>
        <h4>{translate("graphEx.look")}</h4>
        <p>{translate(lookKey)}</p>
      </section>
      <div className="lesson-buttons">
        {onShow && (
          <button type="button" className="btn primary" onClick={() => onShow(example)}>
            {translate("graphEx.showMe")}
          </button>
        )}
        <button type="button" className={onShow ? "btn" : "btn primary"} onClick={() => onPick(spec)}>
          {translate("graphEx.graphIt")}
        </button>
      </div>
      {onShow && <p className="lesson-note">{translate("graphEx.showHint")}</p>}
    </article>
  );
}
