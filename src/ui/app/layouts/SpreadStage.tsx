/*
 * Computes a tile layout for the stage and shows it either as solved in pixels or as a person has
 * arranged it on a grid. The solver's tiles are the starting point: they set which ids are shown
 * and are snapped to the grid when no stored arrangement can be used. useArrangement holds the
 * grid, and its edit function takes the changes that come from the editor. From the grid or the
 * solver follows one list of tiles, and the LCD's place is derived from the display tile in that
 * list before the sections are drawn.
 */
import { useCallback, useMemo } from "react";
import type { Method } from "../../../help/index.ts";
import { expandChord } from "../../../packs/keyLabels.ts";
import type { ModelPack } from "../../../packs/pack.ts";
import { displayShape, useViewportSize } from "../../display/index.ts";
import { onDemand, usePart } from "../../page/index.ts";
import { translate } from "../../services/translation.ts";
import { PageHistory } from "../history/PageHistory.tsx";
import { formFactorOf } from "../layoutControl.ts";
import { useKeys, usePage } from "../page.ts";
import { Bezel } from "../stage/Bezel.tsx";
import type { CalculatorStageProps } from "../stage/DeviceStage.tsx";
import { placed } from "../stage/placed.ts";
import {
  type ArrangeGrid,
  cellRect,
  type GridSize,
  gridArea,
  gridSize,
  rescaleArrangement,
  snapArrangement,
} from "./arrange/arrangeGrid.ts";
import { enlargeTiles } from "./arrange/enlargeTiles.ts";
import type { FitsCell } from "./arrange/moveTile.ts";
import { arrangementFor } from "./arrange/shownArrangement.ts";
import { useArrangement } from "./arrange/useArrangement.ts";
import { SectionTile } from "./SectionTile.tsx";
import { keypadSections } from "./sections/keypadSections.ts";
import { sectionFits } from "./sections/sectionFit.ts";
import { legendBands } from "./sections/sectionRows.ts";
import type { SpreadTile } from "./spread/blocks.ts";
import { type SpreadPreset, solveSpreadLayout } from "./spread/solveSpreadLayout.ts";
import { placeLcd, spreadMetrics } from "./spread/spreadMetrics.ts";
import "./spreadStage.css";

/** Keys for fingers, on a screen that is high enough for them. */
const touchUnit = { smallest: 64, fromHeight: 560 };

/** The height that the editor's tool bar needs below the tiles: on a phone it has two lines. */
const arrangeBarHeight = (stageWidth: number) => (stageWidth > 600 ? 60 : 112);

/**
 * The dynamic import keeps the editor out of this module's static imports; usePart below asks for
 * it once editing starts.
 */
const arrangeEditor = onDemand(async () => (await import("./arrange/ArrangeEditor.tsx")).ArrangeEditor);

type SpreadStageProps = Omit<CalculatorStageProps, "stage">;

/** A lesson's letter keys are to be seen, whatever the person has chosen for them. */
function needsLetters(pack: ModelPack, played: Method | undefined): boolean {
  // A pack without a letters section, or a moment when no method is played, needs nothing opened.
  const letters = keypadSections(pack).find(({ id }) => id === "letters");
  if (!letters || !played) return false;
  const keys = played.steps.flatMap((step) => step.keys ?? []).flatMap(expandChord);
  // A letter key that has an entry in doubles doesn't count, so a lesson that uses only such keys
  // leaves the person's choice as it is.
  return letters.keys.some(({ id }) => keys.includes(id) && !pack.keyInfo?.doubles?.[id]);
}

/** The computed layout, and the function that computes one for a preset. */
function useSolver({ w, h, pack, historyDock }: SpreadStageProps) {
  const { kind, settings } = usePage();
  const viewport = useViewportSize();
  const { played } = useKeys();
  // The lesson can only open the letters, never close them: either side being true is enough.
  const lettersOpen = settings.letters[pack.model] || needsLetters(pack, played);
  const { stackView } = settings.prefs;
  // The viewport's height is tested here, not the stage's h: a landscape tablet 560 pixels high
  // gets the minimum of 64, and one 559 high gets none.
  const isTouch = formFactorOf(kind) === "tablet-landscape" && viewport.h >= touchUnit.fromHeight;
  return useMemo(() => {
    const input = {
      W: w,
      H: h,
      kind,
      pack,
      sections: keypadSections(pack),
      shape: displayShape(pack, { stackView }),
      dock: historyDock,
      lettersOpen,
    };
    // The shape is handed back with the layout so that the LCD is later placed with the same shape
    // the solver worked with.
    return {
      shape: input.shape,
      layout: solveSpreadLayout({ ...input, uMin: isTouch ? touchUnit.smallest : undefined }),
      // A preset is solved from the same input, but without the touch minimum. Only its tiles are
      // needed, as they are snapped to the grid afterwards.
      solvePreset: (variant: SpreadPreset) => solveSpreadLayout({ ...input, variant }).tiles,
    };
  }, [w, h, kind, pack, stackView, historyDock, lettersOpen, isTouch]);
}

