/*
 * Creates, saves, publishes and archives the version on the desk, and tells the user how each
 * went. Requests take their content from the desk, and a finished save or publication hands back
 * what was sent, so that the desk can tell stored text from later changes. Callers use `isBusy` to
 * keep a second action from starting.
 */
import { messageFirst, unlessUnanswered } from "@/admin/kit/errorText";
import { say } from "@/platform/say";
import { useAuth } from "@/session/AuthProvider";
import { useAction } from "@/session/useAction";
import {
  promptVersionArchiving,
  promptVersionCreation,
  promptVersionPublication,
  promptVersionSave,
} from "../api/questionTypes";
import type { TemplateDesk } from "./useTemplateDesk";
import { findPublishFault, newPromptVersion } from "./versionRules";

/** What can be done with the version on the desk, one thing at a time. */
export function useVersionActions(desk: TemplateDesk) {
  const { type, versions, version, content } = desk;
  const by = useAuth().user?.email ?? "";
  // The desk ignores this when the id is not that of the version it shows.
  const markSaved = (_: unknown, sent: { id: string; content: typeof content }) =>
    desk.markSaved(sent.id, sent.content);

  const creation = useAction(promptVersionCreation, {
    done: "已创建 1 个草稿版本",
    failed: unlessUnanswered(messageFirst("创建草稿失败")),
    onDone: ({ id }) => desk.openVersion(id),
  });
  const saving = useAction(promptVersionSave, {
    done: "草稿已保存",
    failed: messageFirst("保存失败"),
    onDone: markSaved,
  });
  const publication = useAction(promptVersionPublication, {
    done: "已整体发布 Prompt、题干模板和选项展示形态",
    failed: (error) =>
      `发布未完成，部分内容可能已经写入，请再次发布。原因：${messageFirst("请求失败")(error)}`,
    onDone: markSaved,
  });
  const archiving = useAction(promptVersionArchiving, {
    done: "已停用版本",
    failed: messageFirst("停用版本失败"),
  });

  return {
    creation,
    saving,
    publication,
    archiving,
    isBusy: creation.busy || saving.busy || publication.busy || archiving.busy,
    create: (kind: "empty" | "copy") => {
      if (!type) return;
      // A copy takes what the editor holds, unsaved changes included.
      creation.run(newPromptVersion(type, versions, by, kind === "copy" ? content : undefined));
    },
    save: () => {
      if (version) saving.run({ id: version.id, by, content });
    },
    publish: () => {
      if (!type || !version) return;
      // Checked before anything is sent, so a fault leaves the stored version as it was.
      const fault = findPublishFault(content, type.handler_key);
      if (fault) {
        void say("error", fault);
        return;
      }
      // Sends the editor's content itself, so no save is needed beforehand.
      publication.run({ id: version.id, by, typeId: type.id, content });
    },
    archive: () => {
      // Only the active version is refused here; one with any other status, or none, is sent.
      if (version?.status === "active") {
        void say("error", "当前 active 版本不能直接停用，请先发布另一个版本。");
      } else if (version) {
        archiving.run({ id: version.id, by });
      }
    },
  };
}

export type VersionActions = ReturnType<typeof useVersionActions>;
