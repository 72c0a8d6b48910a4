/** The choice between the kinds of graphs, and plotting an example key by key on a handheld. */
export const graphs = {
  "graphs.helpKicker": "Learn to graph",
  "graphs.helpTitle": "Graph examples, step by step",
  "graphs.helpHint": "See how each graph is plotted on the calculator and why it has its shape.",

  "graphShow.ti.open":
    "Press y= to open the equation editor. This is where you type the functions you want to plot.",
  "graphShow.ti.zstd": "Press zoom, then 6 (ZStandard). It sets x and y from −10 to 10 and draws the graph.",
  "graphShow.ti.draw":
    "Press graph to draw it. The window is set to x from {xmin} to {xmax} and y from {ymin} to {ymax}; press window any time to see or change it.",
  "graphShow.cg.open": "Press MENU, then 3, to open the graph app's list of functions.",
  "graphShow.cg.draw":
    "Press F6 (DRAW) to draw it. The window is set to x from {xmin} to {xmax} and y from {ymin} to {ymax}; SHIFT, F3 (V-WIN) shows or changes it.",
  "graphShow.typeFirst":
    "Type Y{n} = {expr}. The X,T,θ,n key types the variable X. Press {key} when the line is done.",
  "graphShow.typeNext": "Type Y{n} = {expr} on the next line, then press {key}.",
  "graphShow.back": "Back to the example",
  "graphs.card2d": "Lines, parabolas, trig and more, with the math behind each one",
  "graphs.card3d": "Surfaces and curves in space you can turn around",
  "graphs.tab.2d": "2D graphs",
  "graphs.tab.3d": "3D graphs",
  "duo.hingeReadout": "Hinge {hinge}° · view {view}°",
} as const;
