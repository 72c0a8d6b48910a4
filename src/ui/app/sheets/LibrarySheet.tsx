/*
 * Shows the reference library in a sheet, with the panel's code fetched when it is first drawn.
 */
import { componentOnDemand } from "../../page/index.ts";
import { translate } from "../../services/translation.ts";
import { Sheet } from "../../sheet/index.ts";
import { usePage } from "../page.ts";
import "./librarySheet.css";

const LibraryPanel = componentOnDemand(async () => (await import("./LibraryPanel.tsx")).LibraryPanel);

export function LibrarySheet() {
  const { sheet, closeSheet, kind } = usePage();
  // Only these two kinds have room for a sheet beside other content; every other kind gets the
  // "full" variant.
  const isWide = kind === "wide" || kind === "tablet-portrait";
  return (
    <Sheet
      open={sheet === "library"}
      onClose={closeSheet}
      title={translate("library.title")}
      variant={isWide ? "sheet" : "full"}
      wide
      quietTitle
      className="library-sheet"
    >
      <LibraryPanel />
    </Sheet>
  );
}
