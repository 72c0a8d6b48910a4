import { useEffect } from "react";

/** Names the browser's tab for as long as the page is open. */
export function useTabTitle(name: string): void {
  useEffect(() => {
    const before = document.title;
    return () => {
      document.title = before;
    };
  }, []);
  useEffect(() => {
    document.title = name;
  }, [name]);
}
