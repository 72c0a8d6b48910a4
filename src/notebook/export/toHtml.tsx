/*
 * Turns a notebook and the outputs of its last run into the text of one HTML page with its styles
 * written into it. toHtml builds the head by hand and lets React render the body, which
 * staticMarkup reads back as a string, so a DOM is needed. Each cell is drawn by its type first
 * and then by the kind of its output, which is looked up by cell id. Nothing is evaluated here: a
 * cell without a fitting output falls back to its source or to nothing.
 */
import type { ReactNode } from "react";
import { flushSync } from "react-dom";
import { createRoot } from "react-dom/client";
import mathCss from "../../ui/math/math.css?raw";
import { texToHtml } from "../../ui/math/TexView.tsx";
import { DEFAULT_TABLE_NAME, type NotebookCell, type NotebookDoc } from "../document/notebook.ts";
import type { CellOutput, CellOutputs } from "../evaluate/cellOutput.ts";
import { plot3dToSvg } from "../plots/plot3dToSvg.ts";
import { plotToSvg } from "../plots/plotToSvg.ts";
import { type AdvancedLineUi, WaitingNote } from "../render/AdvancedLineOutput.tsx";
import { dataTableRows } from "../render/dataRows.ts";
import documentCss from "../render/document.css?raw";
import { Hints } from "../render/Hints.tsx";
import { LineError } from "../render/LineError.tsx";
import { MarkdownView } from "../render/MarkdownView.tsx";
import { MathLinesView } from "../render/MathLinesView.tsx";
import { TableView } from "../render/TableView.tsx";
import pageCss from "./exportedPage.css?raw";

function Tex({ tex }: { readonly tex: string }) {
  // As MathML the formula is laid out by the browser that opens the page, and no script has to run
  // there.
  const markup = texToHtml(tex, "mathml");
  // biome-ignore lint/security/noDangerouslySetInnerHtml: the typesetter escapes the text and refuses trusted commands
  return <span className="nb-tex" dangerouslySetInnerHTML={{ __html: markup }} />;
}

/** Only what stands still: nobody can run a cell of an exported page. */
const advancedUi: AdvancedLineUi = { renderTex: (tex) => <Tex tex={tex} /> };

function Drawing({ svg }: { readonly svg: string }) {
  // biome-ignore lint/security/noDangerouslySetInnerHtml: the plots escape every text that they draw
  return <div className="nb-static-plot" dangerouslySetInnerHTML={{ __html: svg }} />;
}

const Source = ({ src }: { readonly src: string }) => <pre className="nb-static-src">{src}</pre>;

function PlotOutput({ id, output }: { readonly id: string; readonly output: CellOutput | undefined }) {
  // A cell that was never run has no output and ends in the default branch, so only its source,
  // which CellContent draws above, is left of it.
  switch (output?.kind) {
    case "plot2d": {
      const { plot, hints } = output;
      // Ids inside an SVG count for the whole page. The prefix keeps two drawings from referring
      // to each other's parts: a cell with the id 7 gets x7.
      return (
        <>
          <Drawing svg={plotToSvg(plot, plot.view, { W: 720, H: 440, idPrefix: `x${id}` })} />
          <Hints hints={hints} />
        </>
      );
    }
    case "plot3d":
      return <Drawing svg={plot3dToSvg(output.plot, 720, 460)} />;
    case "error":
      return <LineError>{output.error}</LineError>;
    case "waiting":
      return <WaitingNote />;
    default:
      return null;
  }
}

interface StaticCellProps {
  readonly cell: NotebookCell;
  readonly output: CellOutput | undefined;
  readonly showApprox: boolean;
}

