/** The half of a shift legend such as "R→C  C→R" that a prefix key selects. */
export function legendPart(legend: string | undefined, part: number | undefined): string | undefined {
  if (legend === undefined || part === undefined) return legend;
  const parts = legend.split(/\s{2,}/);
  if (parts.length > 1) return parts[part];
  return part === 0 ? legend : undefined;
}
