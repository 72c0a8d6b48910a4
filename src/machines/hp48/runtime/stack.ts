import { rplRaise } from "../objects/errors.ts";
import type { RplObject } from "../objects/objects.ts";

/** A stack never changes, so a command that fails, or UNDO, just goes back to the one from before. */
export interface Level {
  readonly object: RplObject;
  readonly below: Stack;
  readonly depth: number;
}

export type Stack = Level | null;

const MOST_LEVELS = 1_000_000;

export const depthOf = (stack: Stack): number => stack?.depth ?? 0;

export function pushed(stack: Stack, objects: Iterable<RplObject>): Stack {
  let top = stack;
  for (const object of objects) {
    const depth = depthOf(top) + 1;
    if (depth > MOST_LEVELS) return rplRaise("Insufficient Memory");
    top = { object, below: top, depth };
  }
  return top;
}

/** The stack without its top levels. */
export function dropped(stack: Stack, count: number): Stack {
  if (depthOf(stack) < count) return rplRaise("Too Few Arguments");
  let rest = stack;
  for (let level = 0; level < count; level++) rest = rest!.below;
  return rest;
}

/** The top objects, the deepest first. */
export function topObjects(stack: Stack, count: number): RplObject[] {
  if (depthOf(stack) < count) return rplRaise("Too Few Arguments");
  const objects: RplObject[] = [];
  for (let level = stack; objects.length < count; level = level!.below) objects.push(level!.object);
  return objects.reverse();
}

/** All objects, the deepest first. */
export const objectsOf = (stack: Stack): RplObject[] => topObjects(stack, depthOf(stack));
