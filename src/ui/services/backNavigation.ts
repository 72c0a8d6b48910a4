import { useEffect, useRef } from "react";
import { pageOfHash } from "../routes.tsx";

export interface BackHandlerOptions {
  /** Higher runs first; 1 when not given. */
  readonly prio?: number;
  /** The panel's element; the handler acts only while that lies inside the topmost modal dialog. */
  readonly within?: () => Element | null;
}

interface BackHandler {
  readonly run: () => boolean;
  readonly prio: number;
  readonly within: (() => Element | null) | undefined;
  readonly seq: number;
}

declare global {
  var __varnoltBack: (() => "handled" | "exit") | undefined;
}

const openMenu = 'button[aria-haspopup="menu"][aria-expanded="true"], .gc-add-btn[aria-expanded="true"]';
const modalDialog = '[role="dialog"][aria-modal="true"]';

let handlers: readonly BackHandler[] = [];
let registrations = 0;

/** Answers the function that removes the handler again. */
export function addBackHandler(run: () => boolean, options: BackHandlerOptions = {}): () => void {
  registrations += 1;
  const handler: BackHandler = { run, prio: options.prio ?? 1, within: options.within, seq: registrations };
  handlers = [...handlers, handler];
  return () => {
    handlers = handlers.filter((other) => other !== handler);
  };
}

export function useBackHandler(active: boolean, run: () => boolean, options: BackHandlerOptions = {}): void {
  const latest = useRef({ run, within: options.within });
  latest.current = { run, within: options.within };
  const prio = options.prio ?? 1;
  const hasWithin = options.within !== undefined;
  useEffect(() => {
    if (!active) return;
    const within = hasWithin ? () => latest.current.within?.() ?? null : undefined;
    return addBackHandler(() => latest.current.run(), within ? { prio, within } : { prio });
  }, [active, prio, hasWithin]);
}

/** Whether the hash opens a page that back leaves for the calculator. The presenter is a window of its own. */
export function isPageHash(hash: string): boolean {
  const page = pageOfHash(hash);
  return page !== "calculator" && page !== "presenter";
}

/** Closes the innermost thing that is open; true when something was done. */
export function runBack(page: Document = document, address: Pick<Location, "hash"> = location): boolean {
  const menu = page.querySelector<HTMLElement>(openMenu);
  if (menu) {
    menu.click();
    return true;
  }
  const topmost = [...page.querySelectorAll(modalDialog)].at(-1);
  const inOrder = [...handlers].sort((a, b) => b.prio - a.prio || b.seq - a.seq);
  for (const handler of inOrder) {
    if (handler.within) {
      const element = handler.within();
      if (!element || (topmost && !topmost.contains(element))) continue;
    }
    if (handler.run()) return true;
  }
  if (!isPageHash(address.hash)) return false;
  address.hash = "";
  return true;
}

/** Publishes the entry point that the native shell's back button calls. */
export function installNativeBack(action: () => boolean = runBack): () => void {
  globalThis.__varnoltBack = () => {
    try {
      return action() ? "handled" : "exit";
    } catch {
      return "exit";
    }
  };
  return () => {
    delete globalThis.__varnoltBack;
  };
}