function CellContent({ cell: { id, type, src, name }, output, showApprox }: StaticCellProps) {
  switch (type) {
    case "text":
      return <MarkdownView src={src} />;
    case "math":
      // Covers a cell that hasn't run as well as one whose output is an error or still waiting:
      // the reader then sees what was typed.
      if (output?.kind !== "math") return <Source src={src} />;
      return <MathLinesView lines={output.lines} showApprox={showApprox} adv={advancedUi} />;
    case "plot":
      return (
        <>
          <Source src={src.trim()} />
          <PlotOutput id={id} output={output} />
        </>
      );
    case "data":
      // Unlike math, a data cell without a table leaves its section empty; its source isn't shown
      // in its place.
      if (output?.kind !== "data") return null;
      return (
        <>
          <p className="nb-static-name">
            <span className="nb-chip">{name || DEFAULT_TABLE_NAME}</span>
          </p>
          <TableView {...dataTableRows(output.table)} />
          {output.bound.length > 0 && (
            <div className="nb-bound">
              {output.bound.map((list) => (
                <span key={list} className="nb-chip">
                  {list}
                </span>
              ))}
            </div>
          )}
        </>
      );
  }
}

interface StaticNotebookProps {
  readonly notebook: NotebookDoc;
  readonly outputs: CellOutputs;
}

function StaticNotebook({ notebook, outputs }: StaticNotebookProps) {
  // Trimmed first, so that a title of blanks gives no empty heading. Cells are treated alike
  // below: one whose source is only blanks gets no section, even if outputs still holds a result
  // for it.
  const title = notebook.title.trim();
  return (
    <article className="nb-doc">
      {title !== "" && (
        <h1 className="nb-doc-title" dir="auto">
          {title}
        </h1>
      )}
      {notebook.cells
        .filter(({ src }) => src.trim() !== "")
        .map((cell) => (
          <section key={cell.id} className={`nb-static-cell nb-static-${cell.type}`}>
            <CellContent
              cell={cell}
              output={outputs.get(cell.id)}
              showApprox={notebook.settings.showApprox}
            />
          </section>
        ))}
    </article>
  );
}

/** Drawn beside the page and read back, which spares everyone the library's second renderer. */
function staticMarkup(content: ReactNode): string {
  // The host is never attached to the document, so nothing flashes on the screen, but components
  // rendered into it can't measure themselves either: every size reads as 0.
  const host = document.createElement("div");
  const root = createRoot(host);
  // A root renders later by default, and innerHTML would still be empty on the next line.
  // flushSync commits at once, but not while React is already rendering, so call this from an
  // event handler rather than from a render or an effect.
  flushSync(() => root.render(content));
  // Must be read before unmount, which empties the host.
  const markup = host.innerHTML;
  root.unmount();
  return markup;
}

/**
 * The ampersand has to go first. Replaced last, it would also hit the ampersands of the entities
 * just written, and the reader would see those instead of the signs.
 */
const escapeText = (text: string): string =>
  text.replaceAll("&", "&amp;").replaceAll("<", "&lt;").replaceAll(">", "&gt;");

/** The rules that lay out math, without those of the calculators. */
function typesetMathRules(): string {
  // Both markers are comments in math.css, and their wording there must stay in step with these
  // strings. With the start at 120 and the end at 900, the characters 120 to 899 are taken. If a
  // marker is missing, indexOf gives -1 and the result is empty, so the page is still written but
  // lacks these rules.
  const start = mathCss.indexOf("/* ── Typeset math");
  const end = mathCss.indexOf("/* ── end typeset math");
  return start >= 0 && end > start ? mathCss.slice(start, end) : "";
}

/** The notebook with the results of its last run as a web page that needs no other file. */
export function toHtml(notebook: NotebookDoc, outputs: CellOutputs, footer = ""): string {
  // Taken from the running app's own page, since the notebook is rendered in the language that is
  // set there; an empty attribute counts as English.
  const language = document.documentElement.lang || "en";
  const lines = [
    "<!doctype html>",
    `<html lang="${escapeText(language)}">`,
    "<head>",
    '<meta charset="utf-8">',
    '<meta name="viewport" content="width=device-width, initial-scale=1">',
    `<title>${escapeText(notebook.title.trim() || "Notebook")}</title>`,
    `<style>\n${[typesetMathRules(), documentCss, pageCss].join("\n")}</style>`,
    "</head>",
    "<body>",
    staticMarkup(
      <main>
        <StaticNotebook notebook={notebook} outputs={outputs} />
      </main>,
    ),
    footer === "" ? "" : `<p class="nb-footer" role="contentinfo">${escapeText(footer)}</p>`,
    "</body>",
    "</html>",
  ];
  return `${lines.join("\n")}\n`;
}
