// @vitest-environment jsdom
import { act, StrictMode } from "react";
import { createRoot } from "react-dom/client";
import { toast } from "sonner";
import { afterEach, expect, test, vi } from "vitest";
import { I18nProvider } from "@/i18n/I18nProvider";
import { useAwardToasts } from "./useAwardToasts";

afterEach(() => vi.unstubAllGlobals());

test("an award that several replies report is announced once", async () => {
  vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
  const announce = vi.spyOn(toast, "success");
  function Card({ codes }: { codes: string[] }) {
    useAwardToasts(
      "free@example.com",
      codes.map((task_code) => ({ task_code, amount: 10 })),
    );
    return null;
  }
  const root = createRoot(document.createElement("div"));
  for (const codes of [["review_words"], ["review_words"], ["learn_new_words", "review_words"]]) {
    // oxlint-disable-next-line no-await-in-loop -- one reply after the other
    await act(async () =>
      root.render(
        <StrictMode>
          <I18nProvider>
            <Card codes={codes} />
          </I18nProvider>
        </StrictMode>,
      ),
    );
  }
  expect(announce).toHaveBeenCalledTimes(2);
  await act(async () => root.unmount());
});
