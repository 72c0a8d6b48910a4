/*
 * Renders a canvas and ten buttons; a press on any button raises one counter, and the counter's
 * parity picks the colour that fills the canvas.
 */
import { useLayoutEffect, useRef, useState } from "react";
import { createRoot } from "react-dom/client";

const keys = ["7", "8", "add", "4", "5", "sub", "1", "2", "enter", "clear"];

/** The least that a page of this framework can do for a key: repaint one canvas. */
function EmptyPage() {
  const canvas = useRef<HTMLCanvasElement>(null);
  const [presses, setPresses] = useState(0);
  // A layout effect runs before the browser paints, so the new colour belongs to the same frame as
  // the render. Black and white alternate, so every press changes the whole picture.
  useLayoutEffect(() => {
    const context = canvas.current?.getContext("2d");
    if (!context) return;
    context.fillStyle = presses % 2 === 0 ? "black" : "white";
    context.fillRect(0, 0, 530, 330);
  }, [presses]);
  return (
    <>
      <canvas ref={canvas} width={530} height={330} />
      {keys.map((key) => (
        <button key={key} type="button" data-key={key} onPointerDown={() => setPresses((count) => count + 1)}>
          {key}
        </button>
      ))}
    </>
  );
}

const root = document.getElementById("root");
if (root) createRoot(root).render(<EmptyPage />);
