// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, test, vi } from "vitest";
import { I18nProvider, useI18n } from "./I18nProvider";
import { loadMessages } from "./translate";

vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);

const english = vi.hoisted(() => {
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  return { arrive, arrival };
});
vi.mock("./messages/en", async (load) => {
  await english.arrival;
  return load();
});

test("a second choice of language waits for its own texts, not for those of the first", async () => {
  await loadMessages("zh-CN");
  let i18n: ReturnType<typeof useI18n> | undefined;
  const Probe = () => {
    i18n = useI18n();
    return i18n.t("common.save");
  };
  const page = document.createElement("div");
  const root = createRoot(page);
  act(() =>
    root.render(
      <I18nProvider>
        <Probe />
      </I18nProvider>,
    ),
  );

  act(() => i18n?.setLocale("zh-TW"));
  act(() => i18n?.setLocale("en"));
  await act(() => loadMessages("zh-TW"));
  expect(page.textContent).toBe("保存");

  english.arrive();
  await act(() => loadMessages("en"));
  expect(page.textContent).toBe("Save");
  act(() => root.unmount());
});
