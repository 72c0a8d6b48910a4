/*
 * Draws the library's list: search field, category buttons and the cards of labs, toolkits and
 * items that pass both filters. It keeps no state: the filter comes in as a prop, and each
 * keystroke or press of a category hands a whole new filter to onFilter. A card reports its id to
 * onOpen, and the owner decides what to show for it. Links to other places appear only while
 * nothing is filtered.
 */
import type { ReactNode } from "react";
import { SpokenResults } from "../../ui/controls/SpokenResults.tsx";
import { labText } from "../strings/labText.ts";
import { GlyphIcon, IconTile, ShapeIcon } from "./drawings/icons.tsx";
import type { LabDef, ToolkitDef } from "./entries.tsx";
import { libraryItems } from "./findItem.ts";
import type { LibraryItem } from "./item.ts";
import { LABS } from "./labs.ts";
import { searchLibrary } from "./search.ts";
import { TOOLKITS } from "./toolkits.ts";

/**
 * The buttons appear in this order, and each value also completes a text key, as "2d" does in
 * ui.cat.2d. A new category therefore needs its text too.
 */
export const categories = ["all", "labs", "toolkits", "2d", "3d", "algebra"] as const;
export type Category = (typeof categories)[number];

export interface ListFilter {
  /**
   * As typed, with its spaces; only the checks for an empty search trim it.
   */
  readonly query: string;
  readonly category: Category;
}

/** A card that leaves the library. A text as icon is drawn as a tile. */
export interface LibraryLink {
  /**
   * Also becomes the card's data-entry, so it shouldn't coincide with the id of an entry.
   */
  readonly id: string;
  readonly name: string;
  readonly note: string;
  readonly icon: ReactNode;
  /**
   * Called in place of onOpen, so a link never enters the library's own path of open entries.
   */
  readonly open: () => void;
}

/**
 * Name and note arrive as finished texts here, because links bring their own while entries have
 * text keys.
 */
interface CardProps {
  readonly id: string;
  readonly name: string;
  readonly icon: ReactNode;
  readonly note: string;
  readonly onOpen: (id: string) => void;
}

/**
 * ReferenceLibrary looks for data-entry to put the focus back on the card after its entry is
 * closed, so the attribute must hold the same id that onOpen receives.
 */
function EntryCard({ id, name, icon, note, onOpen }: CardProps) {
  return (
    <button
      type="button"
      className="library-card"
      data-entry={id}
      aria-label={labText("ui.cardOpen", { name })}
      onClick={() => onOpen(id)}
    >
      {icon}
      <span>
        <strong>{name}</strong>
        <small>{note}</small>
      </span>
    </button>
  );
}

/**
 * A group without entries vanishes together with its heading.
 */
function Entries({ title, entries, onOpen }: EntriesProps) {
  if (entries.length === 0) return null;
  return (
    <section aria-label={title}>
      <h3>{title}</h3>
      <div className="library-grid">
        {entries.map(({ id, icon, name, note }) => (
          <EntryCard
            key={id}
            id={id}
            name={labText(name)}
            icon={<GlyphIcon glyph={icon} />}
            note={labText(note)}
            onOpen={onOpen}
          />
        ))}
      </div>
    </section>
  );
}

interface EntriesProps {
  readonly title: string;
  /**
   * Toolkits and labs are drawn alike; id, icon, name and note are all that is read of them.
   */
  readonly entries: readonly (ToolkitDef | LabDef)[];
  readonly onOpen: (id: string) => void;
}

/**
 * Formula cards bring a glyph such as "x²", while shapes are drawn from their own definition. The
 * comparison also narrows the type, so that icon can be read.
 */
const iconOf = (item: LibraryItem): ReactNode =>
  item.category === "algebra" ? <GlyphIcon glyph={item.icon} /> : <ShapeIcon shape={item} />;

export interface LibraryListProps {
  readonly links?: readonly LibraryLink[];
  readonly filter: ListFilter;
  readonly onFilter: (filter: ListFilter) => void;
  /**
   * Applies only to labs marked examHidden; other labs and the toolkits stay.
   */
  readonly hideExamLabs?: boolean;
  readonly onOpen: (id: string) => void;
}

/** The library's table of contents. */
export function LibraryList({ links = [], filter, onFilter, hideExamLabs, onOpen }: LibraryListProps) {
  const { query, category } = filter;
  // With "all" every group passes; with "labs" only shows("labs") is true, which leaves toolkits
  // and items empty.
  const shows = (own: Category) => category === "all" || category === own;
  // One search gives the ids found across labs, toolkits and items, and each group below picks its
  // own from it.
  const found = searchLibrary(query);
  const labs = LABS.filter(
    ({ id, examHidden }) => shows("labs") && !(hideExamLabs && examHidden) && found.has(id),
  );
  const toolkits = TOOLKITS.filter(({ id }) => shows("toolkits") && found.has(id));
  // The category here is the item's own and hides the one from the filter within this callback.
  const items = libraryItems.filter(({ id, category }) => shows(category) && found.has(id));
  // In the order of the cards on screen. Links are left out, so the message for no results depends
  // on the library's entries alone.
  const titles = [...labs, ...toolkits, ...items].map(({ name }) => ({ title: labText(name) }));
  const nothing = labText("ui.noResults", { q: query });
  return (
    <>
      <div className="library-header">
        <h2>{labText("ui.title")}</h2>
      </div>
      <input
        type="search"
        className="field library-search"
        value={query}
        placeholder={labText("ui.search")}
        aria-label={labText("ui.search")}
        autoComplete="off"
        spellCheck={false}
        onChange={(event) => onFilter({ ...filter, query: event.target.value })}
      />
      <fieldset className="library-categories" aria-label={labText("ui.categories")}>
        {categories.map((candidate) => (
          <button
            key={candidate}
            type="button"
            aria-pressed={candidate === category}
            onClick={() => onFilter({ ...filter, category: candidate })}
          >
            {labText(`ui.cat.${candidate}`)}
          </button>
        ))}
      </fieldset>
      {category === "all" && query.trim() === "" && links.length > 0 && (
        <div className="library-grid">
          {links.map(({ id, name, note, icon, open }) => (
            <EntryCard
              key={id}
              id={id}
              name={name}
              icon={typeof icon === "string" ? <GlyphIcon glyph={icon} /> : <IconTile>{icon}</IconTile>}
              note={note}
              onOpen={open}
            />
          ))}
        </div>
      )}
      <Entries title={labText("ui.cat.labs")} entries={labs} onOpen={onOpen} />
      <Entries title={labText("ui.cat.toolkits")} entries={toolkits} onOpen={onOpen} />
      {query.trim() !== "" && <SpokenResults query={query} titles={titles} nothing={nothing} />}
      {titles.length === 0 && <p>{nothing}</p>}
      <div className="library-grid">
        {items.map((item) => (
          <EntryCard
            key={item.id}
            id={item.id}
            name={labText(item.name)}
            icon={iconOf(item)}
            note={labText(`ui.cat.${item.category}`)}
            onOpen={onOpen}
          />
        ))}
      </div>
    </>
  );
}
