/*
 * Shows one sheet for three sheet names: "import", "export" and "programs" each open it on their
 * own tab. `Exchange` hands the machine in use to the fetched panel and connects its changes,
 * messages and offers to go back with the page.
 */
import { componentOnDemand } from "../../page/index.ts";
import { modelName } from "../../services/modelNames.ts";
import { translate } from "../../services/translation.ts";
import { Sheet } from "../../sheet/index.ts";
import { offerReturn } from "../offerReturn.ts";
import { type ExchangeTab, type SheetName, usePage, useScreen, useShownCalculator } from "../page.ts";

const IoSheet = componentOnDemand(
  async () => (await import("../../../teaching/transfer/sheet/IoSheet.tsx")).IoSheet,
);

function Exchange({ tab }: { readonly tab: ExchangeTab }) {
  // A tab is also a sheet name, so `openSheet` serves as the tab switch: going from "import" to
  // "export" changes `sheet`, and the sheet stays open.
  const { openSheet, exam, showToast } = usePage();
  const calculator = useShownCalculator();
  const { machine, modelId, refresh } = calculator;
  const screen = useScreen();
  // There may be no machine or screen yet; the hooks above must run before this return.
  if (!machine || !screen) return null;
  return (
    <IoSheet
      machine={machine}
      modelId={modelId}
      modelName={modelName(modelId)}
      screen={screen}
      tab={tab}
      onTab={openSheet}
      locked={exam !== null}
      onChanged={refresh}
      toast={showToast}
      offerReturn={(before, text) => offerReturn(calculator, before, text, showToast)}
    />
  );
}

const isExchangeTab = (sheet: SheetName | null): sheet is ExchangeTab =>
  sheet === "import" || sheet === "export" || sheet === "programs";

/** Moves lists and programs in and out of the machine in use. */
export function DataSheet() {
  const { sheet, closeSheet } = usePage();
  return (
    <Sheet open={isExchangeTab(sheet)} onClose={closeSheet} title={translate("io.title")} wide>
      {isExchangeTab(sheet) && <Exchange tab={sheet} />}
    </Sheet>
  );
}
