/*
 * Joins the worker's global scope to the engine. The scope gets the Python modules and the runtime
 * loader, startEngine takes it as its surroundings and gives back the function that then receives
 * the data of each message.
 */
import { pythonModules } from "./pythonModules.ts";
import { type EngineScope, type PythonRuntime, startEngine } from "./startEngine.ts";

interface RuntimeModule {
  loadPyodide(options: object): Promise<PythonRuntime>;
}

const ignore = () => {};

async function loadRuntime(indexURL: string): Promise<PythonRuntime> {
  const { loadPyodide }: RuntimeModule = await import(/* @vite-ignore */ `${indexURL}pyodide.mjs`);
  return loadPyodide({
    indexURL,
    lockFileURL: `${indexURL}pyodide-lock.json`,
    fullStdLib: false,
    stdout: ignore,
    stderr: ignore,
  });
}

const scope: EngineScope = Object.assign(globalThis, { modules: pythonModules, loadRuntime });
const receive = startEngine(scope);

globalThis.onmessage = ({ data }: MessageEvent<unknown>) => receive(data);
