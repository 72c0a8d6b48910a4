/*
 * Shows the document as a link to copy, to send from the native app or to scan. The link is
 * encoded asynchronously, so the sheet first renders with an empty one, which disables the buttons
 * and hides the code. When the link arrives, its length decides what follows: up to and including
 * 1400 characters it is drawn as a QR code, and from 1401 on a hint takes the code's place.
 */
import { useEffect, useState } from "react";
import { QrCode } from "../../teaching/index.ts";
import { copyText } from "../../ui/services/clipboard.ts";
import { isNativeApp } from "../../ui/services/platform.ts";
import { shareText } from "../../ui/services/sharing.ts";
import { translate } from "../../ui/services/texts.ts";
import type { GraphDocument } from "../document/graphDocument.ts";
import { buildGraphLink, encodeGraphLink } from "../share/index.ts";

interface ShareSheetProps {
  readonly document: GraphDocument;
  readonly showToast: (text: string) => void;
}

/** A longer link makes a code too fine for a board. */
const LONGEST_IN_CODE = 1400;

/** The link to a document; empty until it is ready. */
function useGraphLink(document: GraphDocument): string {
  const [link, setLink] = useState("");
  useEffect(() => {
    // Belongs to this run of the effect alone. The cleanup sets it when the document changes or
    // the sheet closes, so a slow encoding of an earlier document cannot replace the link of a
    // later one.
    let isOld = false;
    // Clears the link of the previous document at once. Otherwise it could still be copied while
    // the new one is being encoded.
    setLink("");
    encodeGraphLink(document).then((payload) => {
      if (!isOld) setLink(buildGraphLink(payload));
    });
    return () => {
      isOld = true;
    };
  }, [document]);
  return link;
}

/** The whole graph as a link. */
export function ShareSheet({ document, showToast }: ShareSheetProps) {
  const link = useGraphLink(document);
  // Waits for the result before showing a message, because copying can fail; false leads to the
  // failure text.
  const copy = async () => {
    const isCopied = await copyText(link);
    showToast(translate(isCopied ? "grapher.share.copied" : "grapher.share.copyFailed"));
  };
  return (
    <div className="gc-sheet">
      <p>{translate("grapher.share.intro")}</p>
      <input
        className="field gc-link"
        readOnly
        dir="ltr"
        value={link}
        aria-label={translate("grapher.share.link")}
        onFocus={(event) => event.target.select()}
      />
      <div className="gc-buttons">
        <button type="button" className="btn primary" disabled={link === ""} onClick={copy}>
          {translate("grapher.share.copy")}
        </button>
        {isNativeApp() && (
          <button
            type="button"
            className="btn"
            disabled={link === ""}
            onClick={() => shareText(document.title || translate("grapher.title"), link)}
          >
            {translate("grapher.share.send")}
          </button>
        )}
      </div>
      {link !== "" && link.length <= LONGEST_IN_CODE && (
        <div className="gc-code">
          <QrCode text={link} label={translate("grapher.share.qr")} />
          <p className="gc-hint">{translate("grapher.share.qrHint")}</p>
        </div>
      )}
      {link.length > LONGEST_IN_CODE && <p className="gc-hint">{translate("grapher.share.tooLongQr")}</p>}
      <p className="gc-hint">{translate("grapher.share.private")}</p>
    </div>
  );
}
