import { translate } from "../../ui/services/texts.ts";
import { Sheet } from "../../ui/sheet/index.ts";

/** Megabytes that the advanced engine's files have together. */
const DOWNLOAD_SIZE = 17;

export interface ConsentSheetProps {
  readonly isOpen: boolean;
  readonly onAccept: () => void;
  readonly onCancel: () => void;
}

/** Nobody gets a download of this size without having asked for it. */
export function ConsentSheet({ isOpen, onAccept, onCancel }: ConsentSheetProps) {
  return (
    <Sheet open={isOpen} onClose={onCancel} title={translate("adv.consentTitle")}>
      <p>{translate("adv.consentBody", { mb: DOWNLOAD_SIZE })}</p>
      <p className="nb-intro">{translate("adv.consentOffline")}</p>
      <div className="nb-buttons">
        <button type="button" className="btn primary" onClick={onAccept}>
          {translate("adv.consentOk")}
        </button>
        <button type="button" className="btn" onClick={onCancel}>
          {translate("adv.cancel")}
        </button>
      </div>
    </Sheet>
  );
}
