/*
 * Lists the constants with symbol, name, value and unit, and a button that passes the constant's
 * id to the caller, who decides what inserting means. The button shows the id in square brackets,
 * the form in which the calculator's examples write a constant, such as [c].
 */
import { TexMath } from "../../../ui/math/TexMath.tsx";
import { labText } from "../../strings/labText.ts";
import { formatLabNumber } from "../../widgets/index.ts";
import { CONSTANTS, type ConstantId } from "./constants.ts";
import "./units.css";

/**
 * The symbol is hidden from screen readers because the name follows it. Symbol and value run left
 * to right on right-to-left pages, too.
 */
export function ConstantsList({ onInsert }: { readonly onInsert: (id: ConstantId) => void }) {
  return (
    <>
      <p className="lab-note">{labText("lab.const.note")}</p>
      <ul className="units-constants">
        {CONSTANTS.map(({ id, tex, v, unit, exact }) => (
          <li key={id}>
            <span className="units-symbol" dir="ltr" aria-hidden="true">
              <TexMath latex={tex} />
            </span>
            <div>
              {/* Without a blank, Arabic letters join across the two. */}
              <strong>{labText(`lab.const.${id}`)}</strong>{" "}
              {exact && <span className="badge">{labText("lab.const.exact")}</span>}
              <br />
              <span className="units-value" dir="ltr">
                {formatLabNumber(v, 15)} {unit}
              </span>
            </div>
            <button type="button" className="lab-chip" onClick={() => onInsert(id)}>
              {labText("lab.const.insert", { s: `[${id}]` })}
            </button>
          </li>
        ))}
      </ul>
    </>
  );
}
