// @vitest-environment jsdom
import "@/i18n/loadAllMessages";
import { act, StrictMode } from "react";
import { createRoot } from "react-dom/client";
import { expect, test, vi } from "vitest";
import { I18nProvider } from "@/i18n/I18nProvider";
import { useAnnouncements } from "./useAnnouncements";
import type { ProjectContent } from "./useProjectContent";

// React expects this flag in an environment that uses act, and warns without it.
vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);

/**
 * Each call builds a new object, so an equal version still reruns the effect and has to be
 * recognised by its id and version.
 */
const requirement = (version: string) => ({ id: "r", version, open_questions_json: ["q"] });
const scenes = { subscenes: [{ id: "s" }] };

test("each version and stage is announced once, and less of a project from the library", () => {
  const said: string[] = [];
  let forget!: (isFromLibrary: boolean) => void;
  function Chat(content: Partial<ProjectContent>) {
    // Keeps the first line of each post, so the summary's fields do not matter here.
    forget = useAnnouncements({ subscenes: [], ...content } as ProjectContent, (_, text) =>
      said.push(text.split("\n")[0] ?? ""),
    );
    return null;
  }
  const root = createRoot(document.createElement("div"));
  const show = (content: Partial<ProjectContent>) =>
    act(() => {
      // In development StrictMode runs effects twice on mounting, which would show up as doubled
      // posts.
      root.render(
        <StrictMode>
          <I18nProvider>
            <Chat {...content} />
          </I18nProvider>
        </StrictMode>,
      );
    });

  show({ requirement: requirement("1") });
  show({ requirement: requirement("1") });
  show({ requirement: requirement("2"), ...scenes });
  show({ requirement: requirement("2"), ...scenes });
  const understood = ["我是这样理解的：", "还想问问你：q"];
  const scenesMade = "我想到了 1 个场景。去掉不需要的，我就开始写对话。";
  expect(said).toEqual([...understood, ...understood, scenesMade]);

  said.length = 0;
  // From here on the project counts as opened from the library: its summary is skipped and the
  // first stage gets the short prompt. The later dialogues_ready stage is announced in the usual
  // words.
  act(() => forget(true));
  show({});
  show({ requirement: requirement("2"), ...scenes });
  show({ requirement: requirement("2"), status: "dialogues_ready" });
  // Nothing is rendered with new content here, so the last prompt proves that forgetting alone
  // makes the effects run again.
  act(() => forget(true));
  expect(said).toEqual([
    "找到了。接下来想怎么练？",
    "对话写好了，先练哪一段？",
    "找到了。接下来想怎么练？",
  ]);
});
