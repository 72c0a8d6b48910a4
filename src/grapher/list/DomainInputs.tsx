/*
 * Shows two small fields for where the parameter of a parametric or polar line begins and ends,
 * and nothing for other lines. The parameter's letter is settled first, since without one there is
 * nothing to edit. The texts then come from the domain stored in the item or, failing that, from
 * the range in the analysis. An edit goes back through the list as a new domain, and the next
 * analysis feeds the fields again.
 */
import { translate } from "../../ui/services/texts.ts";
import { type ItemAnalysis, readLine } from "../analysis/index.ts";
import { formatPiMultiple } from "../describe/index.ts";
import type { ExprItem } from "../document/graphDocument.ts";
import { documentLimits } from "../document/normalizeGraphDoc.ts";
import type { RowList } from "./listControl.ts";
import { typedNumber } from "./typedNumber.ts";

interface DomainInputsProps {
  readonly item: ExprItem;
  readonly analysis: ItemAnalysis;
  readonly list: RowList;
}

function domainOf({ domain }: ExprItem, { kind, range, thetaScale }: ItemAnalysis) {
  // What the user typed wins, even if it can't be read, so the fields keep showing it.
  if (domain) return domain;
  const isInDegrees = kind === "polar" && thetaScale !== undefined && thetaScale !== 1;
  // Without a range the fields show one full turn, as 360 when a polar line has a scale other than
  // 1.
  if (!range) return { min: "0", max: isInDegrees ? "360" : "2π" };
  // The typographic minus becomes the plain hyphen of a keyboard, so the text can be edited.
  const [min, max] = range.map((end) => formatPiMultiple(end, !isInDegrees).replace("−", "-"));
  return { min: min!, max: max! };
}

/** The parameter whose range can be chosen, also while the chosen one can't be read. */
function parameterOf({ text }: ExprItem, { kind, error }: ItemAnalysis, { userFns }: RowList) {
  // With this error the letter comes from reading the text again: a relation gives θ, everything
  // else t. Returning nothing would take away the fields needed to correct the range.
  if (error?.key === "grapher.err.domain") return readLine(text, userFns).node?.k === "rel" ? "θ" : "t";
  return kind === "polar" ? "θ" : kind === "param" ? "t" : undefined;
}

/** Where the parameter of a parametric or polar line begins and ends. */
export function DomainInputs({ item, analysis, list }: DomainInputsProps) {
  const v = parameterOf(item, analysis, list);
  if (!v) return null;
  const domain = domainOf(item, analysis);
  // An edit stores both ends: changing only the max of a derived 0 to 2π also stores "0" as the
  // min.
  const field = (end: "min" | "max", label: string) => (
    <input
      className="field"
      value={domain[end]}
      maxLength={documentLimits.cell}
      spellCheck={false}
      autoCapitalize="off"
      autoComplete="off"
      aria-label={label}
      onChange={(event) =>
        list.update(item.id, { domain: { ...domain, [end]: typedNumber(event.target) } }, true)
      }
    />
  );
  return (
    <div className="gc-domain" dir="ltr" onPointerDown={(event) => event.stopPropagation()}>
      {field("min", translate("grapher.domainMin", { v }))}
      <span className="gc-domain-name">
        ≤ <i>{v}</i> ≤
      </span>
      {field("max", translate("grapher.domainMax", { v }))}
    </div>
  );
}
