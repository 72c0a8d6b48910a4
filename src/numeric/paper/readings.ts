import { type Question, Reader, type Reading, type Surroundings } from "./reader.ts";
import type { Term } from "./term.ts";

/** What is read of one line in all its ways, so that nobody waits for it. */
const mostSigns = 6000;

/** A calculator has no room for it. */
const tooLarge = 1e100;

export type Around = Omit<Surroundings, "decide">;

/** Each way to read a line, the likeliest first; nothing where there are too many of them. */
function* readings(text: string, around: Around): Generator<Reading | undefined> {
  const questions: Question[] = [];
  // Bit by bit, a number says which questions are answered with yes; others may come up on the way.
  for (let answers = 0; answers < 2 ** questions.length; answers++) {
    if (answers * text.length > mostSigns) yield undefined;
    const reading = new Reader(text, {
      ...around,
      decide(question) {
        if (!questions.includes(question)) questions.push(question);
        return (answers >> questions.indexOf(question)) % 2 === 1;
      },
    }).read();
    if (reading) yield reading;
  }
}

function agrees(paper: Term, shown: Term): boolean {
  const size = Math.max(Math.abs(paper.value), Math.abs(shown.value));
  return size < tooLarge && Math.abs(paper.value - shown.value) <= paper.doubt + shown.doubt + 1e-9 * size;
}

/** The likeliest reading; nothing where one of them agrees with the result, or where the line can't be read surely. */
export function otherReading(
  texts: readonly string[],
  around: Around,
  shown: Term | "noNumber",
): Reading | undefined {
  let likeliest: Reading | undefined;
  for (const text of texts)
    for (const reading of readings(text, around)) {
      // Not tan 90°, nor 9^999.
      if (!reading || !(Math.abs(reading.term.value) < tooLarge)) return undefined;
      if (shown !== "noNumber" && agrees(reading.term, shown)) return undefined;
      likeliest ??= reading;
    }
  return likeliest;
}

/** Whether one of the ways to read a line gives the result. */
export function isReadAs(text: string, around: Around, shown: Term): boolean {
  for (const reading of readings(text, around)) {
    if (!reading) return false;
    if (agrees(reading.term, shown)) return true;
  }
  return false;
}
