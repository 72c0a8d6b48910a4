/*
 * Lets the user ask for the probability of a region, the cut-off for an area, or the statistics of
 * a list. The inputs are kept as text, and numbers, answer and shading are derived from them on
 * each render. A dragged bound is written back as text into the same state that the fields edit,
 * so picture, fields and answer stay in step. List mode hands over to ListStats and skips all of
 * this.
 */
import { useState } from "react";
import type { EntryProps } from "../../library/entries.tsx";
import { labText } from "../../strings/labText.ts";
import { NumberField, parseLabNumber, SegmentedControl } from "../../widgets/index.ts";
import { AnswerResults } from "./AnswerResults.tsx";
import { type Answer, areaAnswer, inverseAnswer } from "./answers.ts";
import { DistributionPlot } from "./DistributionPlot.tsx";
import { type DistKind, type DistParams, distKinds, distributions } from "./distribution.ts";
import { type Tail, tails } from "./inverse.ts";
import { ListStats } from "./ListStats.tsx";
import { type Region, regions } from "./probability.ts";
import "../../widgets/layout.css";

const modes = ["prob", "inv", "list"] as const;
type Mode = (typeof modes)[number];

/**
 * Text rather than numbers, so that an unfinished entry such as "-" or "0." stays in its field as
 * typed.
 */
type ParamTexts = Readonly<Record<keyof DistParams, string>>;

/**
 * One set serves all kinds. Each kind shows only the fields it uses, and the others keep their
 * values for a later switch.
 */
const startTexts: ParamTexts = { mu: "0", sigma: "1", df: "10", n: "10", p: "0.5", lambda: "3" };

interface RegionInputs {
  readonly region: Region;
  readonly lower: string;
  readonly upper: string;
}

/**
 * Also the initial state of the bounds, so it has to suit the kind selected at the start, normal.
 */
const middle: RegionInputs = { region: "between", lower: "-1", upper: "1" };

/** A region that says something about each kind. */
const firstRegions: Readonly<Record<DistKind, Partial<RegionInputs>>> = {
  normal: middle,
  t: middle,
  chi2: { region: "right", lower: "7.815" },
  binom: { region: "between", lower: "4", upper: "6" },
  poisson: { region: "left", lower: "0", upper: "2" },
};

/**
 * Only df has a label from the string table; the others are symbols. The comparison also narrows
 * param, so the lookup object needs no df entry.
 */
const paramLabel = (param: keyof DistParams): string =>
  param === "df" ? labText("tk.dist.df") : { mu: "μ", sigma: "σ", n: "n", p: "p", lambda: "λ" }[param];

/**
 * Reads all parameters, also those the current kind does not use. Object.fromEntries loses the key
 * names, hence the cast; it holds because the keys come from ParamTexts.
 */
function readParams(texts: ParamTexts): DistParams {
  const read = Object.entries(texts).map(([param, text]) => [param, parseLabNumber(text)]);
  return Object.fromEntries(read) as Record<keyof DistParams, number>;
}

/** The bounds of a region that its fields show. */
const boundsOf: Readonly<Record<Region, readonly ("lower" | "upper")[]>> = {
  left: ["upper"],
  between: ["lower", "upper"],
  right: ["lower"],
};

/** Probabilities as areas under a curve, cut-offs for areas, and the picture of a list of data. */
export default function Distributions({ onCalculate }: EntryProps) {
  const [mode, setMode] = useState<Mode>("prob");
  const [kind, setKind] = useState<DistKind>("normal");
  const [texts, setTexts] = useState(startTexts);
  // Both bounds stay stored even when the region shows one, so going from "left" back to "between"
  // restores the lower one.
  const [bounds, setBounds] = useState(middle);
  const [area, setArea] = useState("0.95");
  const [tail, setTail] = useState<Tail>("left");

  const modeChoice = (
    <SegmentedControl
      label={labText("tk.dist.mode")}
      value={mode}
      options={modes.map((v) => ({ v, label: labText(`tk.dist.mode.${v}`) }))}
      onChange={setMode}
    />
  );
  // This return has to stay below the hooks, since React needs them called in the same order on
  // each render. As the component stays mounted, the inputs of the other modes survive a visit to
  // the list.
  if (mode === "list") {
    return (
      <div className="lab-flow">
        {modeChoice}
        <ListStats onCalculate={onCalculate} />
      </div>
    );
  }

  const params = readParams(texts);
  const { region } = bounds;
  const [lower, upper] = [parseLabNumber(bounds.lower), parseLabNumber(bounds.upper)];
  // Only the inputs of the current mode count: region and bounds for a probability, area and tail
  // for the inverse.
  const answer: Answer =
    mode === "prob"
      ? areaAnswer(kind, params, region, lower, upper)
      : inverseAnswer(kind, params, parseLabNumber(area), tail);
  // An error has no region. NaN fails each comparison in the plot, which then draws the
  // distribution without shading or bound lines.
  const { lo, hi } = "row" in answer ? answer : { lo: Number.NaN, hi: Number.NaN };
  // In inverse mode the bounds are results, so there is nothing to drag.
  const movable = mode === "prob" ? boundsOf[region] : [];

  return (
    <div className="lab-flow">
      {modeChoice}
      <SegmentedControl
        label={labText("tk.dist.kind")}
        value={kind}
        options={distKinds.map((v) => ({ v, label: labText(`tk.dist.${v}`) }))}
        onChange={(next) => {
          setKind(next);
          // The order of the spreads matters: the new kind's values win, and what it leaves out
          // stays. Going from normal to chi2 gives region "right" and lower "7.815", while upper
          // keeps its text.
          setBounds({ ...bounds, ...firstRegions[next] });
        }}
      />
      <div className="lab-columns">
        <div className="lab-flow">
          {distributions[kind].isValid(params) && (
            <DistributionPlot
              kind={kind}
              params={params}
              lo={lo}
              hi={hi}
              handles={movable
                .map((name) => [name, name === "lower" ? lower : upper] as const)
                .filter(([, x]) => Number.isFinite(x))}
              onMove={(name, x) => setBounds((current) => ({ ...current, [name]: String(x) }))}
            />
          )}
          <p className="lab-note">{labText(`tk.dist.${kind}.note`)}</p>
        </div>
        <div className="lab-flow">
          <div className="lab-form">
            {distributions[kind].params.map((param) => (
              <NumberField
                key={param}
                label={paramLabel(param)}
                value={texts[param]}
                onChange={(text) => setTexts({ ...texts, [param]: text })}
              />
            ))}
          </div>
          {mode === "prob" ? (
            <>
              <SegmentedControl
                label={labText("tk.dist.region")}
                value={region}
                options={regions.map((v) => ({ v, label: labText(`tk.dist.region.${v}`) }))}
                onChange={(next) => setBounds({ ...bounds, region: next })}
              />
              <div className="lab-form">
                {boundsOf[region].map((name) => (
                  <NumberField
                    key={name}
                    label={labText(`tk.dist.${name}`)}
                    value={bounds[name]}
                    onChange={(text) => setBounds({ ...bounds, [name]: text })}
                  />
                ))}
              </div>
            </>
          ) : (
            <>
              <SegmentedControl
                label={labText("tk.dist.tail")}
                value={tail}
                options={tails.map((v) => ({ v, label: labText(`tk.dist.region.${v}`) }))}
                onChange={setTail}
              />
              <div className="lab-form">
                <NumberField label={labText("tk.dist.area")} value={area} onChange={setArea} />
              </div>
            </>
          )}
          <AnswerResults answer={answer} onCalculate={onCalculate} />
        </div>
      </div>
    </div>
  );
}
