import type { Expr } from "../tree/expr.ts";

/** All complex roots of an expression in x, or null when they can't be listed. */
export type RootFinder = (e: Expr, x: string) => readonly Expr[] | null;

let finder: RootFinder = () => null;

/** Equation solving builds on factoring, so it offers its exact roots here. */
export function registerRootFinder(find: RootFinder): void {
  finder = find;
}

export function exactRoots(e: Expr, x: string): readonly Expr[] | null {
  return finder(e, x);
}
