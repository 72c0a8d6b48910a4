import { calculus } from "./calculus.ts";
import { cards, cardVariables } from "./cards.ts";
import {
  chemistry,
  molarMass,
  periodicTable,
  scientificNotation,
  significantFigures,
  unitConverter,
} from "./chemistry.ts";
import { conics } from "./conics.ts";
import { distributions } from "./distributions.ts";
import { elements } from "./elements.ts";
import { finance } from "./finance.ts";
import {
  explanationHeadings,
  gallery,
  graph3d,
  presetExplanations,
  presetNotes,
  presets,
} from "./graph3d.ts";
import {
  labCategory,
  labs,
  library,
  sharedLabTexts,
  sharedToolkitTexts,
  toolkitCategory,
  toolkits,
} from "./library.ts";
import { modelExport } from "./modelExport.ts";
import { results } from "./results.ts";
import { namedVariables, shapes, variables } from "./shapes.ts";
import { sheetFormulas, sheetSections, sheets } from "./sheets.ts";
import { solids } from "./solids.ts";
import { triangle } from "./triangle.ts";
import { unitCircle } from "./unitCircle.ts";
import { constants, units } from "./units.ts";
import { vectors } from "./vectors.ts";

/** All texts of the library, in the order in which every translation lists them. */
export const english = {
  ...variables,
  ...shapes,
  ...results,
  ...cardVariables,
  ...cards,
  ...library,
  ...namedVariables,
  ...toolkitCategory,
  ...sharedToolkitTexts,
  ...toolkits,
  ...triangle,
  ...unitCircle,
  ...conics,
  ...distributions,
  ...chemistry,
  ...significantFigures,
  ...scientificNotation,
  ...periodicTable,
  ...molarMass,
  ...unitConverter,
  ...finance,
  ...elements,
  ...labCategory,
  ...sharedLabTexts,
  ...labs,
  ...graph3d,
  ...presets,
  ...modelExport,
  ...calculus,
  ...solids,
  ...units,
  ...constants,
  ...vectors,
  ...sheets,
  ...sheetSections,
  ...sheetFormulas,
  ...gallery,
  ...explanationHeadings,
  ...presetNotes,
  ...presetExplanations,
};
