export { parseLocaleNumber as parseLabNumber } from "../../numeric/typed/typedNumber.ts";
export { Chips } from "./Chips.tsx";
export type { ChartBar, ChartLayer, ChartSeries } from "./charts.tsx";
export { LineChart, StackedBarChart } from "./charts.tsx";
export type { LabFunction, PlotCurve, PlotFrame } from "./curve.ts";
export { autoYRange, curvePath, plotFrame, regionPoints } from "./curve.ts";
export { ExampleChips } from "./ExampleChips.tsx";
export type { FormulaResult, OnCalculate } from "./FormulaResults.tsx";
export { FormulaResults } from "./FormulaResults.tsx";
export type { WidgetOption } from "./fields.tsx";
export { LabSelect, LabSlider, NumberField, SegmentedControl } from "./fields.tsx";
export type { LegendEntry, Tone } from "./LabFigure.tsx";
export { LabFigure } from "./LabFigure.tsx";
export { LabPlot } from "./LabPlot.tsx";
export {
  formatLabFixed,
  formatLabNumber,
  parseLabAmount,
  parsePureNumber,
  timesPowerOfTen,
  withMinusSign,
} from "./numberText.ts";
export { PlotAxes } from "./PlotAxes.tsx";
export { ErrorNote, StatReadout } from "./readouts.tsx";
export { compactTickLabel, niceTicks, tickLabel } from "./ticks.ts";
