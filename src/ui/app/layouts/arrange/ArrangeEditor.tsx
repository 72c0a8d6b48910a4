/*
 * Lets a person move and resize tiles on the grid by pointer or keyboard. It keeps no draft of the
 * arrangement: a drag or an arrow key yields a candidate grid from arr, and apply either passes it
 * to onChange or marks the tile as blocked. The new positions show when the parent renders again
 * with the changed arr. The drag state is shared with Backdrop, which previews the target cell by
 * the same calculation that is used when the drag is applied. Results are also spoken through one
 * live region, which the tool bar uses too.
 */
import { type KeyboardEvent, useEffect, useId, useRef, useState } from "react";
import type { LayoutRect } from "../../../display/index.ts";
import { translate } from "../../../services/texts.ts";
import { placed } from "../../stage/placed.ts";
import { ArrangeToolbar, type ArrangeToolbarProps } from "./ArrangeToolbar.tsx";
import { type ArrangeGrid, cellRect, type GridCell } from "./arrangeGrid.ts";
import { dragTarget, type FitsCell, moveTile, nudgeTile, type TileStep } from "./moveTile.ts";
import { draggedRect, type TileDrag, useTileDrag } from "./useTileDrag.ts";
import "./arrangeEditor.css";

/**
 * In milliseconds.
 */
const blockedTime = 500;

/**
 * A resize step changes only the width or height, so the tile's top left corner stays where it is.
 * A key that isn't listed gives undefined and is left to the other checks in onKeyDown.
 */
const steps: Readonly<Record<string, { readonly move: TileStep; readonly resize: TileStep } | undefined>> = {
  ArrowLeft: { move: { dc: -1 }, resize: { dw: -1 } },
  ArrowRight: { move: { dc: 1 }, resize: { dw: 1 } },
  ArrowUp: { move: { dr: -1 }, resize: { dh: -1 } },
  ArrowDown: { move: { dr: 1 }, resize: { dh: 1 } },
};

/**
 * The tool bar's announce is left out because the editor supplies its own; the other props are
 * passed through to the bar.
 */
export interface ArrangeEditorProps extends Omit<ArrangeToolbarProps, "announce"> {
  readonly arr: ArrangeGrid;
  /** The pixels that the grid divides. */
  readonly area: LayoutRect;
  /** The gap between tiles. */
  readonly G: number;
  /** Tile id → what the tile is called. */
  readonly names: Readonly<Record<string, string>>;
  readonly fits: FitsCell;
  /**
   * Called only with a grid that the move or resize has produced, never for a refused one.
   */
  readonly onChange: (grid: ArrangeGrid) => void;
}

function isSameCell(a: GridCell, b: GridCell): boolean {
  // Cells are compared by value, since a drag target may be a new object with the same numbers.
  return a.c === b.c && a.r === b.r && a.w === b.w && a.h === b.h;
}

/** A sentence for a live region; the same one twice is made to differ, or it would be read once. */
function useAnnouncement() {
  const [text, setText] = useState("");
  // The added space alternates: a text sent three times in a row is stored plain, then with the
  // space, then plain again, so each one changes the region.
  return [text, (next: string) => setText((last) => (next === last ? `${next} ` : next))] as const;
}

/** Marks a tile for a moment. */
function useBlockedTile() {
  // The id is wrapped in an object so that blocking the same tile again is a new state. The effect
  // then clears the old timer and the mark lasts its full time from the latest attempt.
  const [blocked, setBlocked] = useState<{ readonly id: string } | null>(null);
  useEffect(() => {
    if (!blocked) return;
    const timer = setTimeout(() => setBlocked(null), blockedTime);
    return () => clearTimeout(timer);
  }, [blocked]);
  return [blocked?.id, (id: string) => setBlocked({ id })] as const;
}

/** The grid's cells and, while a tile is dragged, the place it would take. */
function Backdrop({ arr, area, G, drag, fits }: ArrangeEditorProps & { readonly drag: TileDrag | null }) {
  const cell = drag && arr.tiles[drag.id];
  const target = cell && dragTarget(cell, drag.mode, drag.dx, drag.dy, arr, area);
  // moveTile returns null for a move it refuses, so the ghost looks bad in the cases where letting
  // go would be refused.
  const isBad = target && !moveTile(arr, drag.id, target, fits);
  // The area reaches half a gap beyond the tiles, which is taken off again here. With a margin of
  // 20 and a gap of 16 the area starts at 12 and this box at 20; the negative background position
  // puts the lines back on the area's cells.
  const inside = { x: area.x + G / 2, y: area.y + G / 2, w: area.w - G, h: area.h - G };
  return (
    <>
      <div
        className="arrange-grid"
        aria-hidden="true"
        style={{
          ...placed(inside),
          backgroundSize: `${area.w / arr.cols}px ${area.h / arr.rows}px`,
          backgroundPosition: `${-G / 2}px ${-G / 2}px`,
        }}
      />
      {target && (
        <div
          className={`arrange-ghost${isBad ? " is-bad" : ""}`}
          aria-hidden="true"
          style={placed(cellRect(target, arr, area, G))}
        />
      )}
    </>
  );
}

