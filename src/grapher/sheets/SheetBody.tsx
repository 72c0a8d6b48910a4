/*
 * Chooses the sheet for a name and connects its callbacks to the page control. The sheets get
 * plain data and callbacks, while opening, saving, leaving and messages run through the page
 * object. Only the menu has state here, a copy of the list of saved graphs, which has to be
 * refreshed after each save and deletion. Some callbacks take several steps whose order matters,
 * such as making a challenge or going to the calculator.
 */
import { useState } from "react";
import { translate } from "../../ui/services/texts.ts";
import { leaveGraphHandoff } from "../document/graphHandoff.ts";
import { newGraphDoc } from "../document/items.ts";
import { deleteSavedGraph, listSavedGraphs } from "../document/storedGraphs.ts";
import { openGraphFile, saveGraphFile, saveGraphPicture } from "../page/graphFiles.ts";
import { leaveForCalculator, type PageControl, type SheetName } from "../page/pageControl.ts";
import { ChallengeMaker } from "./ChallengeMaker.tsx";
import { ExamplesSheet } from "./ExamplesSheet.tsx";
import { GraphMenu } from "./GraphMenu.tsx";
import { HandheldSheet } from "./HandheldSheet.tsx";
import { ShareSheet } from "./ShareSheet.tsx";
import "../../ui/controls/sheetButtons.css";
import "./sheets.css";

interface BodyProps {
  readonly page: PageControl;
}

function MenuBody({ page }: BodyProps) {
  // The menu reports settings as partial fields. They are spread over document.settings below, so
  // switching the grid leaves the axes and the angle unit as they were.
  const { work, document, canvas, savedKey, openSheet, showToast } = page;
  // The function itself is passed and not its result, so the list is read once when the menu
  // appears and not on each render.
  const [saved, setSaved] = useState(listSavedGraphs);
  const importFile = async () => {
    try {
      // An empty result opens nothing and shows no message. Anything thrown while reading or
      // opening ends in the message below.
      const opened = await openGraphFile();
      if (opened) page.open(opened, translate("grapher.menu.imported"));
    } catch {
      showToast(translate("grapher.menu.importBad"));
    }
  };
  // Shared by the file and picture exports. The message appears only if saving resolves to
  // something truthy; a rejection is turned into false, so it shows nothing and does not escape as
  // an unhandled one.
  const toastAfter = async (saving: Promise<unknown>, text: string) => {
    if (await saving.catch(() => false)) showToast(text);
  };
  return (
    <GraphMenu
      document={document}
      saved={saved}
      savedKey={savedKey}
      onSettings={(fields) => work.change({ settings: { ...document.settings, ...fields } })}
      onNew={() => page.open(newGraphDoc())}
      onSave={() => {
        // Saving comes first, because the list read on the next line has to include the new entry.
        page.save();
        setSaved(listSavedGraphs());
      }}
      onOpenSaved={(entry) => page.open(entry.doc, undefined, entry)}
      onDeleteSaved={(key) => {
        // The deletion returns the list to show, so it need not be read again.
        setSaved(deleteSavedGraph(key));
        // Deleting the entry that the page is on must also release the page from it; deleting
        // another entry leaves the page alone.
        if (key === savedKey) page.leavePlace();
      }}
      onExport={() => toastAfter(saveGraphFile(document), translate("grapher.menu.exported"))}
      onImport={importFile}
      onImage={() =>
        toastAfter(
          saveGraphPicture(document, canvas.current?.picture() ?? Promise.resolve(null)),
          translate("grapher.menu.imageSaved"),
        )
      }
      onMakeChallenge={() => openSheet("make")}
      onHandheld={() => openSheet("handheld")}
      onExamples={() => openSheet("examples")}
    />
  );
}

/** What the page's sheets hold. */
export function SheetBody({ name, page }: BodyProps & { readonly name: SheetName }) {
  const { document, analysis, userFns, showToast } = page;
  switch (name) {
    case "examples":
      return (
        <ExamplesSheet
          onOpen={(opened, title) => page.open(opened, translate("grapher.ex.opened", { name: title }))}
        />
      );
    case "share":
      return <ShareSheet document={document} showToast={showToast} />;
    case "make":
      return (
        <ChallengeMaker
          document={document}
          analysis={analysis}
          userFns={userFns}
          onMake={(made) => {
            // The challenge is started before the share sheet opens, as that sheet makes its link
            // from the page's document.
            page.startChallenge(made);
            page.openSheet("share");
            showToast(translate("grapher.make.made"));
          }}
        />
      );
    case "handheld":
      return (
        <HandheldSheet
          document={document}
          analysis={analysis}
          userFns={userFns}
          onOpen={(spec) => {
            // The graph is left for the calculator before the page is; in the other order, leaving
            // would begin with nothing handed over.
            leaveGraphHandoff(spec);
            leaveForCalculator();
          }}
        />
      );
    case "menu":
      return <MenuBody page={page} />;
  }
}
