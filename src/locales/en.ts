import { classroom } from "./english/classroom.ts";
import { dataExchange } from "./english/dataExchange.ts";
import { graphExamplesAlgebra } from "./english/graphExamplesAlgebra.ts";
import { graphExamplesCurves } from "./english/graphExamplesCurves.ts";
import { grapher } from "./english/grapher.ts";
import { grapherErrors } from "./english/grapherErrors.ts";
import { graphGallery } from "./english/graphGallery.ts";
import { graphs } from "./english/graphs.ts";
import { help } from "./english/help.ts";
import { layout } from "./english/layout.ts";
import { notebook } from "./english/notebook.ts";
import { shell } from "./english/shell.ts";
import { spokenNames } from "./english/spokenNames.ts";
import { steps } from "./english/steps.ts";
import { sync } from "./english/sync.ts";

/**
 * The English interface texts: the key set of every language, and the fallback of all others.
 * The other languages' tables keep the order of this one.
 */
export const english = {
  ...shell,
  ...spokenNames,
  ...graphGallery,
  ...graphExamplesAlgebra,
  ...graphExamplesCurves,
  ...sync,
  ...classroom,
  ...steps,
  ...notebook,
  ...dataExchange,
  ...help,
  ...layout,
  ...graphs,
  ...grapher,
  ...grapherErrors,
} as const;

export type MessageKey = keyof typeof english;
