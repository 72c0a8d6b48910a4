import { type ComponentProps, useState } from "react";

export interface SliderProps extends Omit<ComponentProps<"input">, "type" | "value" | "onChange"> {
  readonly value: number;
  readonly onChange: (value: number) => void;
}

/**
 * A slider that a finger can scroll the page with. Browsers move it as soon as the finger lands, so that first value
 * only counts once the finger slides on or is lifted.
 */
export function Slider({ value, onChange, ...look }: SliderProps) {
  /** Of a finger that has done nothing else yet: the value where it landed, once the browser has said it. */
  const [touch, setTouch] = useState<"down" | number | null>(null);
  const choose = (chosen: number) => {
    setTouch(null);
    onChange(chosen);
  };
  return (
    <input
      {...look}
      type="range"
      value={typeof touch === "number" ? touch : value}
      onPointerDown={({ pointerType }) => setTouch(pointerType === "mouse" ? null : "down")}
      onChange={({ target }) => (touch === "down" ? setTouch : choose)(target.valueAsNumber)}
      onPointerUp={() => (typeof touch === "number" ? choose(touch) : setTouch(null))}
      // The browser scrolls the page.
      onPointerCancel={() => setTouch(null)}
    />
  );
}
