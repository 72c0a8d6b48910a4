/*
 * Fills the reference library with the page's graph links and sends its calculations to the
 * calculator. A calculation is handed over as a function, which `calculate` runs once the
 * calculator is ready, on another model if the library names one. Without an angle unit it counts
 * as "RAD".
 */
import ReferenceLibrary, { type LibraryLink } from "../../../reference/index.ts";
import { GraphsIcon, isFeatureAllowed } from "../../../teaching/index.ts";
import { GraphPageIcon } from "../../icons/index.ts";
import { translate } from "../../services/texts.ts";
import { usePage } from "../page.ts";
import { sendCalculation } from "./sendCalculation.ts";

/** The ways from the library to drawn graphs. */
function useGraphLinks(): readonly LibraryLink[] {
  const { exam, openGraphs, closeSheet } = usePage();
  // During an exam that forbids example graphs all three links go, the one to the graph page
  // included.
  if (!isFeatureAllowed("graphExamples", exam)) return [];
  return [
    {
      id: "graphs-2d",
      name: translate("graphs.tab.2d"),
      note: translate("graphs.card2d"),
      icon: <GraphsIcon />,
      open: () => openGraphs("2d"),
    },
    {
      id: "graphs-3d",
      name: translate("graphs.tab.3d"),
      note: translate("graphs.card3d"),
      icon: "xyz",
      open: () => openGraphs("3d"),
    },
    {
      id: "graph-canvas",
      name: translate("topbar.graph"),
      note: translate("graphs.cardCanvas"),
      icon: <GraphPageIcon />,
      // This link leads to a page by its hash and opens no other sheet, so it has to close the
      // library itself.
      open: () => {
        closeSheet();
        location.hash = "graph";
      },
    },
  ];
}

/** The reference library; what it computes goes to the calculator in use. */
export function LibraryPanel() {
  const { calculate, exam } = usePage();
  const links = useGraphLinks();
  return (
    <ReferenceLibrary
      links={links}
      onCalculate={(expression, model, angle = "RAD") =>
        calculate((calculator) => sendCalculation(calculator, expression, angle), model)
      }
      hideExamLabs={exam !== null}
    />
  );
}
