import type { IndexedSection } from "../manuals.ts";
import type { HelpRoute } from "../route.ts";

export interface FoundSectionsProps {
  readonly model: string;
  readonly sections: readonly IndexedSection[];
  readonly onOpen: (route: HelpRoute) => void;
  /** Puts "3.2" before a title, for a list in which the manual's order means something. */
  readonly isNumbered?: boolean;
}

/** The sections of a model's manual that a search has found. */
export function FoundSections({ model, sections, onOpen, isNumbered = false }: FoundSectionsProps) {
  return (
    <ul className="help-rows" lang="en">
      {sections.map(({ section, chapter, number }) => (
        <li key={section.id}>
          <button
            type="button"
            className="help-row"
            onClick={() => onOpen({ v: "manual", id: model, ch: chapter.id, sec: section.id })}
          >
            <span className="help-row-words">
              <strong>{isNumbered ? `${number} ${section.title}` : section.title}</strong>
              <span>{chapter.title}</span>
            </span>
          </button>
        </li>
      ))}
    </ul>
  );
}
