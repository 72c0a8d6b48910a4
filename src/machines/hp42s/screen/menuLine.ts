import { DISPLAY_COLUMNS } from "./fitLine.ts";

/** Ends a label whose choice is in force. */
export const MARK = "■";

export const MENU_ITEMS = 6;

interface Place {
  readonly characters: readonly string[];
  length: number;
  start: number;
  /** Blank columns that have to follow. */
  readonly gap: number;
}

const isMarked = ({ characters }: Place): boolean => characters.at(-1) === MARK;
const endOf = ({ start, length, gap }: Place): number => start + length + gap;

/** The characters that fit; a mark stays. */
function shownCharacters(place: Place): readonly string[] {
  const { characters, length } = place;
  if (characters.length <= length) return characters;
  return isMarked(place) && length > 1
    ? [...characters.slice(0, length - 1), MARK]
    : characters.slice(0, length);
}

/** Takes a character at a time off the longest label, the later one of equals, until all fit. */
function shorten(places: readonly Place[], width: number): void {
  const letters = (place: Place) => place.length - (isMarked(place) ? 1 : 0);
  while (places.reduce((sum, { length, gap }) => sum + length + gap, 0) > width) {
    const longest = places.reduce((best, place) => (letters(place) >= letters(best) ? place : best));
    if (longest.length === 0) return;
    longest.length--;
  }
}

/** Six labels, each as near as possible to the middle of its key. */
export function menuLine(labels: readonly string[], width = DISPLAY_COLUMNS): string {
  const texts = labels.map((label) => [...label]);
  const isCrowded = texts.reduce((sum, { length }) => sum + length, MENU_ITEMS - 1) > width;
  const places = texts.map((characters, index): Place => {
    const needsGap = index < MENU_ITEMS - 1 && !(isCrowded && characters.at(-1) === MARK);
    return { characters, length: characters.length, start: 0, gap: needsGap ? 1 : 0 };
  });
  shorten(places, width);
  places.forEach((place, index) => {
    place.start = Math.max(0, Math.round(((index + 0.5) * width) / MENU_ITEMS - place.length / 2));
  });
  places.slice(1).forEach((place, index) => {
    place.start = Math.max(place.start, endOf(places[index]!));
  });
  let limit = width;
  for (const place of [...places].reverse()) {
    place.start = Math.min(place.start, limit - place.length - place.gap);
    limit = place.start;
  }
  const line = Array<string>(width).fill(" ");
  for (const place of places) {
    shownCharacters(place).forEach((character, index) => {
      if (place.start + index < width) line[place.start + index] = character;
    });
  }
  return line.join("");
}
