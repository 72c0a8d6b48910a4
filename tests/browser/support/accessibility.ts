import { AxeBuilder } from "@axe-core/playwright";
import { expect, type Page } from "@playwright/test";

/** What is still fading in has too little contrast, also a part of the page that arrives during the check. */
async function endAnimations(page: Page): Promise<() => Promise<void>> {
  const style = await page.addStyleTag({
    content:
      "*, ::before, ::after { animation-delay: 0s !important; animation-duration: 0s !important; transition: none !important }",
  });
  return () => style.evaluate((element) => (element as HTMLStyleElement).remove());
}

/** Fails with one line for each broken accessibility rule and the elements that break it. */
export async function expectNoAxeViolations(page: Page): Promise<void> {
  const goOn = await endAnimations(page);
  // No page of ours has frames, so the checks can run in it as it is; the way for frames takes three times as long.
  const axe = new AxeBuilder({ page }).setLegacyMode().options({ resultTypes: ["violations"] });
  const { violations } = await axe.analyze();
  await goOn();
  const found = violations.map(
    (rule) => `${rule.id}: ${rule.help}: ${rule.nodes.map((node) => node.target.join(" ")).join(", ")}`,
  );
  expect(found).toEqual([]);
}
