/** The projector's page. */
export const presenter = {
  "presenter.waiting": "Waiting for the calculator. Keep the main Varnolt window open.",
  "presenter.hint": "Press F for full screen",
  "presenter.tools": "Presenter tools",
  "presenter.keys": "Key history",
  "presenter.freeze": "Freeze",
  "presenter.frozen": "Screen frozen",
  "presenter.pointer": "Pointer",
  "presenter.clear": "Clear",
} as const;
