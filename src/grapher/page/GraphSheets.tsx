/*
 * Shows at most one sheet, picked by name: the table gives its title and width, and SheetBody,
 * loaded on demand, fills it. Closing asks the page to open null, which brings the name back as
 * null.
 */
import { componentOnDemand } from "../../ui/page/index.ts";
import { type MessageKey, translate } from "../../ui/services/texts.ts";
import { Sheet } from "../../ui/sheet/index.ts";
import type { PageControl, SheetName } from "./pageControl.ts";

/**
 * The Record type demands an entry for each SheetName. Titles stay message keys until a sheet is
 * rendered.
 */
const sheets: Readonly<Record<SheetName, { readonly title: MessageKey; readonly wide?: true }>> = {
  examples: { title: "grapher.examples", wide: true },
  share: { title: "grapher.share.title" },
  make: { title: "grapher.make.title" },
  handheld: { title: "grapher.hh.sheet", wide: true },
  menu: { title: "grapher.menu.title", wide: true },
};

export const SheetBody = componentOnDemand(async () => (await import("../sheets/SheetBody.tsx")).SheetBody);

interface GraphSheetsProps {
  readonly name: SheetName | null;
  readonly page: PageControl;
}

/**
 * Keyed by name, so going from menu to share mounts a new Sheet instead of reusing the old one's
 * state.
 */
export function GraphSheets({ name, page }: GraphSheetsProps) {
  if (name === null) return null;
  const { title, wide } = sheets[name];
  return (
    <Sheet key={name} open title={translate(title)} wide={wide} onClose={() => page.openSheet(null)}>
      <SheetBody name={name} page={page} />
    </Sheet>
  );
}
