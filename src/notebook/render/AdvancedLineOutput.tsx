import type { ReactNode } from "react";
import { translate } from "../../ui/services/texts.ts";
import type { AdvDone, MathLine } from "../evaluate/cellOutput.ts";
import { advErrorMessage } from "./advancedTexts.ts";
import { LineError } from "./LineError.tsx";
import { latexInOwnWords } from "./ownWords.ts";
import { Result } from "./Result.tsx";
import { ValueView } from "./ValueView.tsx";

/** What the owner of the views supplies to lines that the advanced engine computes. */
export interface AdvancedLineUi {
  readonly renderTex?: (tex: string) => ReactNode;
  /** False until the person starts the engine. */
  readonly isEnabled?: boolean;
  /** Set while the engine, started by the person, is loading. */
  readonly loading?: "runtime" | "packages" | "start";
  /** Whether the request is queued or running. */
  readonly busy?: (key: string) => boolean;
  /** Runs the line's cell. */
  readonly onRun?: () => void;
  /** Lets the advanced engine compute the line's cell. */
  readonly onTry?: () => void;
}

/** Marks what the advanced engine has computed. */
export function AdvancedBadge() {
  return (
    <span className="nb-adv-badge" title={translate("adv.badgeTitle")}>
      {translate("adv.badge")}
    </span>
  );
}

export function Working({ children }: { readonly children: ReactNode }) {
  return (
    <p className="nb-working" role="status">
      <span className="spinner" aria-hidden="true" />
      {children}
    </p>
  );
}

/** Stands in the place of what needs a value that the advanced engine is still computing, or will once it runs. */
export function WaitingNote({ isEnabled = true }: Pick<AdvancedLineUi, "isEnabled">) {
  return <p className="nb-note">{translate(isEnabled ? "adv.waiting" : "adv.pending")}</p>;
}

interface OutputProps {
  readonly l: MathLine;
  readonly ui?: AdvancedLineUi;
  readonly showApprox: boolean;
}

function UnfinishedLine({
  requestKey,
  ui = {},
}: {
  readonly requestKey?: string;
  readonly ui?: AdvancedLineUi;
}) {
  if (ui.loading) return <Working>{translate(`adv.loading.${ui.loading}`)}</Working>;
  if (requestKey === undefined) return <WaitingNote isEnabled={ui.isEnabled} />;
  if (ui.busy?.(requestKey)) return <Working>{translate("adv.computing")}</Working>;
  if (!ui.onRun) return <p className="nb-note">{translate("adv.pending")}</p>;
  return (
    <button type="button" className="nb-try" onClick={ui.onRun}>
      {translate("adv.runThis")}
    </button>
  );
}

function drawResult(
  { tex, preferTex }: AdvDone,
  { value }: MathLine,
  ui: AdvancedLineUi | undefined,
): ReactNode {
  const latex = latexInOwnWords(tex);
  if (preferTex && latex !== "" && ui?.renderTex) return ui.renderTex(latex);
  return value ? <ValueView e={value} /> : <code className="nb-tex-source">{latex}</code>;
}

/** How far the advanced engine is with a line, or what it has found. */
export function AdvancedLineOutput({ l, ui, showApprox }: OutputProps) {
  const { adv } = l;
  switch (adv?.status) {
    case "error":
      return <LineError>{advErrorMessage(adv)}</LineError>;
    case "pending":
      return <UnfinishedLine requestKey={adv.key} ui={ui} />;
    case "waiting":
      return <UnfinishedLine ui={ui} />;
    case "done":
      return (
        <Result line={l} showApprox={showApprox} badge={<AdvancedBadge />}>
          {drawResult(adv, l, ui)}
        </Result>
      );
    default:
      return null;
  }
}
