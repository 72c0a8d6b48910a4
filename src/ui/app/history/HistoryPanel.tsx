/*
 * Lists a machine's calculations, oldest first, with buttons to explain, reuse and copy each one.
 * HistoryPanel holds what concerns the whole list: which entry was just copied, which copy group
 * is open and whether the list is scrolled to its end. Entries get these as plain values and
 * report back by name, so that a memoised entry draws again only when something of its own
 * changes. The engine for steps and the copy formats are loaded on demand, and buttons or groups
 * that need them appear once they are there.
 */
import { Fragment, memo, type UIEvent, useLayoutEffect, useMemo, useRef, useState } from "react";
import { withSpokenMinus } from "../../../base/spokenMinus.ts";
import type { HistoryEntry } from "../../../machines/contract.ts";
import { CopyIcon, HistoryIcon, UndoIcon } from "../../icons/index.ts";
import { drawableText, fitWidth, HeardText, looksLikeMath, MathInline } from "../../math/index.ts";
import { onDemand, usePart } from "../../page/index.ts";
import { copyText } from "../../services/clipboard.ts";
import { translate, useLanguage } from "../../services/translation.ts";
import { type StepsModule, useStepsModule } from "../steps/stepsEngineOnDemand.ts";
import { namedEntries, useRows, useRowsInSteps } from "./historyRows.ts";
import { isValue } from "./isValue.ts";
import { StepsIcon } from "./StepsIcon.tsx";
import "./history.css";

/**
 * In milliseconds: how long an entry shows that it was copied.
 */
const copiedTime = 1200;

/** Fetched with the first group that opens: by the press that copies, the text must be at hand. */
const copyFormats = onDemand(() => import("../../../teaching/copy/copyFormats.ts"));
/** Fetched with the first entry. */
const spreadsheetCopy = onDemand(() => import("../../services/copyForSpreadsheets.ts"));

/**
 * Looks for the spreadsheet module at the moment of the press. If it hasn't arrived, the ordinary
 * copy is used at once instead of waiting for it.
 */
const copyPlain = (text: string): Promise<boolean> =>
  (spreadsheetCopy.ready?.copyForSpreadsheets ?? copyText)(text);

export interface HistoryPanelProps {
  /** Oldest first. */
  readonly entries: readonly HistoryEntry[];
  /** The machine accepts typed input. */
  readonly canReuse: boolean;
  readonly onReuse: (text: string) => void;
  /** The model reads 2^3^2 as 2^(3^2). */
  readonly powersFromRight?: boolean;
  /** Beside the calculator rather than in a sheet. */
  readonly docked?: boolean;
  /** Missing while explanations are not offered. */
  readonly onSteps?: (input: string) => void;
}

interface EntryProps extends Pick<HistoryPanelProps, "onReuse" | "onSteps" | "canReuse" | "powersFromRight"> {
  // Texts, not the entry: work from another tab brings new records of the same entries.
  readonly input: string;
  readonly result: string;
  /**
   * Identifies the entry within the list: it is the React key and the value that the panel
   * compares for the copied entry and the open group.
   */
  readonly name: string;
  /**
   * Null until the engine has loaded.
   */
  readonly steps: StepsModule | null;
  readonly isCopied: boolean;
  readonly isGroupOpen: boolean;
  readonly onCopied: (name: string) => void;
  /**
   * Null closes the open group.
   */
  readonly onGroup: (name: string | null) => void;
}

function EntryLine({ text }: { readonly text: string }) {
  // Text that doesn't look like mathematics stays null here and is shown as plain words, as is
  // text for which drawableText gives null.
  const drawable = looksLikeMath(text) ? drawableText(text) : null;
  return drawable === null ? <HeardText>{text}</HeardText> : <MathInline>{drawable}</MathInline>;
}

/**
 * Each line is judged on its own, so one may be drawn as mathematics and the next as words. The
 * line break goes back in as text between them: "a\nb" becomes a, a break, b.
 */
function EntryText({ text, className }: { readonly text: string; readonly className: string }) {
  return (
    <div ref={fitWidth} className={className}>
      {text.split("\n").map((line, index) => (
        <Fragment key={index}>
          {index > 0 && "\n"}
          <EntryLine text={line} />
        </Fragment>
      ))}
    </div>
  );
}

/** Under the newest entry it would open below the end of the list. */
function bringIntoView(element: Element | null) {
  // As a ref this is also called with null when the group is removed. Being a module-level
  // function it stays the same between renders, so React doesn't call it again and scroll while
  // the group is open.
  element?.scrollIntoView({ block: "nearest" });
}

function CopyGroup({ input, result, name, powersFromRight, onCopied, onGroup }: EntryProps) {
  const formats = usePart(copyFormats);
  // The group stays empty until the formats have loaded.
  if (!formats) return null;
  return (
    // biome-ignore lint/a11y/useSemanticElements: a field set would announce a form
    <div
      ref={bringIntoView}
      className="history-formats"
      role="group"
      aria-label={translate("history.copyAs")}
    >
      {formats.copyFormats.map(({ id, label }) => (
        <button
          key={id}
          type="button"
          onClick={async () => {
            // Only the plain text format takes the way through the spreadsheet copy; the others
            // are copied as they are.
            const copy = id === "text" ? copyPlain : copyText;
            if (await copy(formats.entryToCopyText({ input, result }, id, powersFromRight))) onCopied(name);
            // The group closes even if copying failed; only the sign that it was copied depends on
            // success.
            onGroup(null);
          }}
        >
          {translate(label)}
        </button>
      ))}
    </div>
  );
}

/**
 * The comparison of props works because texts and flags are compared by value and the panel passes
 * callbacks that keep their identity.
 */
