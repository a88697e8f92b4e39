import { cn } from "@/ui/cn";
import { PictureCard } from "./PictureCard";

const MESSAGES = [
  { from: "小林", text: "decline 和 refuse 都是拒绝，差在哪儿？" },
  { from: "AI", text: "decline 客气，常用来谢绝邀请；refuse 直接，语气也硬得多。" },
  { from: "小林", text: "那谢绝一份工作，该用 decline 吧？" },
];

/** A question about two words, and the answer. */
export function DiscussionPicture() {
  return (
    <PictureCard className="space-y-3.5">
      {MESSAGES.map(({ from, text }) => {
        const isAnswer = from === "AI";
        return (
          <div key={text} className={cn("flex items-end gap-2.5", isAnswer && "flex-row-reverse")}>
            <span
              className={cn(
                "flex size-8 shrink-0 items-center justify-center rounded-full text-xs font-medium",
                isAnswer
                  ? "bg-primary text-primary-foreground"
                  : "bg-secondary text-secondary-foreground",
              )}
            >
              {from.slice(-2)}
            </span>
            <p
              className={cn(
                "max-w-[80%] rounded-2xl px-3.5 py-2.5 text-sm",
                isAnswer ? "rounded-br-md bg-secondary" : "rounded-bl-md bg-muted",
              )}
            >
              {text}
            </p>
          </div>
        );
      })}
    </PictureCard>
  );
}
