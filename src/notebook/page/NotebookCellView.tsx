import { type KeyboardEvent, type MouseEvent, memo, useEffect, useMemo, useRef } from "react";
import { translate, useLanguage } from "../../ui/services/texts.ts";
import type { NotebookCell } from "../document/notebook.ts";
import { type CellOutput, showsResult } from "../evaluate/cellOutput.ts";
import { type AdvancedLineUi, Working } from "../render/AdvancedLineOutput.tsx";
import { MarkdownView } from "../render/MarkdownView.tsx";
import { CellBar } from "./CellBar.tsx";
import { CellEditor } from "./CellEditor.tsx";
import { CellOutputView } from "./CellOutputView.tsx";
import type { CellHandlers } from "./cellHandlers.ts";
import { DataControls } from "./DataControls.tsx";

export interface NotebookCellViewProps {
  readonly cell: NotebookCell;
  readonly index: number;
  readonly output: CellOutput | undefined;
  /** The output is on its way. */
  readonly isComputing: boolean;
  readonly isStale: boolean;
  readonly isActive: boolean;
  readonly isLast: boolean;
  readonly showApprox: boolean;
  readonly isInDegrees: boolean;
  readonly handlers: CellHandlers;
  readonly adv: AdvancedLineUi;
}

/** What answers a click itself. */
const ownClicks = "button, a, input, select, textarea, .nb-plot, .nb-surface";

/** A cell: what it says, or its editor while someone writes in it, and what has come out of it. */
export const NotebookCellView = memo(function NotebookCellView(props: NotebookCellViewProps) {
  useLanguage();
  const { cell, index, output, isStale, isActive, isLast, handlers } = props;
  const { id, type, src } = cell;
  const section = useRef<HTMLElement>(null);
  const isAdvanced = cell.engine === "advanced";
  const isBlank = src.trim() === "";
  const hasEditor = isActive || isBlank;
  const hasResult = showsResult(output);
  // Of an edited cell, the results don't tell what was typed last.
  const showsSource = type === "plot" || (type !== "text" && (!hasResult || isStale));
  const label = translate("nb.cellLabel", { type: translate(`nb.add.${type}`), n: index + 1 });
  const adv = useMemo(
    (): AdvancedLineUi => ({
      ...props.adv,
      onRun: () => handlers.run(id),
      onTry: () => handlers.switchEngine(id, true),
    }),
    [props.adv, handlers, id],
  );

  // Behind the last cell there is no editor to go on with, and the result may appear below the window.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the output decides the height
  useEffect(() => {
    const { current } = section;
    if (!current || current !== document.activeElement) return;
    const { top, bottom } = current.getBoundingClientRect();
    // Whoever has scrolled away meanwhile stays there.
    if (top < innerHeight && bottom > 0) current.scrollIntoView({ block: "nearest" });
  }, [output]);

  const open = () => {
    if (!isActive) handlers.activate(id);
  };
  const onClick = ({ target }: MouseEvent) => {
    // Whoever has just marked a result wants to copy it.
    const isMarking = getSelection()?.isCollapsed === false;
    if (!isMarking && !(target as Element).closest(ownClicks)) open();
  };
  /** The editor may go away, and Tab would then begin at the top of the page. */
  const leaveEditor = () => section.current?.focus({ preventScroll: true });
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== "Enter" || event.ctrlKey || event.metaKey || event.nativeEvent.isComposing) return;
    if (event.shiftKey) {
      // Also behind a click on "Advanced", which the browser would press once more.
      event.preventDefault();
      leaveEditor();
      handlers.run(id);
    } else if (event.target === event.currentTarget) {
      event.preventDefault();
      open();
    }
  };

  const look = [
    "nb-cell",
    `nb-cell-${type}`,
    isActive && "is-active",
    isStale && "is-stale",
    isAdvanced && "is-advanced",
  ];
  return (
    <section
      ref={section}
      data-cell={id}
      className={look.filter(Boolean).join(" ")}
      aria-label={label}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: Enter opens the cell as a click does
      tabIndex={0}
      onClick={onClick}
      onKeyDown={onKeyDown}
    >
      <CellBar cell={cell} isFirst={index === 0} isLast={isLast} isStale={isStale} handlers={handlers} />
      {type === "data" && isActive && (
        <DataControls
          cell={cell}
          table={output?.kind === "data" ? output.table : undefined}
          onChange={(change) => handlers.change(id, change)}
        />
      )}
      {hasEditor && (
        <CellEditor
          cell={cell}
          label={label}
          isActive={isActive}
          onEdit={(text) => handlers.edit(id, text)}
          onFocus={open}
          onLeave={() => {
            leaveEditor();
            handlers.activate(null);
          }}
        />
      )}
      {type === "text" && !isBlank && <MarkdownView src={src} />}
      {showsSource && !isBlank && (
        // The picture is described by it. Data scroll in their box, which the keyboard has to reach. Paper has no editor.
        <pre
          className={hasEditor ? "nb-source nb-print-only" : "nb-source"}
          aria-hidden={type === "plot" && hasResult}
          tabIndex={type === "data" ? 0 : undefined}
        >
          {src}
        </pre>
      )}
      {isAdvanced && props.isInDegrees && <p className="nb-note">{translate("adv.radians")}</p>}
      {props.isComputing && type !== "text" && !isBlank && <Working>{translate("adv.computing")}</Working>}
      <CellOutputView cell={cell} output={output} showApprox={props.showApprox} adv={adv} />
    </section>
  );
});
