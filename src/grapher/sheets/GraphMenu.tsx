/*
 * Draws the page's menu: commands for the graph, its settings, the list of saved graphs and some
 * help. It holds no state of its own. What it shows comes in as props and what the user does goes
 * out through callbacks, so a change becomes visible only when the caller passes new props. The
 * menu hands its whole props object on to the saved list, which picks out the entries, the current
 * key and the two callbacks it needs.
 */
import type { ComponentType, ReactNode } from "react";
import { ChoiceGroup, ToggleRow } from "../../ui/controls/index.ts";
import {
  GraphCalculatorIcon,
  GraphCheckIcon,
  GraphCloseIcon,
  type GraphIconProps,
  GraphTargetIcon,
} from "../../ui/icons/index.ts";
import { WholeFormulas } from "../../ui/math/WholeFormulas.tsx";
import { preferredLocale, translate } from "../../ui/services/texts.ts";
import type { GraphDocument, GraphSettings } from "../document/graphDocument.ts";
import type { SavedGraph } from "../document/storedGraphs.ts";
import { userFunctionSignatures } from "../language/index.ts";
import { MathExpr } from "../math/MathExpr.tsx";

export interface GraphMenuProps {
  readonly document: GraphDocument;
  readonly saved: readonly SavedGraph[];
  /**
   * Null while the graph has no saved entry. It decides between the two labels of the save
   * command, and no entry in the list is marked as current, since none has null as its key.
   */
  readonly savedKey: string | null;
  /**
   * Receives only the fields that changed, such as { grid: false }. The caller has to merge them
   * into the other settings.
   */
  readonly onSettings: (fields: Partial<GraphSettings>) => void;
  readonly onNew: () => void;
  readonly onSave: () => void;
  /**
   * Gets the whole entry and not just its document, so the caller can also tell which saved place
   * it came from. Deleting needs no more than the key.
   */
  readonly onOpenSaved: (entry: SavedGraph) => void;
  readonly onDeleteSaved: (key: string) => void;
  readonly onExport: () => void;
  readonly onImport: () => void;
  readonly onImage: () => void;
  readonly onMakeChallenge: () => void;
  readonly onHandheld: () => void;
  readonly onExamples: () => void;
}

interface CommandProps {
  readonly label: string;
  /**
   * Left out for most commands; the button then holds the label alone.
   */
  readonly Icon?: ComponentType<GraphIconProps>;
  readonly run: () => void;
}

function Command({ label, Icon, run }: CommandProps) {
  return (
    <button type="button" className="command-button" onClick={run}>
      {label}
      {Icon && <Icon />}
    </button>
  );
}

/** What tells one graph from another of the same day. */
function firstLine({ items }: GraphDocument): ReactNode {
  // Keeps the text of every expression that is more than blanks, not just the first one. The first
  // line may use a function that a later line defines: with "y = f(x)" above "f(x) = x^2", the
  // name f is found only by reading both.
  const texts = items.flatMap((item) => (item.type === "expr" && item.text.trim() ? [item.text] : []));
  // Without any text this gives undefined, and the list then falls back to the date.
  return texts[0] && <MathExpr text={texts[0]} userFns={new Set(userFunctionSignatures(texts).keys())} />;
}

/**
 * Each entry gets two buttons side by side, one to open it and one to delete it. They are siblings
 * because a button may not contain another button.
 */
