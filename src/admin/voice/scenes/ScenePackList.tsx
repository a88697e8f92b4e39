/*
 * Shows the scene packs that a query returns, one row each, and lets a pack be published or
 * withdrawn after a confirmation. The list holds which pack has which question open; a row gets
 * its own question back as a prop and reports clicks upward, so opening a question in one row can
 * close it in another. A confirmation takes the place of the row's button, runs its action with
 * the pack's id, and closes through the same callback, either on cancel or when the action hook
 * calls onReread.
 */
import { useQuery } from "@tanstack/react-query";
import { memo, useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { SectionHead } from "@/ui/SectionHead";
import {
  readPublishFailure,
  scenePackPublication,
  scenePacksQuery,
  scenePackWithdrawal,
  type ScenePackSummary,
  type ScenePublishFailure,
} from "../api/scenePacks";

/**
 * Each field of the failure may be missing, so lists fall back to empty and an empty error text
 * falls back to the general one. A sentence is keyed by its id, or by its place when it has none.
 */
function PublishFailure({ failure }: { failure: ScenePublishFailure }) {
  return (
    <div role="alert" className="space-y-1 text-destructive">
      <p>{failure.error || "发布失败"}</p>
      {(failure.rejectedSentences ?? []).map(({ sentenceId, ref, referencedBy, text }, index) => (
        <p key={sentenceId ?? index} className="font-mono text-xs">
          {`${ref ?? sentenceId ?? ""}（${(referencedBy ?? []).join("、")}）：${text ?? ""}`}
        </p>
      ))}
      {(failure.configurationBlockers ?? []).map(({ message }, index) => (
        <p key={index}>{message}</p>
      ))}
    </div>
  );
}

interface ConfirmationProps {
  pack: ScenePackSummary;
  onClose: () => void;
}

function PublishConfirmation({ pack, onClose }: ConfirmationProps) {
  // Holds the structured reply, not just a text, so that rejected sentences and configuration
  // blockers can be listed one by one.
  const [failure, setFailure] = useState<ScenePublishFailure | null>(null);
  const publication = useAction(scenePackPublication, {
    failed: errorFirst("发布失败"),
    inline: true,
    onReread: onClose,
    onFailed: (error) => {
      const reply = readPublishFailure(error);
      // An object without keys means nothing usable was read from the error. Drawn as it is, it
      // would show only the general text, so the error's own wording is put into the same shape
      // instead and one component can draw both cases.
      const isTold = Object.keys(reply).length > 0;
      setFailure(isTold ? reply : { error: errorFirst("发布失败")(error) });
      return false;
    },
  });
  return (
    <div className="space-y-2">
      <p className="text-warning">发布后所有学习者都能看到这个包。确认发布？</p>
      {failure && <PublishFailure failure={failure} />}
      <div className="flex gap-2">
        <Button
          size="sm"
          once
          busy={publication.busy}
          onClick={() => {
            // Takes the last failure off the screen before a new attempt, so that an old message
            // does not stand beside a running action.
            setFailure(null);
            publication.run(pack.id);
          }}
        >
          {publication.busy ? "发布中…" : "确认发布"}
        </Button>
        {/* It would pass for a way to stop what is under way. */}
        <Button variant="outline" size="sm" disabled={publication.busy} onClick={onClose}>
          取消
        </Button>
      </div>
    </div>
  );
}

/**
 * Unlike publishing, a failed withdrawal has no structured reply here: the hook's single problem
 * text is all that is shown.
 */
function WithdrawConfirmation({ pack, onClose }: ConfirmationProps) {
  const withdrawal = useAction(scenePackWithdrawal, {
    failed: errorFirst("撤下失败"),
    inline: true,
    onReread: onClose,
  });
  return (
    <div className="space-y-2 text-destructive">
      <p>
        撤下后，普通用户将立即无法看到或继续使用该情境包。该操作不会删除内容；完成修复后可重新发布。
      </p>
      {withdrawal.problem && <p role="alert">{withdrawal.problem}</p>}
      <div className="flex gap-2">
        <Button
          variant="destructive"
          size="sm"
          once
          busy={withdrawal.busy}
          onClick={() => withdrawal.run(pack.id)}
        >
          {withdrawal.busy ? "撤下中…" : "确认撤下"}
        </Button>
        <Button variant="outline" size="sm" disabled={withdrawal.busy} onClick={onClose}>
          取消
        </Button>
      </div>
    </div>
  );
}

/**
 * These values are also the keys of the list's state, so a new question must be added to the
 * lookup in questionOf too.
 */
type Question = "publish" | "withdraw";

interface ScenePackRowProps {
  pack: ScenePackSummary;
  isDeclared: boolean;
  /**
   * Undefined while this pack has no open question; only then can the row offer a button.
   */
  asked: Question | undefined;
  onAsk: (question: Question | undefined) => void;
}

/**
 * The status picks the button: draft and needs_repair offer publishing, published offers
 * withdrawal, and other statuses offer nothing. The open confirmation depends on the question
 * alone, not on the status.
 */
function ScenePackRow({ pack, isDeclared, asked, onAsk }: ScenePackRowProps) {
  const { status, packKey, titleZh, draftRev, roles } = pack;
  const close = () => onAsk(undefined);
  return (
    <li
      className={cn(
        "space-y-2 rounded-xl border border-border bg-card p-3 text-sm wrap-anywhere",
        isDeclared && "border-primary bg-primary/5",
      )}
    >
      <p className="flex flex-wrap items-center gap-2">
        <strong className="font-mono">{packKey}</strong>
        {titleZh}
        <Badge variant={status === "draft" ? "success" : "muted"}>{status}</Badge>
        <span className="text-xs text-muted-foreground">
          {`draft_rev ${draftRev ?? "—"} 角色 ${roles?.length ?? 0} 个`}
        </span>
      </p>
      {status !== "draft" && (
        <p className="text-xs text-muted-foreground">非草稿状态的包不能通过 5B2a 导入。</p>
      )}
      {asked === "publish" && <PublishConfirmation pack={pack} onClose={close} />}
      {asked === "withdraw" && <WithdrawConfirmation pack={pack} onClose={close} />}
      {!asked && (status === "draft" || status === "needs_repair") && (
        <Button variant="outline" size="sm" onClick={() => onAsk("publish")}>
          发布
        </Button>
      )}
      {!asked && status === "published" && (
        <Button variant="outline" size="sm" onClick={() => onAsk("withdraw")}>
          撤下内容
        </Button>
      )}
    </li>
  );
}

interface ScenePackListProps {
  /** The pack that the present draft is for. */
  declared: string | null;
  /**
   * Applies to the refresh button only; it is not passed on to the rows.
   */
  disabled: boolean;
}

/** Drawn anew for another pack, and not for each letter of a draft. */
export const ScenePackList = memo(function ScenePackList({
  declared,
  disabled,
}: ScenePackListProps) {
  // Data and error can both be set: when a refetch fails, the earlier packs stay listed below the
  // error message. The loading text needs both to be absent.
  const { data, error, refetch } = useQuery(scenePacksQuery());
  /** One question of each kind at a time. */
  const [asked, setAsked] = useState<Partial<Record<Question, string>>>({});
  const questionOf = (id: string) =>
    (["publish", "withdraw"] as const).find((question) => asked[question] === id);
  // With { publish: "a", withdraw: "b" }, asking to publish b gives { publish: "b" }: b's
  // withdrawal is dropped and a's question is replaced. Closing a instead leaves { withdraw: "b"
  // }.
  const ask = (id: string, question: Question | undefined) =>
    setAsked((current) => {
      // Removes whatever this pack had open, so a pack never holds two questions; for a close this
      // is the whole work.
      const others = Object.entries(current).filter(([, asksFor]) => asksFor !== id);
      // The new entry is spread last so that it overrides another pack's question of the same
      // kind. An undefined question spreads to nothing.
      return { ...Object.fromEntries(others), ...(question && { [question]: id }) };
    });
  return (
    <section className="space-y-3">
      <SectionHead
        title="现有场景包"
        actions={
          <Button variant="outline" size="sm" disabled={disabled} onClick={() => void refetch()}>
            刷新
          </Button>
        }
      />
      {!data && !error && <p className="text-sm text-muted-foreground">加载中…</p>}
      {error && (
        <p
          role="alert"
          className="text-sm text-destructive"
        >{`加载失败：${errorFirst("")(error)}`}</p>
      )}
      {data?.length === 0 && (
        <p className="text-sm text-muted-foreground">
          还没有任何场景包。粘贴草稿并预检后，可在上方新建。
        </p>
      )}
      <ul className="space-y-2.5">
        {data?.map((pack) => (
          <ScenePackRow
            key={pack.id}
            pack={pack}
            isDeclared={pack.packKey === declared}
            asked={questionOf(pack.id)}
            onAsk={(question) => ask(pack.id, question)}
          />
        ))}
      </ul>
    </section>
  );
});
