/*
 * Joins the separate English tables into one flat object and derives the type of valid message
 * keys from it. Where two parts share a key, the later spread wins without an error, so keys must
 * be unique across parts; en.test.ts checks that. A new part takes effect only once it is spread
 * here or into startTexts.
 */
import { arranging } from "./english/arranging.ts";
import { dataExchange } from "./english/dataExchange.ts";
import { examSetup } from "./english/examSetup.ts";
import { graphExamplesAlgebra } from "./english/graphExamplesAlgebra.ts";
import { graphExamplesCurves } from "./english/graphExamplesCurves.ts";
import { grapher } from "./english/grapher.ts";
import { grapherErrors } from "./english/grapherErrors.ts";
import { graphGallery } from "./english/graphGallery.ts";
import { graphs } from "./english/graphs.ts";
import { help } from "./english/help.ts";
import { keyNames } from "./english/keyNames.ts";
import { notebook } from "./english/notebook.ts";
import { presenter } from "./english/presenter.ts";
import { sheets } from "./english/sheets.ts";
import { steps } from "./english/steps.ts";
import { sync } from "./english/sync.ts";
import { teachers } from "./english/teachers.ts";
import { startTexts } from "./startTexts.ts";

/**
 * The English interface texts: the key set of every language, and the fallback of all others.
 * The other languages' tables keep the order of this one.
 */
export const english = {
  ...startTexts,
  ...arranging,
  ...sheets,
  ...presenter,
  ...keyNames,
  ...examSetup,
  ...sync,
  ...teachers,
  ...steps,
  ...dataExchange,
  ...help,
  ...graphs,
  ...graphGallery,
  ...graphExamplesAlgebra,
  ...graphExamplesCurves,
  ...notebook,
  ...grapher,
  ...grapherErrors,
} as const;

/**
 * Follows the table by itself: "exam.title" belongs to it because examSetup is spread above, and
 * removing that entry makes typed uses of the key fail to compile.
 */
export type MessageKey = keyof typeof english;
