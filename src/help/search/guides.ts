import type { Guide } from "../records.ts";
import { courses } from "./courses.ts";

/** One folder a course, found by its path: a new guide is a record in one of its course's files. */
export const guideModules: Readonly<Record<string, readonly Guide[]>> = import.meta.glob(
  "../guides/*/index.ts",
  { eager: true, import: "default" },
);

/** By course, each course in its own module's order. */
export function orderGuides(modules: readonly (readonly Guide[])[]): Guide[] {
  const position = new Map<string, number>(courses.map(({ id }, index) => [id, index]));
  return modules.flat().sort((a, b) => (position.get(a.course) ?? -1) - (position.get(b.course) ?? -1));
}

export const allGuides: readonly Guide[] = orderGuides(Object.values(guideModules));

export const guidesById: ReadonlyMap<string, Guide> = new Map(allGuides.map((guide) => [guide.id, guide]));