/** Lies over the stage while its tiles are moved and resized. */
export function ArrangeEditor(props: ArrangeEditorProps) {
  const { arr, area, G, names, fits, onChange, onDone } = props;
  const helpId = useId();
  const root = useRef<HTMLDivElement>(null);
  const [announcement, announce] = useAnnouncement();
  const [blocked, showBlocked] = useBlockedTile();

  useEffect(() => {
    // The focused element has to be read before the next line moves the focus, or there would be
    // nothing to return to on closing.
    const opener = document.activeElement;
    // Arrow keys are handled on the tiles, so the first one gets the focus and the keyboard works
    // straight away.
    root.current?.querySelector<HTMLElement>(".arrange-tile")?.focus({ preventScroll: true });
    return () => {
      // The way in was a switch on a tile, which couldn't keep the focus while the tiles were out of reach.
      if (opener instanceof HTMLElement && opener.isConnected) opener.focus({ preventScroll: true });
    };
  }, []);

  const apply = (id: string, mode: "move" | "resize", grid: ArrangeGrid | null) => {
    const name = names[id] ?? id;
    // The cell is read from the new grid, so what is announced is the place the tile really got.
    const cell = grid?.tiles[id];
    if (!grid || !cell) {
      showBlocked(id);
      announce(translate("arrange.blocked", { name }));
      return;
    }
    onChange(grid);
    // Cells count from 0 but are spoken from 1: a tile at c 0 and r 2 is in column 1, row 3.
    announce(
      mode === "move"
        ? translate("arrange.moved", { name, col: cell.c + 1, row: cell.r + 1 })
        : translate("arrange.resized", { name, w: cell.w, h: cell.h }),
    );
  };

  const { drag, handlersFor } = useTileDrag(({ id, mode, dx, dy }) => {
    const cell = arr.tiles[id];
    const target = cell && dragTarget(cell, mode, dx, dy, arr, area);
    // A drag that ends on the tile's own cell, such as a plain click, is dropped here; it neither
    // changes the grid nor announces anything.
    if (target && !isSameCell(cell, target)) apply(id, mode, moveTile(arr, id, target, fits));
  });

  const onKeyDown = (id: string, event: KeyboardEvent) => {
    const step = steps[event.key];
    if (step) {
      const mode = event.shiftKey ? "resize" : "move";
      // A step that can't be made comes back as null, which apply reports as blocked.
      apply(id, mode, nudgeTile(arr, id, step[mode], fits));
    } else if (event.key === "Enter" || event.key === "Escape") {
      // Both keys just finish. Escape takes nothing back, as each step has already gone to
      // onChange.
      onDone();
    } else {
      // Other keys, Tab among them, must leave before preventDefault, or the focus couldn't move
      // on to the next tile.
      return;
    }
    // Keeps the arrows from scrolling the page and the handled keys from reaching handlers further
    // up.
    event.preventDefault();
    event.stopPropagation();
  };

  return (
    <div ref={root} className="arrange-editor">
      <Backdrop {...props} drag={drag} />
      {Object.entries(arr.tiles).map(([id, cell]) => {
        const name = names[id] ?? id;
        const { c, r, w, h } = cell;
        const rect = cellRect(cell, arr, area, G);
        // The dragged tile is drawn where the pointer has taken it, while the ghost in Backdrop
        // shows the cell it would snap to.
        const isDragged = drag?.id === id;
        return (
          // biome-ignore lint/a11y/useSemanticElements: some browsers hide the handle inside a real button from the pointer
          <div
            key={id}
            role="button"
            tabIndex={0}
            className={`arrange-tile${isDragged ? " is-dragged" : ""}${blocked === id ? " is-blocked" : ""}`}
            aria-roledescription={translate("arrange.tileRole")}
            aria-label={translate("arrange.tileLabel", { name, col: c + 1, row: r + 1, w, h })}
            aria-describedby={helpId}
            style={placed(isDragged ? draggedRect(rect, drag) : rect)}
            onKeyDown={(event) => onKeyDown(id, event)}
            {...handlersFor(id)}
          >
            <span className="arrange-name">
              {name}
              <small>
                <bdi dir="ltr">{`${w} × ${h}`}</bdi>
              </small>
            </span>
            <span className="arrange-handle" title={translate("arrange.resize", { name })} />
          </div>
        );
      })}
      <ArrangeToolbar {...props} announce={announce} />
      <p id={helpId} className="visually-hidden">
        {translate("arrange.help")}
      </p>
      <div className="visually-hidden" aria-live="polite">
        {announcement}
      </div>
    </div>
  );
}
