/*
 * Shows the state of the selected version and the buttons that save, publish, copy, create or
 * archive. It decides only what can be pressed and what is shown; the work is done by `actions`,
 * and the state is read from `desk`.
 */
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import type { TemplateDesk } from "./useTemplateDesk";
import type { VersionActions } from "./useVersionActions";

interface VersionActionBarProps {
  desk: TemplateDesk;
  actions: VersionActions;
}

/** Stays in reach over the long editors whose content it saves. */
export function VersionActionBar({ desk, actions }: VersionActionBarProps) {
  // Saving, publishing and archiving need a version, but creating needs only a type, so a type
  // without versions can get its first. Unsaved changes outrank the "saved" badge, which also
  // needs a version to be shown.
  const { type, version, isDirty } = desk;
  // The three separate states mark the button whose work is running, while `isBusy` disables the
  // whole row, so no second action can be started from here meanwhile.
  const { saving, publication, archiving, isBusy } = actions;
  return (
    <section
      aria-label="版本操作"
      className="top-16 z-20 flex flex-wrap items-center gap-2 border-b border-border bg-background py-2.5 md:sticky"
    >
      {/* The buttons stand at the left, where no toast lies over them. */}
      <p className="mr-auto flex items-center gap-2 text-sm md:order-last md:mr-0 md:ml-auto">
        状态：{version ? version.status || "draft" : "—"}
        {isDirty ? (
          <Badge variant="warning">有未保存修改</Badge>
        ) : (
          version && <Badge variant="muted">已保存</Badge>
        )}
      </p>
      <Button
        size="sm"
        once
        busy={saving.busy}
        disabled={!version || isBusy}
        onClick={actions.save}
      >
        保存修改
      </Button>
      <Button
        variant="outline"
        size="sm"
        once
        busy={publication.busy}
        disabled={!version || isBusy}
        onClick={actions.publish}
      >
        发布为当前版本
      </Button>
      <Button
        variant="outline"
        size="sm"
        once
        disabled={!type || isBusy}
        onClick={() => actions.create("copy")}
      >
        复制并新建版本
      </Button>
      <Button
        variant="outline"
        size="sm"
        once
        disabled={!type || isBusy}
        onClick={() => actions.create("empty")}
      >
        新建 Prompt
      </Button>
      <Button
        variant="ghost"
        size="sm"
        busy={archiving.busy}
        disabled={!version || isBusy}
        onClick={actions.archive}
      >
        停用版本
      </Button>
    </section>
  );
}
