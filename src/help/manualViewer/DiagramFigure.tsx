/*
 * Shows a diagram of a manual as a figure, with a drawing chosen by the diagram's kind and the
 * caption below it. Stacks, timelines and keymaps have components of their own, while a flow is
 * simple enough to be an ordered list here.
 */
import { ManualRichText } from "../ManualRichText.tsx";
import type { ManualDiagram } from "../records.ts";
import { KeymapDiagram } from "./KeymapDiagram.tsx";
import { StackDiagram } from "./StackDiagram.tsx";
import { TimelineDiagram } from "./TimelineDiagram.tsx";
import { WideContent } from "./WideContent.tsx";

export interface DiagramFigureProps {
  readonly model: string;
  readonly diagram: ManualDiagram;
}

function Diagram({ model, diagram }: DiagramFigureProps) {
  switch (diagram.kind) {
    case "stack":
      return (
        <WideContent>
          <StackDiagram model={model} diagram={diagram} />
        </WideContent>
      );
    case "timeline":
      return (
        <WideContent>
          <TimelineDiagram model={model} diagram={diagram} />
        </WideContent>
      );
    // `KeymapDiagram` wraps only its drawing in `WideContent`, so its list of keys stays outside.
    // It takes the caption as well, for the drawing's accessible name; the visible caption still
    // comes from `DiagramFigure`.
    case "keymap":
      return <KeymapDiagram model={model} diagram={diagram} caption={diagram.caption} />;
    case "flow":
      return (
        <ol className="hm-flow">
          {diagram.steps.map((text, index) => (
            <li key={index}>
              <ManualRichText model={model} text={text} />
            </li>
          ))}
        </ol>
      );
  }
}

export function DiagramFigure({ model, diagram }: DiagramFigureProps) {
  return (
    <figure className={`hm-dg hm-dg-${diagram.kind}`}>
      <Diagram model={model} diagram={diagram} />
      <figcaption>
        <ManualRichText model={model} text={diagram.caption} />
      </figcaption>
    </figure>
  );
}