function SavedGraphs({ saved, savedKey, onOpenSaved, onDeleteSaved }: GraphMenuProps) {
  if (saved.length === 0) return <p className="gc-hint">{translate("grapher.menu.noneSaved")}</p>;
  return (
    <ul className="gc-saved">
      {saved.map((entry) => {
        // An empty title counts as none, which is why this is || and not ??. The same name also
        // goes into the label of the delete button, so a screen reader can tell the crosses apart.
        const name = entry.title || translate("grapher.untitled");
        const isCurrent = entry.key === savedKey;
        // Formatted in the preferred locale, because the next line looks for exactly this text
        // inside the name.
        const date = new Date(entry.at).toLocaleDateString(preferredLocale(), { dateStyle: "medium" });
        // A name that already holds the date would only be repeated by the small line below it, so
        // the graph's first formula is shown there instead. A name such as "Parabola" does not
        // hold the date and keeps it as its small line.
        const line = name.includes(date) ? firstLine(entry.doc) : undefined;
        return (
          <li key={entry.key} className={isCurrent ? "is-current" : undefined}>
            <button
              type="button"
              className="command-button"
              aria-current={isCurrent || undefined}
              onClick={() => onOpenSaved(entry)}
            >
              <span className="gc-saved-name">
                <bdi>
                  <WholeFormulas>{name}</WholeFormulas>
                </bdi>
              </span>
              <small>{line ?? date}</small>
              {isCurrent && <GraphCheckIcon size={18} />}
            </button>
            <button
              type="button"
              className="gc-tool"
              aria-label={translate("grapher.menu.deleteSaved", { name })}
              onClick={() => onDeleteSaved(entry.key)}
            >
              <GraphCloseIcon size={18} />
            </button>
          </li>
        );
      })}
    </ul>
  );
}

/**
 * The tuple is const so that each value keeps its literal type, and the message key put together
 * from it below is an exact one. These values are also the endings of those keys.
 */
const units = ["radians", "degrees"] as const;

export function GraphMenu(props: GraphMenuProps) {
  const { document, savedKey, onSettings } = props;
  // The document stores the angle unit as the boolean deg, while the choice works with two names.
  // True is shown as "degrees", and choosing "radians" sends back { deg: false }.
  const { grid, axes, deg } = document.settings;
  return (
    <div className="gc-sheet gc-menu">
      <section>
        <h3>{translate("grapher.menu.graph")}</h3>
        <Command label={translate("grapher.menu.new")} run={props.onNew} />
        <Command label={translate("grapher.examples")} run={props.onExamples} />
        <Command
          label={translate(savedKey === null ? "grapher.menu.save" : "grapher.menu.saveAgain")}
          run={props.onSave}
        />
        <Command label={translate("grapher.menu.export")} run={props.onExport} />
        <Command label={translate("grapher.menu.import")} run={props.onImport} />
        <Command label={translate("grapher.menu.image")} run={props.onImage} />
        <Command
          label={translate("grapher.menu.handheld")}
          Icon={GraphCalculatorIcon}
          run={props.onHandheld}
        />
        <Command
          label={translate("grapher.menu.challenge")}
          Icon={GraphTargetIcon}
          run={props.onMakeChallenge}
        />
      </section>
      <section>
        <h3>{translate("grapher.menu.settings")}</h3>
        <ToggleRow
          label={translate("grapher.menu.grid")}
          checked={grid}
          onChange={(next) => onSettings({ grid: next })}
        />
        <ToggleRow
          label={translate("grapher.menu.axes")}
          checked={axes}
          onChange={(next) => onSettings({ axes: next })}
        />
        <div className="gc-setting">
          <span id="gc-angles">{translate("grapher.menu.angle")}</span>
          <ChoiceGroup
            className="segments"
            labelledBy="gc-angles"
            values={units}
            chosen={deg ? "degrees" : "radians"}
            onChoose={(unit) => onSettings({ deg: unit === "degrees" })}
          >
            {(unit) => translate(`grapher.menu.${unit}`)}
          </ChoiceGroup>
        </div>
        <h3>{translate("grapher.menu.mine")}</h3>
        <SavedGraphs {...props} />
      </section>
      <section className="gc-tips">
        <h3>{translate("grapher.menu.help")}</h3>
        <p>{translate("grapher.help.typing")}</p>
        <p>{translate("grapher.help.canvas")}</p>
        <p>{translate("grapher.help.keys")}</p>
      </section>
    </div>
  );
}
