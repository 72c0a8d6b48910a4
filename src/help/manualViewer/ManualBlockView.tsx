/*
 * Renders one block of a manual section by finding out which kind of record it is. Texts go
 * through `ManualRichText` with the context's model, so keys and formulas in them are shown for
 * that calculator. Tables and cross-references are built here, while screens, diagrams and
 * examples are handed to their own components. Cross-references are resolved against the guides
 * and the open manual, and a click goes back through the context's callbacks.
 */
import { translate } from "../../ui/services/texts.ts";
import { guideTitle } from "../guideTexts.ts";
import { Formula, ManualRichText } from "../ManualRichText.tsx";
import type { ManualBlock, ManualTable } from "../records.ts";
import { guidesById } from "../search/index.ts";
import type { ChapterContext } from "./context.ts";
import { DiagramFigure } from "./DiagramFigure.tsx";
import { ManualExampleView } from "./ManualExampleView.tsx";
import { ScreenFigure } from "./ScreenFigure.tsx";
import { WideContent } from "./WideContent.tsx";

export interface ManualBlockViewProps {
  readonly context: ChapterContext;
  readonly block: ManualBlock;
  /** Of an example. */
  readonly number: string;
  /**
   * Like `number`, it is used by examples alone and passed on to `ManualExampleView`.
   */
  readonly sectionId: string;
}

/**
 * The first cell of each row becomes the row's header, which lets a screen reader name the row. A
 * row without cells still gets an empty header.
 */
function Table({ model, table }: { readonly model: string; readonly table: ManualTable }) {
  const rich = (text: string) => <ManualRichText model={model} text={text} />;
  return (
    <WideContent className="hm-table">
      <table>
        <thead>
          <tr>
            {table.head.map((cell, column) => (
              <th key={column} scope="col">
                {rich(cell)}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {table.rows.map(([header = "", ...cells], row) => (
            <tr key={row}>
              <th scope="row">{rich(header)}</th>
              {cells.map((cell, column) => (
                <td key={column}>{rich(cell)}</td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    </WideContent>
  );
}

interface SeeLink {
  readonly title: string;
  readonly open: () => void;
}

/** A guide wins over a chapter of the same name; what leads nowhere is left out. */
function findLink(target: string, { model, manual, onOpen, onGuide }: ChapterContext): SeeLink | undefined {
  // Guides are looked up with the whole target, before it is split at "#".
  const guide = guidesById.get(target);
  if (guide) return { title: guideTitle(guide), open: () => onGuide(guide.id) };
  // "lists#sorting" gives chapter "lists" and section "sorting". Without a "#", `sec` is undefined
  // and the link opens the chapter itself.
  const [ch = "", sec] = target.split("#");
  const chapter = manual.chapters.find(({ id }) => id === ch);
  const section = chapter?.sections.find(({ id }) => id === sec);
  // A section that was asked for but not found drops the link instead of falling back to its
  // chapter. A bare "lists#" is dropped too unless a section has an empty id, because `sec` is
  // then "" and not undefined.
  if (!chapter || (sec !== undefined && !section)) return undefined;
  const place = section ?? chapter;
  return { title: place.title, open: () => onOpen({ v: "manual", id: model, ch, sec }) };
}

function SeeAlso({
  targets,
  context,
}: {
  readonly targets: readonly string[];
  readonly context: ChapterContext;
}) {
  // An undefined link turns into an empty array, which `flatMap` removes.
  const links = targets.flatMap((target) => findLink(target, context) ?? []);
  // Without this, a block whose targets all lead nowhere would leave the "see also" tag standing
  // alone.
  if (links.length === 0) return null;
  return (
    <p className="hm-see">
      <span className="hm-tag">{translate("manual.seeAlso")}</span>
      {links.map(({ title, open }) => (
        <button key={title} type="button" onClick={open}>
          {title}
        </button>
      ))}
    </p>
  );
}

/**
 * The tests look for the property that marks a kind, and each one narrows the type for those after
 * it. A new kind of block needs its branch before the last line, which reads `block.see` from
 * whatever is left.
 */
export function ManualBlockView({ context, block, number, sectionId }: ManualBlockViewProps) {
  const { model } = context;
  const rich = (text: string) => <ManualRichText model={model} text={text} />;
  if ("p" in block) return <p>{rich(block.p)}</p>;
  if ("note" in block) return <p className="help-note">{rich(block.note)}</p>;
  if ("list" in block) {
    const List = block.ordered ? "ol" : "ul";
    return (
      <List>
        {block.list.map((item, index) => (
          <li key={index}>{rich(item)}</li>
        ))}
      </List>
    );
  }
  if ("table" in block) return <Table model={model} table={block.table} />;
  if ("math" in block) {
    return (
      <figure className="hm-formula">
        <WideContent>
          <Formula latex={block.math} display />
        </WideContent>
        {block.caption && <figcaption>{rich(block.caption)}</figcaption>}
      </figure>
    );
  }
  if ("screen" in block) return <ScreenFigure model={model} screen={block.screen} />;
  if ("diagram" in block) return <DiagramFigure model={model} diagram={block.diagram} />;
  if ("example" in block) {
    return (
      <ManualExampleView context={context} example={block.example} number={number} sectionId={sectionId} />
    );
  }
  return <SeeAlso targets={block.see} context={context} />;
}
