import { LabViewer } from "../../space/LabViewer.tsx";
import { labText } from "../../strings/labText.ts";
import type { VectorDiagram2DProps } from "./VectorDiagram2D.tsx";
import { vectorScene } from "./vectorScene.ts";

/** Fetched when it is first shown: two dimensions need no 3D library. */
export default function VectorDiagram3D({ a, b, shown }: VectorDiagram2DProps) {
  return (
    <figure className="vqr-figure">
      <LabViewer
        autoRotate={false}
        label={labText("lab.vec.aria")}
        buildKey={[...a, ...b, shown].join(" ")}
        build={(theme) => vectorScene(a, b, shown, theme)}
      />
    </figure>
  );
}
