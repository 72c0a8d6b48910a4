/*
 * Renders a line of mathematics: the input, its typeset copy, the messages about it, and its
 * slider, domain fields and settings. The text lives in the document, not in the row: typing calls
 * the list's update, and the new text and its analysis come back as props. The analysis decides
 * which parts appear and whether the line can be selected for tracing. Pasting and some keys are
 * handled here because they can reach beyond this line, adding, removing or focusing others.
 * Changes in the findings are also passed on for screen readers.
 */
import { type ClipboardEvent, type KeyboardEvent, useEffect, useId, useRef, useState } from "react";
import { GraphStyleIcon, GraphTrashIcon, GraphWarningIcon } from "../../ui/icons/index.ts";
import { copiedColumns } from "../../ui/services/pasting.ts";
import { translate } from "../../ui/services/texts.ts";
import { useStableCallback } from "../../ui/stable.ts";
import type { ItemError } from "../analysis/index.ts";
import { shownColor } from "../canvas/colors.ts";
import { isGraphable } from "../canvas/visibleItems.ts";
import type { ExprItem } from "../document/graphDocument.ts";
import { documentLimits } from "../document/normalizeGraphDoc.ts";
import { MathExpr } from "../math/MathExpr.tsx";
import { areNumbers, isPointTable, listText, pastedCells } from "../page/pastedCells.ts";
import { pastedLines } from "../page/pastedLines.ts";
import { DomainInputs } from "./DomainInputs.tsx";
import { errorText } from "./errorText.ts";
import { KindIcon } from "./KindIcon.tsx";
import { LineSettingsMenu } from "./LineSettingsMenu.tsx";
import { type LineHint, lineHint } from "./lineHint.ts";
import type { RowProps } from "./listControl.ts";
import { RowMessage } from "./RowMessage.tsx";
import { rowClass } from "./rowClass.ts";
import { SliderRow } from "./SliderRow.tsx";
import { useItemFocus } from "./useItemFocus.ts";
import { useKeypadField } from "./useKeypadField.ts";

/**
 * Shows or hides the line on the graph. The pressed state means shown, and showing again writes
 * undefined instead of false, so the flag is either true or absent. The icon takes its colour from
 * the button's style through currentColor.
 */
function ColorButton({ item, n, list, analysis }: RowProps<ExprItem>) {
  return (
    <button
      type="button"
      className="gc-color-btn"
      style={{ color: shownColor(item.color, list.dark) }}
      aria-pressed={!item.hidden}
      aria-label={translate(item.hidden ? "grapher.show" : "grapher.hide", { n })}
      onClick={() => list.update(item.id, { hidden: item.hidden ? undefined : true })}
    >
      <KindIcon kind={analysis.kind} style={item.style} />
    </button>
  );
}

/** Tells screen readers what turns out to be wrong. What a line says about itself from the start is no news. */
function useReportedProblem(
  { item, isFocused, list }: RowProps<ExprItem>,
  problem: ItemError | undefined,
  hint: LineHint | undefined,
): void {
  const { id, text } = item;
  const { reportProblem } = list;
  // The words may also change because the page's language arrives.
  const found = JSON.stringify([text, problem, hint]);
  // Starting with the findings of the first render makes the first effect return early, which
  // keeps a freshly opened document quiet.
  const known = useRef(found);
  // Reads the latest hint and problem when called, while the callback itself stays the same and so
  // doesn't set off the effect. With nothing wrong it gives an empty text.
  const words = useStableCallback(() =>
    [hint && translate(hint.key, hint.vars), problem && errorText(problem)].filter(Boolean).join(" "),
  );
  useEffect(() => {
    // The effect also runs when the focus moves. This check keeps the same findings from being
    // reported twice.
    if (known.current === found) return;
    known.current = found;
    // A problem that has gone away is reported as well, then with empty words.
    reportProblem(id, words(), isFocused);
  }, [id, found, words, isFocused, reportProblem]);
}