/** The calculator as tiles that fill the stage: the display, groups of keys and the docked history. */
export function SpreadStage(props: SpreadStageProps) {
  const { w, h, pack } = props;
  const { layout: control, kind, exam } = usePage();
  const { shape, layout, solvePreset } = useSolver(props);
  const { P, G, TP } = spreadMetrics(kind);
  const sections = keypadSections(pack);
  const bands = useMemo(() => legendBands(pack), [pack]);
  const ids = layout.tiles.map((tile) => tile.id);

  const fitsIn = useCallback(
    (size: GridSize): FitsCell =>
      (id, cell) => {
        // The area is the stage at its full height, even while the tool bar takes room from the
        // tiles, so a cell is judged by the size it has outside the editor.
        const rect = cellRect(cell, size, gridArea(w, h, P, G), G);
        return sectionFits(pack, sections, id, rect.w, rect.h, TP);
      },
    [w, h, P, G, TP, pack, sections],
  );
  const snap = useCallback(
    (tiles: readonly SpreadTile[]) => {
      const snapped = snapArrangement(tiles, w, h, P, G);
      // Snapping rounds to whole cells and may shrink tiles to part them, so the result is passed
      // on to enlargeTiles together with a test for this very grid.
      return enlargeTiles(snapped, fitsIn(snapped));
    },
    [w, h, P, G, fitsIn],
  );
  const prepare = useCallback(
    (stored: ArrangeGrid | null) => {
      const size = gridSize(w, h);
      // A stored grid with another number of columns is dropped, while one that differs only in
      // rows is rescaled: 24 by 16 cells on a stage of 1000 by 600 pixels become 24 by 14.
      const rescaled = stored?.cols === size.cols ? rescaleArrangement(stored, size.cols, size.rows) : null;
      const shownIds = layout.tiles.map((tile) => tile.id);
      // The computed layout takes over both when nothing usable was stored and when arrangementFor
      // finds no arrangement for the ids shown now.
      return (rescaled && arrangementFor(shownIds, rescaled)) ?? snap(layout.tiles);
    },
    [w, h, layout, snap],
  );
  const arrangement = useArrangement({
    model: pack.model,
    formFactor: formFactorOf(kind),
    arranging: control.arranging,
    isExam: exam !== null,
    finishArranging: control.finishArranging,
    prepare,
  });
  const { edit } = arrangement;
  const ArrangeEditor = usePart(arrangeEditor, arrangement.isEditing);
  // Until the editor is there, the tiles stay in use, and with them the switch that ends arranging.
  const isEditing = ArrangeEditor !== null;
  // The ids are matched again in each render, since the grid in use may have been made for other
  // tiles than the current layout has. Without a match the solver's tiles are shown.
  const grid = arrangement.grid && arrangementFor(ids, arrangement.grid);

  // The editor's tool bar gets room below the tiles, or it would lie on their corners.
  const area = gridArea(w, isEditing ? h - arrangeBarHeight(w) : h, P, G);
  // Tiles taken from the grid carry no cols, so SectionTile looks for the best column count at the
  // size the person gave them.
  const tiles: readonly SpreadTile[] = grid
    ? ids.map((id) => ({ id, rect: cellRect(grid.tiles[id] ?? { c: 0, r: 0, w: 1, h: 1 }, grid, area, G) }))
    : layout.tiles;

  // A tile that is too small already may still be moved; it only can't shrink further.
  const fits: FitsCell = (id, cell) => {
    const now = grid?.tiles[id];
    // From 3 by 2 cells, a change to 4 by 2 passes at once, but 4 by 1 is lower than before and
    // has to pass the size test.
    if (!grid || (now && cell.w >= now.w && cell.h >= now.h)) return true;
    return fitsIn(grid)(id, cell);
  };

  const { bezelPad, labelH } = layout;
  // The empty rectangle keeps the LCD calculation defined if no tile has the display's id.
  const display = tiles.find((tile) => tile.id === "display")?.rect ?? { x: 0, y: 0, w: 0, h: 0 };
  const lcd = placeLcd(display, shape, bezelPad, labelH);
  // placeLcd works from the display tile's own corner. Bezel takes that result as it is, while the
  // section tiles need it in stage coordinates, so the tile's offset is added.
  const lcdOnStage = { ...lcd, x: display.x + lcd.x, y: display.y + lcd.y };

  // An id that belongs to no section is either the display or, by elimination, the docked history.
  const drawTile = ({ id, rect, cols }: SpreadTile) => {
    const section = sections.find((candidate) => candidate.id === id);
    if (section) {
      // While the editor lies on top, the tiles are inert, so that neither pointer nor focus
      // reaches the keys beneath it.
      const tile = { pack, section, rect, lcd: lcdOnStage, TP, bands, cols, inert: isEditing };
      return <SectionTile key={id} {...tile} />;
    }
    return (
      <div key={id} className="plain-tile" inert={isEditing} style={placed(rect)}>
        {id === "display" ? (
          <Bezel
            rect={{ x: 0, y: 0, w: rect.w, h: rect.h }}
            lcd={lcd}
            labelHeight={labelH}
            padding={bezelPad}
            hasLetters={sections.some((candidate) => candidate.id === "letters")}
          />
        ) : (
          <PageHistory docked />
        )}
      </div>
    );
  };

  return (
    <>
      {tiles.map(drawTile)}
      {ArrangeEditor && grid && (
        <ArrangeEditor
          arr={grid}
          area={area}
          G={G}
          names={Object.fromEntries(ids.map((id) => [id, translate(`section.${id}`)]))}
          fits={fits}
          onChange={edit}
          onDone={control.finishArranging}
          onReset={() => edit(snap(layout.tiles), true)}
          onPreset={(preset) => edit(snap(solvePreset(preset)))}
        />
      )}
    </>
  );
}
