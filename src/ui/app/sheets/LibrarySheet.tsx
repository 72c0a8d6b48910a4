import ReferenceLibrary from "../../../reference/index.ts";
import { translate } from "../../services/translation.ts";
import { Sheet } from "../../sheet/index.ts";
import { usePage } from "../page.ts";
import "./librarySheet.css";

/** The reference library; what it computes goes to the calculator in use. */
export function LibrarySheet() {
  const { sheet, closeSheet, kind, calculate, exam } = usePage();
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
      <ReferenceLibrary onCalculate={calculate} hideExamLabs={exam !== null} />
    </Sheet>
  );
}
