import type { KeyHint } from "./keyHints.ts";
import { SpokenLegend } from "./SpokenLegend.tsx";
import "./keyHint.css";

/** One line for each layer of a key: its prefix, its legend and what it does. */
export function KeyHintLayers({ hint }: { readonly hint: KeyHint }) {
  return (
    <dl className="hr-layers">
      {hint.rows.map(({ layer, via, legend, desc }) => {
        const look = layer === "shift2" ? "shift" : layer;
        return (
          <div key={layer} className={`hr-layer hr-${layer}`}>
            <dt>
              {via && <span className={`hr-via hr-via-${look}`}>{via}</span>}
              <span className={`hr-legend${layer === "primary" ? "" : ` lg-${look}`}`}>
                <SpokenLegend text={legend} />
              </span>
            </dt>
            <dd>{desc}</dd>
          </div>
        );
      })}
    </dl>
  );
}
