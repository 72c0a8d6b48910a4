/*
 * Shows one of four calculus tools under a control that switches between them. Only the chosen
 * tool is mounted, so whatever was typed into it is gone after a switch.
 */
import { type ComponentType, useState } from "react";
import { labText } from "../../strings/labText.ts";
import { SegmentedControl } from "../../widgets/index.ts";
import { BetweenTool } from "./BetweenTool.tsx";
import { RiemannTool } from "./RiemannTool.tsx";
import { TangentTool } from "./TangentTool.tsx";
import { TaylorTool } from "./TaylorTool.tsx";

/**
 * The order of the keys is the order of the tabs, and each key also completes a text key below.
 */
const tools = { tangent: TangentTool, riemann: RiemannTool, between: BetweenTool, taylor: TaylorTool };
type ToolId = keyof typeof tools;

/** Four ideas of calculus that move. */
export default function CalcLab() {
  const [tool, setTool] = useState<ToolId>("tangent");
  const Tool: ComponentType = tools[tool];
  return (
    <div className="lab-flow">
      <p>{labText("lab.calc.intro")}</p>
      <SegmentedControl
        label={labText("lab.calc.tool")}
        value={tool}
        options={(Object.keys(tools) as ToolId[]).map((id) => ({
          v: id,
          label: labText(`lab.calc.tab.${id}`),
        }))}
        onChange={setTool}
      />
      <Tool />
    </div>
  );
}
