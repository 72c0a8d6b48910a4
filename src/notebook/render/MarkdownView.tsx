/*
 * Draws the source of a text cell as React elements. The parsed blocks each choose their HTML
 * element, and the inline runs inside them are drawn by InlineRuns and drawRun, which call each
 * other because bold and italic text can hold further runs. Plain text is passed on as a React
 * child, so a tag typed there shows up as text.
 */
import { Fragment, memo } from "react";
import { type InlineRun, type MarkdownBlock, parseMarkdown } from "./markdown.ts";
import { TypedMath } from "./TypedMath.tsx";

function drawRun(run: InlineRun) {
  switch (run.t) {
    case "text":
      return run.s;
    case "math":
      return <TypedMath text={run.s} />;
    case "b":
      return (
        <strong>
          <InlineRuns c={run.c} />
        </strong>
      );
    case "i":
      return (
        <em>
          <InlineRuns c={run.c} />
        </em>
      );
  }
}

export function InlineRuns({ c }: { readonly c: readonly InlineRun[] }) {
  return c.map((run, index) => <Fragment key={index}>{drawRun(run)}</Fragment>);
}

/** The notebook's own title is the page's first heading. */
const headings = { 1: "h2", 2: "h3", 3: "h4" } as const;

/**
 * `dir="auto"` lets each block take its direction from its own text, so languages written either
 * way can share a cell.
 */
function Block({ block }: { readonly block: MarkdownBlock }) {
  switch (block.t) {
    case "h": {
      const Heading = headings[block.level];
      return (
        <Heading dir="auto">
          <InlineRuns c={block.c} />
        </Heading>
      );
    }
    case "p":
      return (
        <p dir="auto">
          <InlineRuns c={block.c} />
        </p>
      );
    case "quote":
      return (
        <blockquote dir="auto">
          <InlineRuns c={block.c} />
        </blockquote>
      );
    case "hr":
      return <hr />;
    case "ul":
    case "ol": {
      // The block's type is itself the name of the tag, "ul" or "ol".
      const List = block.t;
      return (
        <List dir="auto">
          {block.items.map((item, index) => (
            <li key={index}>
              <InlineRuns c={item} />
            </li>
          ))}
        </List>
      );
    }
  }
}

/** A text cell. */
export const MarkdownView = memo(function MarkdownView({ src }: { readonly src: string }) {
  // Thanks to `memo`, the source is parsed again only when it changes, not whenever the parent
  // renders.
  return (
    <div className="nb-md">
      {parseMarkdown(src).map((block, index) => (
        <Block key={index} block={block} />
      ))}
    </div>
  );
});
