import { componentOnDemand } from "../../ui/page/index.ts";
import { translate } from "../../ui/services/texts.ts";
import { Sheet } from "../../ui/sheet/index.ts";
import type { HelpSheetProps } from "../sheet/HelpSheet.tsx";

const HelpSheet = componentOnDemand(async () => {
  // The guides' titles come with it, or they would be English at first.
  const titles = import("../guideTexts.ts").then(({ loadGuideTranslations }) => loadGuideTranslations());
  const [sheet] = await Promise.all([import("../sheet/HelpSheet.tsx"), titles]);
  return sheet.HelpSheet;
});

export interface HelpDialogProps extends HelpSheetProps {
  readonly wide: boolean;
  readonly onClose: () => void;
}

/** The help centre over the calculator. */
export function HelpDialog({ wide, onClose, ...help }: HelpDialogProps) {
  return (
    <Sheet open onClose={onClose} title={translate("help.title")} variant={wide ? "sheet" : "full"} wide>
      <HelpSheet {...help} />
    </Sheet>
  );
}
