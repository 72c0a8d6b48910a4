/*
 * A form with a field for each side and angle, which solves the triangle again whenever a text or
 * the angle unit changes. The typed texts, the unit and the place of the chosen triangle are the
 * state; the solution, the common scale and the worked steps are derived from them while
 * rendering. Where two triangles fit, both are drawn, and clicking a drawing or using the switch
 * selects the one whose data and steps are listed. Errors come back from solveTriangle as codes
 * and are turned into texts here.
 */
import { useMemo, useState } from "react";
import { punctuation } from "../../../ui/services/texts.ts";
import type { EntryProps } from "../../library/entries.tsx";
import { labText } from "../../strings/labText.ts";
import {
  Chips,
  ErrorNote,
  type FormulaResult,
  FormulaResults,
  NumberField,
  parseLabNumber,
  SegmentedControl,
} from "../../widgets/index.ts";
import { angles, isAngle, type Letter, sides } from "./letters.ts";
import { type AngleUnit, notations, shortNumber } from "./notation.ts";
import type { Finding } from "./rules.ts";
import {
  type SolvedTriangle,
  solveTriangle,
  type TriangleCase,
  type TriangleSolution,
} from "./solveTriangle.ts";
import { commonScale, TriangleFigure } from "./TriangleFigure.tsx";

/**
 * Kept exactly as typed; numbers are made from it only for solving.
 */
type Texts = Readonly<Record<Letter, string>>;

const letters = [...sides, ...angles];
const empty: Texts = { a: "", b: "", c: "", A: "", B: "", C: "" };

/**
 * Each fills exactly three letters, as the solver demands, and its angles are in degrees.
 */
const examples = {
  sss: { ...empty, a: "3", b: "4", c: "5" },
  sas: { ...empty, a: "5", b: "7", C: "49" },
  asa: { ...empty, A: "40", B: "60", c: "10" },
  ssa: { ...empty, a: "6", b: "8", A: "30" },
} as const satisfies Readonly<Record<string, Texts>>;

const exampleIds = Object.keys(examples) as (keyof typeof examples)[];

const angleSuffix = { deg: "°", rad: " rad" } as const;

function resultOf({ find, law, value, latex, expr }: Finding, step: number, unit: AngleUnit): FormulaResult {
  // The pattern also finds asin and acos, so the hint about the calculator's angle mode appears
  // for inverse functions too. An expression such as 3+4+5 gets none.
  const needsMode = /sin|cos|tan/.test(expr);
  return {
    id: `${find}-${step}`,
    label: `${labText(`tk.tri.law.${law}`)}${punctuation().arrow}${labText(`tk.tri.find.${find}`)}`,
    value: shortNumber(value) + (isAngle(find) ? angleSuffix[unit] : ""),
    latex,
    expr,
    angle: unit === "deg" ? "DEG" : "RAD",
    hint: needsMode ? labText(`tk.hint.${unit}`) : undefined,
  };
}

/** In the letters of the language: SSA is SSW in German. */
const caseName = (name: TriangleCase): string =>
  [...name].map((letter) => labText(letter === "S" ? "tk.tri.sideLetter" : "tk.tri.angleLetter")).join("");

/**
 * An error found before the case is known leaves no name and so no badge. The paragraph is
 * rendered even when empty, so that the status region is already there when its text changes. The
 * remark on how many triangles fit belongs to SSA alone.
 */
function TriangleStatus({ solution }: { readonly solution: TriangleSolution }) {
  const { case: name, error, triangles } = solution;
  return (
    <p className="triangle-status" role="status">
      {name && <span className="badge">{caseName(name)}</span>}
      {name === "SSA" && !error && labText(triangles.length > 1 ? "tk.tri.ambig2" : "tk.tri.ambig1")}
    </p>
  );
}

/** Everything about one triangle. */
function TriangleData({ triangle, unit }: { readonly triangle: SolvedTriangle; readonly unit: AngleUnit }) {
  // The angles of a solved triangle are in radians, unlike the values of its steps, so they are
  // converted here and must not be converted in resultOf.
  const { fromRadians } = notations[unit];
  const rows: [name: string, value: string][] = [
    ...sides.map((side): [string, string] => [side, shortNumber(triangle[side])]),
    ...angles.map((angle): [string, string] => [
      angle,
      shortNumber(fromRadians(triangle[angle])) + angleSuffix[unit],
    ]),
    [labText("label.area"), shortNumber(triangle.area)],
    [labText("label.perimeter"), shortNumber(triangle.perimeter)],
  ];
  return (
    <dl className="triangle-data">
      {rows.map(([name, value]) => (
        <div key={name}>
          <dt>{name}</dt>
          <dd dir="ltr">{value}</dd>
        </div>
      ))}
    </dl>
  );
}

