/*
 * Renders the header row of the notebook page: the way back, the editable title, and the buttons
 * for running, examples and the menu. It keeps no state of its own: the title comes in through the
 * props, and every change or press goes out through a callback. Only the back button acts by
 * itself.
 */
import { IconButton, TitleField } from "../../ui/controls/pageBar.tsx";
import { BackIcon, FastForwardIcon, GridIcon, MoreIcon } from "../../ui/icons/index.ts";
import { translate } from "../../ui/services/texts.ts";

/**
 * Only `TitleField` gets this limit; `NotebookWork.editTitle` takes a title of any length.
 */
const LONGEST_TYPED_TITLE = 120;

export interface NotebookBarProps {
  readonly title: string;
  readonly onTitle: (title: string) => void;
  readonly onRunAll: () => void;
  readonly onExamples: () => void;
  readonly onMenu: () => void;
}

export function NotebookBar({ title, onTitle, onRunAll, onExamples, onMenu }: NotebookBarProps) {
  return (
    <header className="nb-bar">
      <h1 className="visually-hidden">{translate("nb.title")}</h1>
      <IconButton
        label={translate("nb.back")}
        className="is-mirrored"
        onClick={() => {
          // Changes the address without loading the document again, so whatever listens to the
          // hash has to swap the page.
          location.hash = "";
        }}
      >
        <BackIcon size={22} />
      </IconButton>
      <TitleField
        title={title}
        label={translate("nb.titlePlaceholder")}
        placeholder={translate("nb.untitled")}
        maxLength={LONGEST_TYPED_TITLE}
        onTitle={onTitle}
      />
      <button
        type="button"
        className="btn primary nb-run-all"
        aria-label={translate("nb.runAll")}
        title={`${translate("nb.runAll")} (Ctrl/⌘+Enter)`}
        onClick={onRunAll}
      >
        <FastForwardIcon size={20} />
        <span>{translate("nb.runAll")}</span>
      </button>
      <IconButton label={translate("nb.examples")} onClick={onExamples}>
        <GridIcon size={22} />
      </IconButton>
      <IconButton label={translate("nb.menu")} opensDialog onClick={onMenu}>
        <MoreIcon size={22} />
      </IconButton>
    </header>
  );
}
