/*
 * Shows a math cell line by line: the typed input, one output, then notes, hints and perhaps a
 * button that hands the cell to the advanced engine. LineOutput chooses the output and LineView
 * sets the rest around it. `adv` is handed down unchanged from the top; without it that button
 * doesn't appear.
 */
import { doneExpr } from "../../cas/index.ts";
import { translate } from "../../ui/services/texts.ts";
import type { MathLine } from "../evaluate/cellOutput.ts";
import { withTypedNumbers } from "../numberText.ts";
import { AdvancedLineOutput, type AdvancedLineUi } from "./AdvancedLineOutput.tsx";
import { advNoteMessage } from "./advancedTexts.ts";
import { Hints } from "./Hints.tsx";
import { LineError } from "./LineError.tsx";
import { Result } from "./Result.tsx";
import { TableView } from "./TableView.tsx";
import { TypedMath } from "./TypedMath.tsx";
import { ValueView } from "./ValueView.tsx";

interface LineProps {
  readonly line: MathLine;
  readonly showApprox: boolean;
  readonly adv?: AdvancedLineUi;
}

/**
 * The order of the checks decides what is seen when a line has several results: an error wins over
 * everything, then the advanced engine's state, then a table, then a value. A line with none of
 * them shows no output.
 */
function LineOutput({ line, showApprox, adv }: LineProps) {
  const { error, table, value } = line;
  if (line.adv && error === undefined)
    return <AdvancedLineOutput l={line} ui={adv} showApprox={showApprox} />;
  if (error !== undefined) return <LineError>{error}</LineError>;
  if (table) return <TableView {...table} />;
  // `doneExpr` is recognised by identity and marks a definition. The check has to come before
  // Result, which would otherwise show the marker as a value.
  if (value === doneExpr)
    return <p className="nb-done">{translate("nb.defined", { name: line.stored ?? "" })}</p>;
  if (!value) return null;
  return (
    <Result line={line} showApprox={showApprox}>
      <ValueView e={value} />
    </Result>
  );
}

/** Numbers side by side are multiplied, which 12 500, 2 1/2 and 5⁻2 don't tell by themselves. */
const withProducts = (input: string): string =>
  withTypedNumbers(input).replace(/"[^"]*"|(?<=\d)\s+(?=\.?\d)/g, (found) =>
    found.startsWith('"') ? found : "*",
  );

function LineView(props: LineProps) {
  const { line, adv } = props;
  // Only a finished computation has its notes shown; in the other states the list is empty.
  const notes = line.adv?.status === "done" ? (line.adv.notes ?? []) : [];
  return (
    <div className="nb-line">
      <div className="nb-in">
        <TypedMath text={withProducts(line.input)} />
      </div>
      <LineOutput {...props} />
      {line.note !== undefined && <p className="nb-note">{line.note}</p>}
      {notes.map((code) => (
        <p key={code} className="nb-note">
          {advNoteMessage(code)}
        </p>
      ))}
      <Hints hints={line.hints} />
      {line.suggest && adv?.onTry && (
        <button type="button" className="nb-try" onClick={adv.onTry}>
          {translate("adv.try")}
        </button>
      )}
    </div>
  );
}

export interface MathLinesViewProps {
  readonly lines: readonly MathLine[];
  readonly showApprox: boolean;
  readonly adv?: AdvancedLineUi;
}

/** What a math cell has computed, line by line. */
export function MathLinesView({ lines, showApprox, adv }: MathLinesViewProps) {
  // An empty cell leaves no wrapper element behind.
  if (lines.length === 0) return null;
  return (
    <div className="nb-lines">
      {lines.map((line, index) => (
        <LineView key={index} line={line} showApprox={showApprox} adv={adv} />
      ))}
    </div>
  );
}
