/*
 * Draws two lists of cards, one of starter examples and one of match challenges, through the same
 * card component. A click builds a document from the card's graph and hands it to the caller with
 * the translated title; opening it is the caller's part. No state is kept here.
 */
import { GraphTargetIcon } from "../../ui/icons/index.ts";
import { translate } from "../../ui/services/texts.ts";
import type { GraphDocument } from "../document/graphDocument.ts";
import { type BuiltInGraph, matchChallenges, starterExamples } from "./builtInGraphs.ts";

interface ExamplesSheetProps {
  readonly onOpen: (document: GraphDocument, name: string) => void;
}

interface CardProps extends ExamplesSheetProps {
  readonly graph: BuiltInGraph;
  /**
   * The second line of the card: an example's description, or for a challenge the number of its
   * outlines.
   */
  readonly hint: string;
}

function Card({ graph, hint, onOpen }: CardProps) {
  // Translated once and used twice, so the name handed to onOpen is the one on the card. The
  // document itself is built in the click handler and not while rendering, so a second click gives
  // a new document instead of the one already opened.
  const name = translate(graph.title);
  return (
    <li>
      <button type="button" className="card-button" onClick={() => onOpen(graph.build(), name)}>
        <strong>{name}</strong>
        <span>{hint}</span>
      </button>
    </li>
  );
}

/** Graphs to start from, and outlines to match. */
export function ExamplesSheet({ onOpen }: ExamplesSheetProps) {
  return (
    <div className="gc-sheet">
      <h3>{translate("grapher.ex.title")}</h3>
      <ul className="gc-cards">
        {starterExamples.map((graph) => (
          <Card key={graph.id} graph={graph} hint={translate(graph.description)} onOpen={onOpen} />
        ))}
      </ul>
      <h3>
        <GraphTargetIcon />
        {translate("grapher.ch.title")}
      </h3>
      <p>{translate("grapher.ch.intro")}</p>
      <ul className="gc-cards">
        {matchChallenges.map((graph) => (
          <Card
            key={graph.id}
            graph={graph}
            hint={translate("grapher.ch.count", { n: graph.targets.length })}
            onOpen={onOpen}
          />
        ))}
      </ul>
    </div>
  );
}
