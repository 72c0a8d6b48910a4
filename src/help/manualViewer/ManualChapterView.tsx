/*
 * Shows one chapter of a manual as a page: title and summary, a menu of chapters, links to the
 * sections, the sections themselves and buttons to the neighbours. The chapter's position in the
 * manual is found first, and the numbers of chapter, sections and examples as well as the pager
 * are derived from it. Another chapter is opened through the context's `onOpen`, while moving to a
 * section stays within the page and works on its DOM element.
 */
import { useEffect } from "react";
import { prefersReducedMotion } from "../../ui/display/index.ts";
import { modelName } from "../../ui/services/modelNames.ts";
import { translate } from "../../ui/services/texts.ts";
import type { ManualChapter } from "../records.ts";
import type { ChapterContext } from "./context.ts";
import { ManualBlockView } from "./ManualBlockView.tsx";

export interface ManualChapterViewProps {
  readonly context: ChapterContext;
  /**
   * When given, the page moves to this section after it is drawn; otherwise its scroll position is
   * left alone.
   */
  readonly sectionId?: string;
}

/** Figures above a section have their place only a moment after the page has been drawn. */
const scrollDelay = 60;
/** A chapter with fewer sections needs no way to jump to them. */
const fewestChips = 3;

/**
 * The section elements, the links to them and `goToSection` must agree on this id.
 */
const anchorOf = (section: string): string => `hm-${section}`;

/** The keyboard goes on from there too. */
function goToSection(id: string, behavior: ScrollBehavior): void {
  // Focusing would scroll by itself, so that is turned off and `scrollIntoView` alone decides how
  // the page moves. A section can take the focus only because it has a `tabIndex` of -1. An
  // unknown id does nothing.
  const section = document.getElementById(anchorOf(id));
  section?.focus({ preventScroll: true });
  section?.scrollIntoView({ block: "start", behavior });
}

/** A chapter's examples count on through its sections; other blocks have no number. */
function exampleNumbers({ sections }: ManualChapter, chapterNumber: number): string[][] {
  // Declared outside of both loops so that it isn't reset by a new section. In chapter 3, a text
  // and an example followed by a section with one example give [["", "3.1"], ["3.2"]]. Blocks
  // without a number keep their slot, since the page looks numbers up by section and block index.
  let count = 0;
  return sections.map(({ blocks }) =>
    blocks.map((block) => {
      if (!("example" in block)) return "";
      count += 1;
      return `${chapterNumber}.${count}`;
    }),
  );
}

function Pager({ context, place }: { readonly context: ChapterContext; readonly place: number }) {
  const { model, manual, onOpen } = context;
  // For the first chapter this reads index -1 and is undefined: the button then opens the manual
  // without a chapter and carries the model's name. After the last chapter `after` is undefined
  // and its button is left out.
  const before = manual.chapters[place - 1];
  const after = manual.chapters[place + 1];
  return (
    <div className="hm-pager">
      <button
        type="button"
        className="btn"
        onClick={() => onOpen({ v: "manual", id: model, ch: before?.id })}
      >
        <small>← {translate(before ? "manual.prev" : "manual.contents")}</small>
        {before?.title ?? modelName(model)}
      </button>
      {after && (
        <button
          type="button"
          className="btn"
          onClick={() => onOpen({ v: "manual", id: model, ch: after.id })}
        >
          <small>{translate("manual.next")} →</small>
          {after.title}
        </button>
      )}
    </div>
  );
}

export function ManualChapterView({ context, sectionId }: ManualChapterViewProps) {
  const { model, manual, chapter, onOpen } = context;
  // Compared by identity, so `chapter` has to be the very object from `manual.chapters`. A copy
  // would give -1 and be numbered 0.
  const place = manual.chapters.indexOf(chapter);
  const numbers = exampleNumbers(chapter, place + 1);
  useEffect(() => {
    if (sectionId === undefined) return;
    const timer = setTimeout(() => goToSection(sectionId, "auto"), scrollDelay);
    // Leaving the page or choosing another section within the delay cancels the pending jump,
    // which would otherwise move the focus late.
    return () => clearTimeout(timer);
  }, [sectionId]);
  const contents = translate("manual.contents");
  return (
    // Manuals are English, also on a page that is read from right to left.
    <article className="help-page" dir="ltr">
      <p className="help-kicker">
        {modelName(model)} · {translate("manual.chapter", { n: place + 1 })}
      </p>
      <h3 lang="en">{chapter.title}</h3>
      <p lang="en">{chapter.summary}</p>
      <select
        className="field hm-jump"
        aria-label={contents}
        value={chapter.id}
        onChange={({ target }) => onOpen({ v: "manual", id: model, ch: target.value })}
      >
        {manual.chapters.map(({ id, title }, index) => (
          <option key={id} value={id}>
            {`${index + 1}. ${title}`}
          </option>
        ))}
      </select>
      {chapter.sections.length >= fewestChips && (
        <nav className="hm-chips" aria-label={contents}>
          {chapter.sections.map(({ id, title }, index) => (
            <a
              key={id}
              href={`#${anchorOf(id)}`}
              onClick={(event) => {
                // The page's address names a page of the application, not a place in one.
                event.preventDefault();
                // Smooth scrolling is kept for readers who haven't asked for less motion; the jump
                // on opening a page is never animated by this code.
                goToSection(id, prefersReducedMotion() ? "auto" : "smooth");
              }}
            >
              {`${place + 1}.${index + 1} ${title}`}
            </a>
          ))}
        </nav>
      )}
      {chapter.sections.map((section, index) => (
        <section key={section.id} id={anchorOf(section.id)} tabIndex={-1} aria-label={section.title}>
          <h4 lang="en">
            {place + 1}.{index + 1} {section.title}
          </h4>
          {section.blocks.map((block, position) => (
            <ManualBlockView
              key={position}
              context={context}
              block={block}
              number={numbers[index]?.[position] ?? ""}
              sectionId={section.id}
            />
          ))}
        </section>
      ))}
      <Pager context={context} place={place} />
    </article>
  );
}