/** Finds a triangle from any three of its sides and angles. */
export default function TriangleSolver({ onCalculate }: EntryProps) {
  const [unit, setUnit] = useState<AngleUnit>("deg");
  // This example has two solutions, so the choice between triangles is visible from the start.
  const [texts, setTexts] = useState<Texts>(examples.ssa);
  const [chosen, setChosen] = useState(0);
  const solution = useMemo(() => {
    // A text that does not read as a finite number is left out altogether, not passed as NaN:
    // solveTriangle counts the entries it gets and wants exactly three.
    const values = letters.map((letter) => [letter, parseLabNumber(texts[letter])] as const);
    return solveTriangle(Object.fromEntries(values.filter(([, value]) => Number.isFinite(value))), unit);
  }, [texts, unit]);
  const { error, triangles } = solution;
  // Changing the unit does not reset the choice, so it may point past the end of a shorter list
  // and is limited here. With no triangles the index is -1 and shown is undefined, which hides the
  // results. That happens when 6, 8 and an angle of 30 are switched to radians, as 30 is more than
  // π.
  const shown = triangles[Math.min(chosen, triangles.length - 1)];
  // Taken over all the triangles, not just the shown one, so that two solutions can be compared by
  // eye. Without triangles it is Infinity, but then no figure is rendered.
  const scale = commonScale(triangles);
  const steps = useMemo(() => shown?.steps.map((step, place) => resultOf(step, place, unit)), [shown, unit]);
  const load = (example: Texts) => {
    // The examples are written in degrees; left in radians, their angles would be too large for a
    // triangle.
    setUnit("deg");
    setTexts(example);
    setChosen(0);
  };
  return (
    <div className="lab-flow">
      <p>{labText("tk.tri.intro")}</p>
      <div className="triangle-start">
        <SegmentedControl
          label={labText("tk.angleUnit")}
          value={unit}
          options={[
            { v: "deg", label: labText("tk.deg") },
            { v: "rad", label: labText("tk.rad") },
          ]}
          onChange={setUnit}
        />
        <Chips label={labText("tk.examples")}>
          {exampleIds.map((id) => (
            <button key={id} type="button" onClick={() => load(examples[id])}>
              {labText(`tk.tri.ex.${id}`)}
            </button>
          ))}
          <button type="button" onClick={() => setTexts(empty)}>
            {labText("tk.clear")}
          </button>
        </Chips>
      </div>
      <div className="triangle-fields">
        {letters.map((letter) => (
          <NumberField
            key={letter}
            name={letter}
            label={
              <>
                <i>{letter}</i> ({labText(isAngle(letter) ? "tk.tri.angle" : "tk.tri.side")})
              </>
            }
            unit={isAngle(letter) ? angleSuffix[unit].trim() : undefined}
            value={texts[letter]}
            onChange={(text) => {
              setTexts({ ...texts, [letter]: text });
              // The earlier choice belonged to other triangles, so an edit goes back to the first.
              setChosen(0);
            }}
          />
        ))}
      </div>
      <TriangleStatus solution={solution} />
      {error && <ErrorNote>{labText(`tk.tri.err.${error}`)}</ErrorNote>}
      {shown && steps && (
        <div className="lab-columns">
          <div className="lab-flow">
            {triangles.length > 1 && (
              <SegmentedControl
                label={labText("tk.tri.which")}
                value={triangles.indexOf(shown)}
                options={triangles.map((_, place) => ({
                  v: place,
                  label: labText("tk.tri.nth", { n: place + 1 }),
                }))}
                onChange={setChosen}
              />
            )}
            {triangles.map((triangle, place) => (
              <button
                key={place}
                type="button"
                className="triangle-choice"
                aria-pressed={triangle === shown}
                onClick={() => setChosen(place)}
              >
                <TriangleFigure tri={triangle} k={scale} unit={unit} idx={place} />
              </button>
            ))}
            <TriangleData triangle={shown} unit={unit} />
          </div>
          <FormulaResults title={labText("tk.steps")} items={steps} onCalculate={onCalculate} />
        </div>
      )}
    </div>
  );
}
