import { useState } from "react";
import { translate } from "../../ui/services/texts.ts";
import type { DocAnalysis, ItemKind } from "../analysis/index.ts";
import type { ExprItem, GraphDocument } from "../document/graphDocument.ts";
import { newExprItem } from "../document/items.ts";
import { documentLimits } from "../document/normalizeGraphDoc.ts";
import { MathExpr } from "../math/MathExpr.tsx";

interface ChallengeMakerProps {
  readonly document: GraphDocument;
  readonly analysis: DocAnalysis;
  readonly userFns: ReadonlySet<string>;
  readonly onMake: (document: GraphDocument) => void;
}

const LONGEST_PROMPT = 200;

/** These draw nothing that could be matched. */
const excluded: ReadonlySet<ItemKind> = new Set(["error", "empty", "define", "value", "fndef"]);

/** The document with the chosen lines as hidden targets and an empty line in their place. */
export function challengeOf(
  document: GraphDocument,
  chosen: ReadonlySet<string>,
  prompt: string,
): GraphDocument {
  const isTarget = ({ id }: { readonly id: string }) => chosen.has(id);
  const targets = document.items.flatMap((item) =>
    item.type === "expr" && isTarget(item) ? [item.text] : [],
  );
  const left = document.items.filter((item) => !isTarget(item));
  return {
    ...document,
    items: [...left, newExprItem("", [])],
    challenge: { targets, ...(prompt.trim() && { prompt: prompt.trim() }) },
  };
}

export function ChallengeMaker({ document, analysis, userFns, onMake }: ChallengeMakerProps) {
  const candidates = document.items.filter(
    (item): item is ExprItem =>
      item.type === "expr" &&
      item.text.trim() !== "" &&
      !excluded.has(analysis.byId.get(item.id)?.kind ?? "error"),
  );
  const [chosen, setChosen] = useState<ReadonlySet<string>>(
    () => new Set(candidates.slice(0, documentLimits.targets).map(({ id }) => id)),
  );
  const [prompt, setPrompt] = useState("");
  if (candidates.length === 0) return <p>{translate("grapher.make.none")}</p>;
  const toggle = (id: string) => {
    const next = new Set(chosen);
    if (!next.delete(id)) next.add(id);
    setChosen(next);
  };
  return (
    <div className="gc-sheet">
      <p>{translate("grapher.make.intro")}</p>
      <ul className="gc-candidates">
        {candidates.map(({ id, text }) => (
          <li key={id}>
            <label className="gc-check">
              <input
                type="checkbox"
                checked={chosen.has(id)}
                disabled={!chosen.has(id) && chosen.size >= documentLimits.targets}
                onChange={() => toggle(id)}
              />
              <MathExpr text={text} userFns={userFns} />
            </label>
          </li>
        ))}
      </ul>
      <label className="gc-prompt">
        {translate("grapher.make.prompt")}
        <input
          className="field"
          value={prompt}
          maxLength={LONGEST_PROMPT}
          placeholder={translate("grapher.make.promptPh")}
          onChange={(event) => setPrompt(event.target.value)}
        />
      </label>
      <div className="gc-buttons">
        <button
          type="button"
          className="btn primary"
          disabled={chosen.size === 0}
          onClick={() => onMake(challengeOf(document, chosen, prompt))}
        >
          {translate("grapher.make.go")}
        </button>
      </div>
      <p className="gc-hint">{translate("grapher.make.note")}</p>
    </div>
  );
}
