/*
 * Puts a choice between flat graphs and graphs in space above the gallery. The owner holds the
 * chosen tab, and the props that aren't about tabs pass through to the flat gallery unchanged.
 * Switching tabs unmounts that gallery, so its search and category start afresh, while an open
 * lesson is kept by the owner.
 */
import type { ComponentType } from "react";
import { ChoiceGroup } from "../../ui/controls/index.ts";
import { translate } from "../../ui/services/texts.ts";
import { GraphExamplesGallery, type GraphExamplesGalleryProps } from "./GraphExamplesGallery.tsx";

export type GraphsTab = "2d" | "3d";

export interface GraphsPanelProps extends GraphExamplesGalleryProps {
  readonly tab: GraphsTab;
  readonly onTab: (tab: GraphsTab) => void;
  /** The gallery of graphs in space; without it there is nothing to choose between. */
  readonly Graphs3D?: ComponentType;
}

/** The content of the sheet "Graphs". */
export function GraphsPanel({ tab, onTab, Graphs3D, ...gallery }: GraphsPanelProps) {
  // Comes before `tab` is looked at, so a "3d" left over from another model still shows the flat
  // gallery.
  if (!Graphs3D) return <GraphExamplesGallery {...gallery} />;
  return (
    <>
      <ChoiceGroup
        className="segments"
        label={translate("graphs.title")}
        values={["2d", "3d"]}
        chosen={tab}
        onChoose={onTab}
      >
        {(value) => translate(`graphs.tab.${value}`)}
      </ChoiceGroup>
      {tab === "3d" ? <Graphs3D /> : <GraphExamplesGallery {...gallery} />}
    </>
  );
}