const Entry = memo(function Entry(props: EntryProps) {
  // Called in the entry itself: with unchanged props, memo would otherwise leave its words in the
  // previous language.
  useLanguage();
  const { input, result, name, steps, canReuse, onReuse, onSteps, isCopied, isGroupOpen, onCopied, onGroup } =
    props;
  // False while the engine is missing, so the button for steps comes in later. The answer is kept
  // until the engine or the texts change.
  const isExplained = useMemo(() => steps?.canExplain(input, result) ?? false, [steps, input, result]);
  return (
    <li>
      <div className="history-math" dir="ltr">
        <EntryText className="history-input" text={input} />
        <EntryText className="history-result" text={result} />
      </div>
      <div className="history-tools">
        {onSteps && isExplained && (
          <button
            type="button"
            aria-label={translate("steps.buttonLabel", { value: withSpokenMinus(input) })}
            onClick={() => onSteps(input)}
          >
            <StepsIcon size={16} />
            {translate("steps.button")}
          </button>
        )}
        {canReuse && isValue(result) && (
          <button
            type="button"
            aria-label={translate("history.reuseLabel", { value: withSpokenMinus(result) })}
            onClick={() => onReuse(result)}
          >
            <UndoIcon size={16} />
            {translate("history.reuse")}
          </button>
        )}
        <button
          type="button"
          aria-label={translate("history.copyLabel", { value: withSpokenMinus(result) })}
          onClick={async () => {
            // A failed copy leaves the button's label as it was.
            if (await copyPlain(result)) onCopied(name);
          }}
        >
          <CopyIcon size={16} />
          {translate(isCopied ? "history.copied" : "history.copy")}
        </button>
        <button type="button" aria-expanded={isGroupOpen} onClick={() => onGroup(isGroupOpen ? null : name)}>
          {translate("history.copyAs")}
        </button>
      </div>
      {isGroupOpen && <CopyGroup {...props} />}
    </li>
  );
});

function EmptyHistory() {
  return (
    <div className="history-empty">
      <HistoryIcon size={32} />
      <strong>{translate("history.emptyTitle")}</strong>
      <p>{translate("history.emptyBody")}</p>
    </div>
  );
}

/** The calculations of a machine, each to be explained, used again and copied. */
export const HistoryPanel = memo(function HistoryPanel(props: HistoryPanelProps) {
  useLanguage();
  const { docked, onSteps } = props;
  const entries = useRows(props.entries);
  // The engine is requested only when explanations are offered and there is an entry to explain.
  const steps = useStepsModule(onSteps !== undefined && entries.length > 0);
  usePart(spreadsheetCopy, entries.length > 0);
  // One name for the whole list, so at most one entry shows as copied. The open group works the
  // same way: opening a second one closes the first.
  const [copied, setCopied] = useState<string | null>(null);
  const [openGroup, setOpenGroup] = useState<string | null>(null);
  const list = useRef<HTMLOListElement>(null);
  // How many rows to draw, counted from the newest: with 5 entries and 2 to draw, the slice below
  // keeps the last two. Names are given to the full list before it is cut, so they don't depend on
  // this number.
  const drawn = useRowsInSteps(list, entries.length);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new entry is to be seen
  useLayoutEffect(() => {
    // The full height is more than the list can scroll, and the browser stops at the end. The
    // newest entry's time is a dependency beside the length, because the length stays the same
    // when one entry comes as another goes.
    list.current?.scrollTo({ top: list.current.scrollHeight });
  }, [entries.at(-1)?.at, entries.length]);

  // The buttons that come with the explanations make rows higher on a narrow screen.
  const isAtEnd = useRef(true);
  const noteEnd = ({ currentTarget: { scrollHeight, scrollTop, clientHeight } }: UIEvent) => {
    // Allows for rounding. With a height of 600, of which 200 are visible, a scroll position of
    // 399 leaves 1 and counts as the end; 300 leaves 100 and doesn't.
    isAtEnd.current = scrollHeight - scrollTop - clientHeight < 2;
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: the newest entry stays in view
  useLayoutEffect(() => {
    // The flag dates from the last scroll, before the new buttons made the rows higher; measured
    // now, the list would seem not to be at its end. Someone reading older entries isn't moved.
    if (isAtEnd.current) list.current?.scrollTo({ top: list.current.scrollHeight });
  }, [steps]);

  // Held in a ref so that each render passes the same function to the entries; a new one would
  // make them all draw again.
  const showCopied = useRef((name: string) => {
    setCopied(name);
    setTimeout(() => setCopied(null), copiedTime);
  });

  return (
    <section className={docked ? "history docked" : "history"} aria-label={translate("history.title")}>
      {/* The button that copied keeps its spoken name. */}
      <span className="visually-hidden" aria-live="polite">
        {copied !== null && translate("history.copied")}
      </span>
      {docked && <h2>{translate("history.title")}</h2>}
      {entries.length === 0 ? (
        <EmptyHistory />
      ) : (
        // biome-ignore lint/a11y/noNoninteractiveTabindex: without a mouse a list without buttons in view scrolls too
        <ol ref={list} tabIndex={0} onScroll={noteEnd}>
          {namedEntries(entries)
            .slice(-drawn)
            .map(([name, entry]) => (
              <Entry
                key={name}
                input={entry.input}
                result={entry.result}
                name={name}
                steps={steps}
                canReuse={props.canReuse}
                powersFromRight={props.powersFromRight}
                onReuse={props.onReuse}
                onSteps={onSteps}
                isCopied={copied === name}
                isGroupOpen={openGroup === name}
                onCopied={showCopied.current}
                onGroup={setOpenGroup}
              />
            ))}
        </ol>
      )}
    </section>
  );
});
