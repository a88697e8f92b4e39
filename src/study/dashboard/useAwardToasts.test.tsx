// @vitest-environment jsdom
import { useQuery } from "@tanstack/react-query";
import { act, StrictMode } from "react";
import { createRoot } from "react-dom/client";
import { toast } from "sonner";
import { afterEach, expect, test, vi } from "vitest";
import { queryClient } from "@/api/queryClient";
import { I18nProvider } from "@/i18n/I18nProvider";
import { dailyTasksQuery } from "@/study/api/growth";
import { useAwardToasts } from "./useAwardToasts";

afterEach(() => vi.unstubAllGlobals());

test("an award is announced once, though several replies report it and the last one is kept", async () => {
  vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
  const announce = vi.spyOn(toast, "success");
  const tasks = dailyTasksQuery("free@example.com");
  function Card() {
    const { data } = useQuery({ ...tasks, enabled: false }, queryClient);
    useAwardToasts("free@example.com", data?.new_awards);
    return null;
  }
  const visit = async () => {
    const root = createRoot(document.createElement("div"));
    await act(async () =>
      root.render(
        <StrictMode>
          <I18nProvider>
            <Card />
          </I18nProvider>
        </StrictMode>,
      ),
    );
    return root;
  };
  const report = (...codes: string[]) =>
    act(async () => {
      const new_awards = codes.map((task_code) => ({ task_code, amount: 10 }));
      queryClient.setQueryData(tasks.queryKey, { new_awards });
    });

  const first = await visit();
  await report("review_words");
  await report("review_words");
  await report("learn_new_words", "review_words");
  expect(announce).toHaveBeenCalledTimes(2);
  await act(async () => first.unmount());

  const second = await visit();
  expect(announce).toHaveBeenCalledTimes(2);
  await act(async () => second.unmount());
});