/** A line to type mathematics in, with everything that was found in it. */
export function ExpressionRow(row: RowProps<ExprItem>) {
  const { item, n, analysis, isFocused, list } = row;
  const { id, text } = item;
  const [hasSettings, setHasSettings] = useState(false);
  const messageId = useId();
  // The last argument is true for changes that come in a stream, such as typing or dragging.
  // Single clicks on buttons leave it out.
  const write = (next: string) => list.update(id, { text: next }, true);
  const enter = () => list.insertAfter(id);
  // The keypad gets the same write and enter that the keyboard handlers below use, so both ways of
  // typing change the line alike.
  const field = useKeypadField(list, id, "text", write, enter);
  useItemFocus(field.ref, isFocused);

  const canDraw = isGraphable(analysis);
  const isBlank = text.trim() === "";
  // A blank line isn't marked as wrong, whatever its analysis says.
  const problem = analysis.kind === "error" && !isBlank ? analysis.error : undefined;
  const hint = lineHint(text, analysis, list.userFns);
  const { select } = list;
  useReportedProblem(row, problem, hint);
  // Whoever writes a line without a mouse can trace it too.
  useEffect(() => {
    // Runs again when a focused line becomes drawable, so the selection arrives while typing.
    // Losing that state clears nothing here.
    if (isFocused && canDraw) select(id);
  }, [isFocused, canDraw, id, select]);

  const onPaste = (event: ClipboardEvent<HTMLInputElement>) => {
    const copied = event.clipboardData.getData("text/plain");
    const field = event.currentTarget;
    // The selection can be null by its type. Then the paste counts as going in at the start, with
    // nothing selected.
    const start = field.selectionStart ?? 0;
    const end = field.selectionEnd ?? start;
    const [before, behind] = [field.value.slice(0, start), field.value.slice(end)];
    // Measures the text as it would be after the paste, without the selected part: 10 characters
    // with 4 selected and 7 copied make 13.
    const isTooLong = before.length + copied.length + behind.length > documentLimits.text;
    // A single piece without tabs or line breaks that fits is left to the browser, and onChange
    // picks it up.
    if (!/[\t\r\n]/.test(copied) && !isTooLong) return;
    const cells = pastedCells(copiedColumns(event.clipboardData));
    // A lone number below a formula is its end, on a line of its own.
    if (!cells || !areNumbers(cells) || cells.flat().filter(Boolean).length < 2) {
      const formulas = pastedLines(copied);
      // The first formula joins the text before the cursor and the last one the text behind it.
      // With "y=" before the cursor, the formulas "x" and "2x" give the lines "y=x" and "2x".
      const lines = `${before}${formulas.join("\n")}${behind}`.split("\n");
      // The browser's own paste is stopped only if the list took the lines. Otherwise it goes
      // ahead, cut to the field's maxLength.
      if ((formulas.length > 1 || isTooLong) && list.pasteLines(id, lines)) event.preventDefault();
      return;
    }
    // From here on the clipboard holds at least two numbers, and both ways out below place them
    // without the browser.
    event.preventDefault();
    const written = listText(cells, before);
    // Points, or more numbers than a line can hold, go to the list as cells. The sum still
    // includes the selected text, so it can only overestimate the result. When the paste is too
    // long, one line of three cells is turned into three lines of one cell, which makes a column
    // instead of a wide row.
    if (isPointTable(cells) || text.length + written.length > documentLimits.text) {
      // Numbers in one line are one list.
      list.pasteCells(id, isTooLong && cells.length === 1 ? cells[0]!.map((cell) => [cell]) : cells);
      return;
    }
    field.setRangeText(written, start, end, "end");
    // Setting text through setRangeText fires no input event, so onChange stays silent and the new
    // value has to be written by hand.
    write(field.value);
  };
  const onKeyDown = (event: KeyboardEvent<HTMLInputElement>) => {
    // While an input method is composing, Enter and the arrows belong to its candidates and must
    // not add or change lines.
    if (event.nativeEvent.isComposing) return;
    if (event.key === "Enter") {
      event.preventDefault();
      enter();
    } else if (event.key === "Backspace" && text === "") {
      // This needs a truly empty text: a line of spaces is edited as usual.
      event.preventDefault();
      list.removeEmpty(id);
    } else if (event.key === "ArrowUp" || event.key === "ArrowDown") {
      // The arrow key keeps its normal effect when the list has no line to move to.
      if (list.focusNext(id, event.key === "ArrowUp" ? -1 : 1)) event.preventDefault();
    } else if (event.key === "Escape") {
      // Leaves the field in the browser and then clears the focus the list keeps, so the two
      // agree.
      event.currentTarget.blur();
      list.focus(null);
    }
  };

  // The input stays in place under the typeset copy, which is hidden from screen readers because
  // the input already holds the same text. A press on the row selects a drawable line and clears
  // the selection for others. Parts that handle their own presses, such as the slider, stop them
  // before they get here. The message container is present even when empty, so aria-describedby
  // has a target.
  return (
    <li
      className={rowClass({
        item,
        isFocused,
        isSelected: row.isSelected,
        isWrong: problem !== undefined,
      })}
      data-item={id}
      onPointerDown={() => list.select(canDraw ? id : null)}
    >
      <div className="gc-tab">
        <span className="gc-number">{n}</span>
        {canDraw && <ColorButton {...row} />}
        {problem && (
          <span className="gc-error-mark" title={errorText(problem)}>
            <GraphWarningIcon size={20} />
          </span>
        )}
        {row.isMatched && (
          <span className="gc-match" role="img" aria-label={translate("grapher.ch.matchedLine")}>
            ✓
          </span>
        )}
      </div>
      <div className="gc-main">
        <div className={isFocused || isBlank ? "gc-line" : "gc-line is-typeset"}>
          <input
            {...field}
            className="gc-input"
            value={text}
            dir="ltr"
            maxLength={documentLimits.text}
            spellCheck={false}
            autoCapitalize="off"
            autoComplete="off"
            autoCorrect="off"
            enterKeyHint="next"
            aria-label={translate("grapher.lineN", { n })}
            aria-invalid={problem !== undefined}
            aria-describedby={messageId}
            placeholder={n === 1 ? translate("grapher.placeholder") : undefined}
            onChange={(event) => write(event.target.value)}
            onPaste={onPaste}
            onKeyDown={onKeyDown}
          />
          {!isFocused && !isBlank && (
            <span className="gc-typeset" aria-hidden="true">
              <MathExpr text={text} userFns={list.userFns} />
            </span>
          )}
        </div>
        <div id={messageId}>
          {/* What was meant comes first: on a small phone the keypad hides the rest. */}
          {hint && <div className="gc-error">{translate(hint.key, hint.vars)}</div>}
          {!isBlank && (
            <RowMessage analysis={analysis} onAddSliders={(names) => list.addSliders(names, id)} />
          )}
        </div>
        {analysis.slider && (
          <SliderRow item={item} value={analysis.slider.value} isPlaying={row.isPlaying} list={list} />
        )}
        <DomainInputs item={item} analysis={analysis} list={list} />
        {hasSettings && (
          <LineSettingsMenu
            item={item}
            kind={analysis.kind}
            list={list}
            onClose={() => setHasSettings(false)}
          />
        )}
      </div>
      <div className="gc-tools">
        <button
          type="button"
          className="gc-tool"
          aria-label={translate("grapher.lineSettings", { n })}
          aria-expanded={hasSettings}
          onClick={() => setHasSettings(!hasSettings)}
        >
          <GraphStyleIcon />
        </button>
        <button
          type="button"
          className="gc-tool"
          aria-label={translate("grapher.deleteLine", { n })}
          onClick={() => list.remove(id)}
        >
          <GraphTrashIcon />
        </button>
      </div>
    </li>
  );
}
