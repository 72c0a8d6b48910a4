/*
 * Pairs the keyboard of each preview with its behaviour and hands out engine modules for single
 * models. previewFor picks the engine by family, and the engine fills in the model's id, family
 * and display name.
 */
import type { ModelFamily } from "../../packs/pack.ts";
import type { EngineModule } from "../contract.ts";
import { graphingPack } from "./graphing/pack.ts";
import { graphingPreview } from "./graphing/preview.ts";
import type { PreviewPack } from "./keypad.ts";
import { type PreviewKind, type PreviewState, previewMachine } from "./previewMachine.ts";
import { rpnPack } from "./rpn/pack.ts";
import { rpnPreview } from "./rpn/preview.ts";
import { textbookPack } from "./textbook/pack.ts";
import { textbookPreview } from "./textbook/preview.ts";

type EngineOf = (id: string, family: ModelFamily, name: string) => EngineModule;

/**
 * The State type ends here, so previews with different states fit into one table.
 */
function engineOf<State extends PreviewState>(keyboard: PreviewPack, kind: PreviewKind<State>): EngineOf {
  return (id, family, name) => ({
    pack: { model: id, family, displayName: name, ...keyboard },
    savedForm: kind.savedForm,
    // Each call makes a machine with its own state.
    create: () => previewMachine(id, kind),
  });
}

const graphing = engineOf(graphingPack, graphingPreview);

const engines: Partial<Readonly<Record<ModelFamily, EngineOf>>> = {
  casio: engineOf(textbookPack, textbookPreview),
  hp: engineOf(rpnPack, rpnPreview),
};

/** A simple calculator of the family, which serves a model until its own engine exists. */
export function previewFor(id: string, family: ModelFamily, name: string): EngineModule {
  // A family without an entry gets the graphing preview.
  return (engines[family] ?? graphing)(id, family, name);
}
