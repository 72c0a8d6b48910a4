/*
 * Offers the entries of pageLinks in the top bar, as one menu in a compact layout and otherwise as
 * a button each. Both forms run an entry's open with the current page, so an entry needs no access
 * to the page of its own.
 */
import { isFeatureAllowed } from "../../../teaching/index.ts";
import { DropMenu } from "../../controls/index.ts";
import { isCompactLayout } from "../../display/index.ts";
import { GridIcon } from "../../icons/index.ts";
import { translate } from "../../services/translation.ts";
import { type Page, usePage } from "../page.ts";
import { BarButton } from "./BarButton.tsx";
import { type PageLink, pageLinks } from "./pageLinks.ts";

/** The links as one menu, where there is no room for a button each. */
export function ToolsMenu({ items, page }: { readonly items: readonly PageLink[]; readonly page: Page }) {
  const name = translate("topbar.tools");
  return (
    <DropMenu
      className="bar-btn"
      label={name}
      title={name}
      menuLabel={name}
      align="end"
      items={items.map(({ id, label, hint, Icon, open }) => ({
        id,
        // The page is handed over when the item is run, and is the one from the latest render.
        run: () => open(page),
        content: (
          <>
            <Icon size={20} />
            <span>
              {translate(label)}
              <small>{translate(hint)}</small>
            </span>
          </>
        ),
      }))}
    >
      <GridIcon size={22} />
    </DropMenu>
  );
}

export function PageLinks() {
  const page = usePage();
  // The single "library" feature decides about all links together: if the exam doesn't allow it,
  // neither the menu nor a button appears.
  if (pageLinks.length === 0 || !isFeatureAllowed("library", page.exam)) return null;
  if (isCompactLayout(page.kind)) return <ToolsMenu items={pageLinks} page={page} />;
  return pageLinks.map(({ id, label, Icon, open }) => (
    <BarButton key={id} label={translate(label)} onClick={() => open(page)}>
      <Icon size={22} />
    </BarButton>
  ));
}
