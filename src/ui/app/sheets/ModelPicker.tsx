/*
 * Lists the registered models under their families and reports the id of the one that is pressed.
 * It holds no choice of its own: the caller passes the current id and decides in `onPick` what a
 * press does.
 */
import type { ModelFamily } from "../../../packs/pack.ts";
import { type ModelInfo, modelRegistry } from "../../../packs/registry.ts";
import { CheckIcon } from "../../icons/index.ts";
import { modelDescription, modelName, modelStatus } from "../../services/modelNames.ts";
import { translate } from "../../services/translation.ts";
import { FAMILIES } from "../settings.ts";
import "./modelPicker.css";

export interface ModelPickerProps {
  readonly current: string;
  readonly onPick: (id: string) => void;
  /** Models to leave out. */
  readonly hidden?: readonly string[];
}

/**
 * A model that is "soon" keeps a working button and shows the coming-soon text in place of its
 * description. Refusing it is up to `onPick`.
 */
function ModelRow({ entry, current, onPick }: ModelPickerProps & { readonly entry: ModelInfo }) {
  const { id } = entry;
  const status = modelStatus(entry);
  const isCurrent = id === current;
  // `filter(Boolean)` drops the conditions that are false: the current model gets "model-row
  // active", one that is neither current nor "soon" just "model-row".
  const look = ["model-row", isCurrent && "active", status === "soon" && "soon"].filter(Boolean).join(" ");
  return (
    <button
      type="button"
      className={look}
      aria-current={isCurrent ? "true" : undefined}
      onClick={() => onPick(id)}
    >
      <span className="model-words">
        <strong>
          {modelName(id)}
          {status === "preview" && <span className="badge">{translate("badge.preview")}</span>}
        </strong>
        <small>{status === "soon" ? translate("model.comingSoon") : modelDescription(id)}</small>
      </span>
      {isCurrent && <CheckIcon size={20} />}
    </button>
  );
}

/**
 * Keeps the order of the registry. With family "casio" and "casio991" hidden, the other "casio"
 * entries remain; without a list nothing is hidden.
 */
function modelsOf(family: ModelFamily, hidden: readonly string[] = []): readonly ModelInfo[] {
  return modelRegistry.filter((entry) => entry.family === family && !hidden.includes(entry.id));
}

/** All models, by family. */
export function ModelPicker(props: ModelPickerProps) {
  return (
    <div className="model-picker">
      {FAMILIES.map((family) => (
        <section key={family} className={`family-${family}`}>
          <h3>
            <span className="family-dot" aria-hidden="true" />
            {translate(`family.${family}`)}
          </h3>
          <ul>
            {modelsOf(family, props.hidden).map((entry) => (
              <li key={entry.id}>
                <ModelRow {...props} entry={entry} />
              </li>
            ))}
          </ul>
        </section>
      ))}
    </div>
  );
}
