// Adds bytecode to the Python packages, so that the browser needn't compile hundreds of modules at every start.
// Bytecode fits one version of Python only, so the embedded runtime itself compiles it.
// node compilePackages.mjs <folder to write to> <package archives>
import { mkdirSync, readFileSync, renameSync, writeFileSync } from "node:fs";
import { basename, join } from "node:path";
import { loadPyodide } from "pyodide";

const [target = "", ...archives] = process.argv.slice(2);

/** Loads the modules that typical work needs; bytecode for all others would double the download. */
const typicalWork = `
import sympy as sp
x, y = sp.symbols("x y")
f = sp.Function("f")
sp.dsolve(f(x).diff(x, 2) + f(x), f(x), ics={f(0): 1, f(x).diff(x).subs(x, 0): 0})
sp.solveset(sp.sin(x), x, sp.S.Reals), sp.solve([x + y - 3, x - y], dict=True)
sp.integrate(sp.exp(-(x**2)), (x, -sp.oo, sp.oo)), sp.limit(sp.sin(x) / x, x, 0), sp.series(sp.exp(x), x)
sp.summation(1 / x**2, (x, 1, sp.oo)), sp.simplify((x**2 - 1) / (x - 1)), sp.nsimplify(0.25), sp.factor(x**2 - 1)
sp.Matrix([[1, 2], [3, 4]]).eigenvects(), sp.latex(x), sp.N(sp.pi)
`;

const packAnew = `
import importlib.util, io, os, re, sys, zipfile
from importlib._bootstrap_external import _code_to_hash_pyc

loaded = {getattr(module, "__file__", None) for module in list(sys.modules.values())}
place = os.path.dirname(os.path.dirname(sp.__file__))

def bytecode(path, source):
    code = compile(source, path, "exec", dont_inherit=True, optimize=0)
    # Unchecked: unpacking gives the files new times, and the bytecode would count as outdated.
    return bytes(_code_to_hash_pyc(code, importlib.util.source_hash(source), False))

def pack_anew(archive):
    written = io.BytesIO()
    with zipfile.ZipFile(archive) as package, zipfile.ZipFile(written, "w", zipfile.ZIP_DEFLATED, compresslevel=9) as result:
        for name in package.namelist():
            # The packages' own tests are a third of them.
            if re.search("/(tests|benchmarks)/", name):
                continue
            content = package.read(name)
            result.writestr(name, content)
            path = f"{place}/{name}"
            if path in loaded:
                result.writestr(importlib.util.cache_from_source(name), bytecode(path, content))
    return written.getvalue()
pack_anew
`;

const python = await loadPyodide({ fullStdLib: false });
for (const archive of archives) {
  const bytes = new Uint8Array(readFileSync(archive));
  python.unpackArchive(bytes, "wheel");
  python.FS.writeFile(`/${basename(archive)}`, bytes);
}
python.runPython(typicalWork);
const pack = python.runPython(packAnew);
mkdirSync(target, { recursive: true });
for (const name of archives.map((archive) => basename(archive))) {
  // Under its name there is a whole archive or none.
  writeFileSync(join(target, `${name}.part`), pack(`/${name}`).toJs());
  renameSync(join(target, `${name}.part`), join(target, name));
}
