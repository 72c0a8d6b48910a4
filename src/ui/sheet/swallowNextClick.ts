/** Drops the click that ends the current pointer press, wherever it lands. */
export function swallowNextClick(): void {
  const end = () => {
    window.removeEventListener("click", onClick, true);
    window.removeEventListener("pointerdown", end, true);
    window.removeEventListener("keydown", end, true);
  };
  const onClick = (event: MouseEvent) => {
    event.preventDefault();
    event.stopPropagation();
    end();
  };
  window.addEventListener("click", onClick, true);
  // A press that ends without a click must not cost the next one its own.
  window.addEventListener("pointerdown", end, true);
  window.addEventListener("keydown", end, true);
}
