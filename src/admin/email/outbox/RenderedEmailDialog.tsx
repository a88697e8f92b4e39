/*
 * Opens a dialog for one mail of the queue and loads its rendered form by id. The line under the
 * title comes at once from the mail handed in, while the body is filled from the query. `Loaded`
 * chooses between failure, an empty answer and the content, which sets facts and plain text beside
 * the HTML preview.
 */
import { useQuery } from "@tanstack/react-query";
import { messageFirst } from "@/admin/kit/errorText";
import { SandboxedHtml } from "@/admin/kit/SandboxedHtml";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { Alert } from "@/ui/Alert";
import { Dialog } from "@/ui/Dialog";
import { Loaded } from "@/ui/Loaded";
import { renderedEmailQuery } from "../api/outgoingMail";
import type { OutboxEmail } from "../api/readEmail";

interface RenderedEmailDialogProps {
  /**
   * The row from the list. Only its id and recipient are used; the other facts come from the
   * loaded mail.
   */
  mail: OutboxEmail;
  onClose: () => void;
}

/** One mail as it was rendered for its reader. */
export function RenderedEmailDialog({ mail, onClose }: RenderedEmailDialogProps) {
  const rendered = useQuery(renderedEmailQuery(mail.id));
  // Serves both a failed request and an answer without a mail, so the two read alike.
  const failure = "Rendered email 详情加载失败";
  // Open for as long as it is mounted. A request to close just calls `onClose`, and the dialog
  // goes away only when the parent stops rendering it.
  return (
    <Dialog
      open
      onOpenChange={(open) => !open && onClose()}
      dismissible={false}
      title="Rendered Email 详情"
      description={`${mail.recipient || "—"} · ${mail.id || "—"}`}
      closeLabel="关闭详情"
      className="max-w-6xl"
    >
      <Loaded
        query={rendered}
        failed={messageFirst(failure)}
        empty={<Alert variant="destructive">{failure}</Alert>}
      >
        {(email) => {
          // The labels are also the React keys, so they must differ. Values are compared with the
          // empty string and not tested for truth: 0 attempts gives "Attempts: 0", while an empty
          // provider gives "Provider: —".
          const facts = {
            Status: email.status,
            Provider: email.provider,
            Template: email.template,
            Plan: email.plan,
            Created: formatAdminLocaleTime(email.created),
            Scheduled: formatAdminLocaleTime(email.due),
            Sent: formatAdminLocaleTime(email.sent),
            Attempts: email.attempts,
            "Provider Message ID": email.messageId,
          };
          // The mail's HTML is handed to `SandboxedHtml` and not put into the markup of this page.
          // Without any HTML, a note takes the place of the preview.
          return (
            <div className="grid gap-6 lg:grid-cols-2">
              <div className="min-w-0 space-y-4 text-sm">
                <div>
                  <h3 className="text-xs text-muted-foreground">Rendered Subject</h3>
                  <p className="font-medium">{email.subject || "—"}</p>
                </div>
                <div>
                  <h3 className="text-xs text-muted-foreground">Plain Text Snapshot</h3>
                  <pre className="mt-1 max-h-60 overflow-auto rounded-lg bg-muted p-3 whitespace-pre-wrap">
                    {email.text || "—"}
                  </pre>
                </div>
                <ul className="space-y-1 wrap-anywhere">
                  {Object.entries(facts).map(([label, value]) => (
                    <li key={label}>{`${label}: ${value === "" ? "—" : value}`}</li>
                  ))}
                  <li className="text-destructive">{`Error: ${email.error || "—"}`}</li>
                </ul>
              </div>
              {email.html ? (
                <SandboxedHtml title="Rendered HTML preview" html={email.html} />
              ) : (
                <p className="text-sm text-muted-foreground">没有保存 rendered HTML snapshot</p>
              )}
            </div>
          );
        }}
      </Loaded>
    </Dialog>
  );
}
