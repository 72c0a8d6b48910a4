/*
 * Connects the gallery to the key-by-key player: an example is offered for playing when
 * `showMeMethod` finds a method for it on the model that `showMeModel` picks. The same lookup
 * serves the offer and the click, so the two agree.
 */
import type { Method } from "../../help/index.ts";
import { GraphsPanel, type GraphsPanelProps } from "./GraphsPanel.tsx";
import type { GraphExample } from "./graphExamples.ts";
import { showMeMethod, showMeModel } from "./showMe.ts";

export interface PlayableGraphsProps extends Omit<GraphsPanelProps, "canShow" | "onShow"> {
  /** The model in use. */
  readonly model: string;
  readonly onPlay: (method: Method) => void;
}

/** The gallery with examples that can be plotted key by key. */
export function PlayableGraphs({ model, onPlay, ...panel }: PlayableGraphsProps) {
  const methodOf = ({ spec }: GraphExample) => showMeMethod(showMeModel(model), spec);
  const show = (example: GraphExample) => {
    const method = methodOf(example);
    if (method) onPlay(method);
  };
  return <GraphsPanel {...panel} canShow={(example) => methodOf(example) !== null} onShow={show} />;
}
