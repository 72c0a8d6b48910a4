/*
 * Shows the menu for copying or saving the display and for exchanging data with the calculator.
 * The screen's kind and text, the machine's abilities and the exam lock decide which items appear.
 * Each item carries its own action; `choose` closes the menu, runs it and shows its answer as a
 * toast.
 */
import type { Machine } from "../../machines/contract.ts";
import { MenuPopover, type MenuPopoverProps } from "../../ui/controls/MenuPopover.tsx";
import { type MessageKey, translate } from "../../ui/services/texts.ts";
import { copyFormats, screenToCopyText } from "../copy/copyFormats.ts";
import { copyScreen, copyScreenImage, type SharedScreen, saveScreenImage } from "./shareScreen.ts";
import "./shareMenu.css";

type ExchangeTab = "import" | "export" | "programs";

export interface ShareMenuProps extends Pick<MenuPopoverProps, "at" | "opener" | "onClose"> {
  readonly shared: SharedScreen;
  readonly machine: Machine;
  /** During exam practice nothing is imported. */
  readonly locked: boolean;
  /** Opens the sheet for data and programs. */
  readonly onExchange: (tab: ExchangeTab) => void;
  readonly toast: (text: string) => void;
}

interface ShareItem {
  /**
   * Also the React key of its button, so no label may occur twice in one list.
   */
  readonly label: MessageKey;
  /** The answer is shown to the person. */
  readonly run: () => Promise<string | null> | undefined;
}

function exchangeItems({ machine, locked, shared, onExchange }: ShareMenuProps): ShareItem[] {
  // Only asks whether the machine has these methods, without calling them. A table on the display
  // can be exported even where the machine has no `getLists`. The lock holds back the import
  // alone.
  const rows = [
    { label: "io.importData", tab: "import", isOffered: machine.setLists && !locked },
    { label: "io.exportData", tab: "export", isOffered: machine.getLists || shared.screen.kind === "table" },
    { label: "io.programs", tab: "programs", isOffered: machine.getPrograms },
  ] as const;
  return rows
    .filter(({ isOffered }) => isOffered)
    .map(({ label, tab }) => ({
      label,
      // Gives no answer, so no toast appears over the sheet that opens.
      run: () => {
        onExchange(tab);
        return undefined;
      },
    }));
}

/** What can be done with the display's content, and with the calculator's data. */
export function ShareMenu(props: ShareMenuProps) {
  const { at, opener, onClose, shared, toast } = props;
  // A graph may have no text: the copy would only empty the clipboard.
  const formats = screenToCopyText(shared.screen, "text").trim() === "" ? [] : copyFormats;
  // The image is offered even when there is no text, so the heading never stands over an empty
  // list.
  const copies: ShareItem[] = [
    ...formats.map(({ id, label }) => ({ label, run: () => copyScreen(shared, id) })),
    { label: "io.copyImage", run: () => copyScreenImage(shared) },
  ];
  const others: ShareItem[] = [
    {
      label: shared.screen.kind === "graph" ? "io.saveGraph" : "io.saveScreen",
      run: () => saveScreenImage(shared),
    },
    ...exchangeItems(props),
  ];
  // The focus goes back to the opener before the action runs, so a sheet that opens then can take
  // it from there. Nothing is awaited before `run`, which keeps the call within the click:
  // browsers may refuse the clipboard otherwise.
  const choose = async ({ run }: ShareItem) => {
    onClose();
    opener.current?.focus();
    const answer = await run();
    // Neither null, undefined nor an empty text is shown.
    if (answer) toast(answer);
  };
  const drawItem = (item: ShareItem) => (
    <button key={item.label} type="button" role="menuitem" onClick={() => choose(item)}>
      {translate(item.label)}
    </button>
  );
  return (
    <MenuPopover label={translate("io.menu")} at={at} opener={opener} onClose={onClose}>
      <div role="presentation" className="share-heading">
        {translate("io.copyAs")}
      </div>
      {copies.map(drawItem)}
      <hr className="share-line" />
      {others.map(drawItem)}
    </MenuPopover>
  );
}
