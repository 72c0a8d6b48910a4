/*
 * Puts the skin, model family and appearance on the root element as CSS variables and data
 * attributes, then copies the background that results into the browser's theme colour. The three
 * come from storage in showStoredTheme and from the caller in useDocumentTheme, which dresses the
 * document again when one of them changes, before the browser paints.
 */
import { useLayoutEffect } from "react";
import { isOneOf } from "../../base/checks.ts";
import type { ModelFamily } from "../../packs/pack.ts";
import { registryEntry } from "../../packs/registry.ts";
import { readJson } from "../services/storage.ts";
import { getSkin, skinCssVars } from "../skins/index.ts";

export const APPEARANCES = ["system", "light", "dark"] as const;
export type Appearance = (typeof APPEARANCES)[number];

export interface DocumentTheme {
  readonly skin: string;
  /** Decides the colours of the shift and alpha keys. */
  readonly family: ModelFamily;
  readonly appearance: Appearance;
}

const isAppearance = isOneOf(...APPEARANCES);

/**
 * A stored value that is none of APPEARANCES counts as "system", as does a missing one.
 */
export function readAppearance(): Appearance {
  const stored = readJson<unknown>("appearance", null);
  return isAppearance(stored) ? stored : "system";
}

export function readSkin(): string {
  return getSkin(readJson<string>("skin", "graphite")).id;
}

function colorBrowserBar(): void {
  // The computed value of a custom property can keep blanks around it; an empty one gives way to
  // the fixed colour below.
  const background = getComputedStyle(document.documentElement).getPropertyValue("--bg").trim();
  document.querySelector('meta[name="theme-color"]')?.setAttribute("content", background || "#0d0f13");
}

function dressDocument({ skin, family, appearance }: DocumentTheme): void {
  const root = document.documentElement;
  for (const [name, value] of Object.entries(skinCssVars(getSkin(skin), family))) {
    root.style.setProperty(name, value);
  }
  root.dataset.skin = skin;
  root.dataset.family = family;
  // "system" is the absence of the attribute, so one left by an earlier "dark" has to go.
  if (appearance === "system") delete root.dataset.theme;
  else root.dataset.theme = appearance;
  // Comes last, since it reads what the lines above have changed.
  colorBrowserBar();
}

/** Every page starts in the colours that the person has chosen on the calculator page. */
export function showStoredTheme(): void {
  const { family } = registryEntry(readJson<string>("model", ""));
  dressDocument({ skin: readSkin(), family, appearance: readAppearance() });
  matchMedia("(prefers-color-scheme: dark)").addEventListener("change", colorBrowserBar);
}

/** Dresses the whole document, so that sheets and the browser's own bar match the skin. */
export function useDocumentTheme({ skin, family, appearance }: DocumentTheme): void {
  useLayoutEffect(() => dressDocument({ skin, family, appearance }), [skin, family, appearance]);
}
