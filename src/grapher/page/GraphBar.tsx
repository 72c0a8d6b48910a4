/*
 * Lays out the graph page's bar: a way back to the calculator, the editable title, undo and redo,
 * a keypad switch where one applies, and buttons that open sheets. It keeps no state of its own.
 * Values come in through the props and presses go out through the callbacks, except for the back
 * button, which calls leaveForCalculator directly. Opening a sheet only passes its name on, so
 * nothing of the sheet is drawn here.
 */
import { IconButton, TitleField } from "../../ui/controls/pageBar.tsx";
import {
  GraphBackIcon,
  GraphBulbIcon,
  GraphKeypadIcon,
  GraphMoreIcon,
  GraphRedoIcon,
  GraphShareIcon,
  GraphUndoIcon,
} from "../../ui/icons/index.ts";
import { translate } from "../../ui/services/texts.ts";
import { documentLimits } from "../document/normalizeGraphDoc.ts";
import { leaveForCalculator, type SheetName } from "./pageControl.ts";

interface GraphBarProps {
  readonly title: string;
  /**
   * The field that calls this is limited to documentLimits.title, the same limits object that
   * comes with the document normalizer.
   */
  readonly onTitle: (title: string) => void;
  /**
   * The bar doesn't know the history: the owner must keep canUndo and canRedo current, as they
   * alone enable the two buttons.
   */
  readonly canUndo: boolean;
  readonly canRedo: boolean;
  readonly onUndo: () => void;
  readonly onRedo: () => void;
  /** Whether the page's keypad is in use; undefined where there is a real keyboard. */
  readonly keypad: boolean | undefined;
  /**
   * Out of reach while keypad is undefined, because the button is then left out. With false it is
   * still drawn, just not pressed.
   */
  readonly onKeypad: () => void;
  readonly openSheet: (name: SheetName) => void;
}

export function GraphBar(props: GraphBarProps) {
  const { openSheet } = props;
  return (
    <nav className="gc-bar">
      <h1 className="visually-hidden">{translate("grapher.title")}</h1>
      <IconButton label={translate("grapher.back")} onClick={leaveForCalculator} className="is-mirrored">
        <GraphBackIcon size={22} />
      </IconButton>
      <TitleField
        title={props.title}
        label={translate("grapher.titleLabel")}
        placeholder={translate("grapher.untitled")}
        maxLength={documentLimits.title}
        onTitle={props.onTitle}
      />
      <IconButton
        label={translate("grapher.undo")}
        disabled={!props.canUndo}
        onClick={props.onUndo}
        className="is-mirrored"
      >
        <GraphUndoIcon size={22} />
      </IconButton>
      <IconButton
        label={translate("grapher.redo")}
        disabled={!props.canRedo}
        onClick={props.onRedo}
        className="gc-redo is-mirrored"
      >
        <GraphRedoIcon size={22} />
      </IconButton>
      {props.keypad !== undefined && (
        <IconButton label={translate("grapher.keypad")} pressed={props.keypad} onClick={props.onKeypad}>
          <GraphKeypadIcon size={22} />
        </IconButton>
      )}
      <IconButton
        label={translate("grapher.examples")}
        onClick={() => openSheet("examples")}
        className="gc-examples"
      >
        <GraphBulbIcon size={22} />
      </IconButton>
      <IconButton label={translate("grapher.share.title")} onClick={() => openSheet("share")}>
        <GraphShareIcon size={22} />
      </IconButton>
      <IconButton label={translate("grapher.menu.title")} onClick={() => openSheet("menu")}>
        <GraphMoreIcon size={22} />
      </IconButton>
    </nav>
  );
}
