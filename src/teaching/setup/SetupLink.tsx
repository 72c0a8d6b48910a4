/*
 * Presents a finished setup link as a QR code, as text, and through buttons that copy, share or
 * project it. `SetupLink` holds the state of the projector sheet and passes its own props on to
 * `ProjectorCard`, so both show the same link. Whether `fitsQrCode` accepts the link decides
 * between the projector button and a note that it is too long for a code.
 */
import { useEffect, useRef, useState } from "react";
import { WholeFormulas } from "../../ui/math/WholeFormulas.tsx";
import { copyText } from "../../ui/services/clipboard.ts";
import { modelName } from "../../ui/services/modelNames.ts";
import { translate } from "../../ui/services/texts.ts";
import { Sheet } from "../../ui/sheet/index.ts";
import { fitsQrCode } from "../qr/encodeQr.ts";
import QrCode from "../qr/QrCode.tsx";

/**
 * Milliseconds for which the copy button says that it has copied.
 */
const copiedTime = 1800;

interface SetupLinkProps {
  readonly link: string;
  readonly model: string;
  readonly title: string | undefined;
}

function CopyButton({ link }: Pick<SetupLinkProps, "link">) {
  const [isCopied, setCopied] = useState(false);
  // The time runs from the moment `isCopied` turns true. A second successful press after 1000 ms
  // changes no state, so the label still goes back at 1800 ms. The cleanup stops the timer if the
  // button goes away first.
  useEffect(() => {
    if (!isCopied) return;
    const timer = setTimeout(() => setCopied(false), copiedTime);
    return () => clearTimeout(timer);
  }, [isCopied]);
  // `copyText` tells whether it worked, and the label changes just on success.
  return (
    <button type="button" className="btn" onClick={async () => setCopied(await copyText(link))}>
      <span aria-live="polite">{translate(isCopied ? "io.copied" : "teacher.setup.copy")}</span>
    </button>
  );
}

/** Large enough to be scanned from the last row. */
function ProjectorCard({ link, model, title, onClose }: SetupLinkProps & { readonly onClose: () => void }) {
  const close = useRef<HTMLButtonElement>(null);
  // Below a large code, the button would scroll the title away.
  useEffect(() => close.current?.focus({ preventScroll: true }), []);
  // The address is shortened for display alone: a link of 81 characters shows its first 77 and an
  // ellipsis, while the code holds the whole link.
  return (
    <div className="projector-card">
      <h2 dir="auto">
        <WholeFormulas>{title ?? translate("teacher.setup.scanTitle")}</WholeFormulas>
      </h2>
      <p>{translate("teacher.setup.scanSub", { model: modelName(model) })}</p>
      <QrCode text={link} size="100%" label={translate("teacher.setup.qrAria")} />
      <p className="setup-address" dir="ltr">
        {link.length > 80 ? `${link.slice(0, 77)}…` : link}
      </p>
      <button ref={close} type="button" className="btn" onClick={onClose}>
        {translate("common.close")}
      </button>
    </div>
  );
}

/** The finished link, and the ways to give it to a class. */
export function SetupLink(props: SetupLinkProps) {
  const { link } = props;
  const hasCode = fitsQrCode(link);
  const [isProjected, setProjected] = useState(false);
  // Browsers allow sharing only in answer to a press, so nothing should be awaited before
  // `navigator.share`. It rejects when the person closes the dialog, and that needs no message.
  const share = async () => {
    try {
      await navigator.share({ title: translate("teacher.setup.title"), url: link });
    } catch {
      // Called off.
    }
  };
  return (
    <div className="setup-link">
      <QrCode text={link} size={176} label={translate("teacher.setup.qrAria")} />
      <div>
        <p className="setup-address" dir="ltr">
          {link}
        </p>
        <div className="setup-buttons">
          <CopyButton link={link} />
          {"share" in navigator && (
            <button type="button" className="btn" onClick={share}>
              {translate("grapher.share.link")}
            </button>
          )}
          {hasCode && (
            <button type="button" className="btn" onClick={() => setProjected(true)}>
              {translate("teacher.setup.projector")}
            </button>
          )}
        </div>
        {!hasCode && <p className="setup-note">{translate("grapher.share.tooLongQr")}</p>}
      </div>
      <p className="setup-note">{translate("teacher.setup.hint")}</p>
      <Sheet
        open={isProjected}
        onClose={() => setProjected(false)}
        title={translate("teacher.setup.projector")}
        variant="full"
        hideHeader
      >
        <ProjectorCard {...props} onClose={() => setProjected(false)} />
      </Sheet>
    </div>
  );
}
