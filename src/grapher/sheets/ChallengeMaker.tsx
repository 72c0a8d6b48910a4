/*
 * Lets the user turn lines of a graph into the hidden targets of a challenge. When the sheet
 * opens, it picks the drawn lines whose target text can still be matched by a line of the graph,
 * and ticks as many as a document may have targets. The ticked ids and the prompt are local state.
 * The button combines them with the current document and hands the result to onMake, leaving the
 * original untouched.
 */
import { useState } from "react";
import { translate } from "../../ui/services/texts.ts";
import { analyzeDocument, type DocAnalysis, type ItemKind } from "../analysis/index.ts";
import { matchTargets, targetText } from "../challenge/index.ts";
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

interface Candidate extends ExprItem {
  readonly target: string;
}

const LONGEST_PROMPT = 200;

/** These draw nothing that could be matched. */
const excluded: ReadonlySet<ItemKind> = new Set(["error", "empty", "define", "value", "fndef"]);

/** The document with the chosen lines as hidden targets and an empty line in their place. */
function challengeOf(
  document: GraphDocument,
  targets: ReadonlyMap<string, string>,
  prompt: string,
): GraphDocument {
  // Lines that weren't chosen stay visible, among them definitions that the targets may refer to.
  const left = document.items.filter(({ id }) => !targets.has(id));
  // A challenge that the document already had is replaced, and a prompt of nothing but spaces is
  // left out.
  return {
    ...document,
    items: [...left, newExprItem("", [])],
    challenge: { targets: [...targets.values()], ...(prompt.trim() && { prompt: prompt.trim() }) },
  };
}

/** The lines that can be matched, each with the text of its target. */
function candidatesIn({ document, analysis, userFns }: ChallengeMakerProps): readonly Candidate[] {
  // A line without an analysis counts as an error and drops out here, which is why the lookup by
  // id further down can't come back empty.
  const drawn = document.items.flatMap((item) => {
    const isDrawn = item.type === "expr" && !excluded.has(analysis.byId.get(item.id)?.kind ?? "error");
    return isDrawn ? [{ ...item, target: targetText(item, analysis, userFns) }] : [];
  });
  // The targets are analyzed beside the remaining items only, as if every drawn line had been
  // hidden at once.
  const items = document.items.filter(({ id }) => !drawn.some((candidate) => candidate.id === id));
  const challenge = { targets: drawn.map(({ target }) => target) };
  const { targets } = analyzeDocument({ items, settings: document.settings, challenge });
  const lines = drawn.map(({ id }) => analysis.byId.get(id)!);
  const { matched } = matchTargets(targets, lines, document.view);
  // Relies on the matches being in the order of the drawn lines: the index of a line is also that
  // of its target.
  return drawn.filter((_, index) => matched[index] !== null);
}

export function ChallengeMaker(props: ChallengeMakerProps) {
  const { document, userFns, onMake } = props;
  // Worked out on the first render only, so ticking a box or typing a prompt doesn't analyze the
  // graph again. A changed document needs a new mount to get new candidates.
  const [candidates] = useState(() => candidatesIn(props));
  const [chosen, setChosen] = useState<ReadonlySet<string>>(
    () => new Set(candidates.slice(0, documentLimits.targets).map(({ id }) => id)),
  );
  const [prompt, setPrompt] = useState("");
  if (candidates.length === 0) return <p>{translate("grapher.make.none")}</p>;
  const toggle = (id: string) => {
    // React skips an update with the same object, so the set is copied before it changes.
    const next = new Set(chosen);
    // Deleting tells whether the id was there; if not, it is added.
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
          onClick={() => {
            // Going through the candidates instead of the chosen ids keeps the targets in document
            // order, whatever the order of the ticks.
            const targets = candidates.flatMap(({ id, target }) =>
              chosen.has(id) ? [[id, target] as const] : [],
            );
            onMake(challengeOf(document, new Map(targets), prompt));
          }}
        >
          {translate("grapher.make.go")}
        </button>
      </div>
      <p className="gc-hint">{translate("grapher.make.note")}</p>
    </div>
  );
}
