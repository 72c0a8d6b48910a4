/*
 * Shows a typed or pasted list of numbers as a histogram, a box plot, a grid of statistics and two
 * formulas. The raw text is the only state: when it changes, it is parsed into values, statistics
 * and bins, which travel together to the figures and the results. A text without numbers gives
 * null, and an error note then takes the place of everything below the input.
 */
import { useId, useMemo, useState } from "react";
import { oneVarStats } from "../../../numeric/index.ts";
import { pasteColumns } from "../../../ui/services/pasting.ts";
import { FormulaDecimal, plainNumber } from "../../formula/index.ts";
import { labText } from "../../strings/labText.ts";
import {
  ErrorNote,
  type FormulaResult,
  FormulaResults,
  formatLabNumber,
  LabFigure,
  type OnCalculate,
  StatReadout,
} from "../../widgets/index.ts";
import { type HistogramBin, histogramBins, parseDataList } from "./dataList.ts";
import { BoxPlot, Histogram } from "./ListPlots.tsx";
import "./distributions.css";

const startList = "12, 15, 15, 18, 20, 21, 21, 21, 24, 26, 30, 35";

/** Beyond this the sum would fill several screens of the calculator. */
const mostWrittenOut = 40;

export type ListSummary = ReturnType<typeof oneVarStats>;

interface ReadList {
  readonly values: readonly number[];
  readonly stats: ListSummary;
  readonly bins: readonly HistogramBin[];
}

/**
 * An empty list stops here, so the statistics are not asked for without values, and the component
 * can tell from null that it has nothing to draw.
 */
function readList(text: string): ReadList | null {
  const values = parseDataList(text);
  if (values.length === 0) return null;
  return { values, stats: oneVarStats(values), bins: histogramBins(values) };
}

/**
 * The label of a tile is also its React key, so no two tiles may share one. The interquartile
 * range is taken from the unrounded quartiles and rounded only for display.
 */
function tilesOf(stats: ListSummary): [label: string, value: string][] {
  const { n, mean, sumX, sumX2, Sx, sigmaX, minX, Q1, med, Q3, maxX } = stats;
  const short = (x: number) => formatLabNumber(x, 8);
  return [
    ["n", String(n)],
    ["x̄", short(mean)],
    ["Σx", formatLabNumber(sumX, 10)],
    ["Σx²", formatLabNumber(sumX2, 10)],
    ["Sx", short(Sx)],
    ["σx", short(sigmaX)],
    ["minX", short(minX)],
    ["Q1", short(Q1)],
    ["Med", short(med)],
    ["Q3", short(Q3)],
    ["maxX", short(maxX)],
    ["IQR", short(Q3 - Q1)],
  ];
}

function resultsOf({ values, stats }: ReadList): FormulaResult[] {
  // The values 12 and 15 end up as (12+15)/2 below; without the brackets only the last value would
  // be divided.
  const sum = values.map((value) => plainNumber(new FormulaDecimal(value))).join("+");
  const mean: FormulaResult = {
    id: "mean",
    label: labText("tk.dist.mean"),
    latex: "\\bar{x} = \\dfrac{\\sum x}{n}",
    value: formatLabNumber(stats.mean, 10),
    expr: `(${sum})/${values.length}`,
  };
  // Unlike the mean, this result has no expression to hand to a calculator.
  const deviation: FormulaResult = {
    id: "sx",
    label: labText("tk.dist.sx"),
    latex: "S_x = \\sqrt{\\dfrac{\\sum (x-\\bar{x})^2}{n-1}}",
    value: formatLabNumber(stats.Sx, 10),
  };
  // A list of 40 values still gets the mean with its sum written out; from 41 on only the
  // deviation is left here, while the tiles go on showing x̄.
  return values.length <= mostWrittenOut ? [mean, deviation] : [deviation];
}

/** A pasted list of data with its pictures and statistics. */
export function ListStats({ onCalculate }: { readonly onCalculate?: OnCalculate }) {
  const id = useId();
  // Kept as typed, not as numbers, so that an unfinished entry such as "12," stays as it is.
  const [text, setText] = useState(startList);
  const list = useMemo(() => readList(text), [text]);
  return (
    <>
      <div className="lab-field dist-list">
        <label htmlFor={id}>{labText("tk.dist.listLabel")}</label>
        <textarea
          id={id}
          className="field"
          dir="ltr"
          rows={4}
          value={text}
          inputMode="text"
          autoComplete="off"
          spellCheck={false}
          onChange={(event) => setText(event.target.value)}
          onPaste={pasteColumns}
        />
      </div>
      {list ? (
        <div className="lab-columns">
          <div className="lab-flow">
            <LabFigure>
              <Histogram bins={list.bins} stats={list.stats} />
              <BoxPlot bins={list.bins} stats={list.stats} />
            </LabFigure>
            <p className="lab-note">{labText("tk.dist.listKeys")}</p>
          </div>
          <div className="lab-flow">
            <div className="lab-stats">
              {tilesOf(list.stats).map(([label, value]) => (
                <StatReadout key={label} label={label} value={value} />
              ))}
            </div>
            <FormulaResults items={resultsOf(list)} onCalculate={onCalculate} />
          </div>
        </div>
      ) : (
        <ErrorNote>{labText("tk.dist.listEmpty")}</ErrorNote>
      )}
    </>
  );
}
