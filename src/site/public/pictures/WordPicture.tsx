import { Volume2 } from "lucide-react";
import { cn } from "@/ui/cn";
import { PictureCard } from "./PictureCard";

const SENSES = [
  { part: "n.", kind: "名词", meaning: "光；灯", look: "bg-success text-success-foreground" },
  { part: "adj.", kind: "形容词", meaning: "轻的；浅色的", look: "bg-success/25 text-success" },
  { part: "v.", kind: "动词", meaning: "点燃；照亮", look: "ring-1 ring-success/40 ring-inset" },
];

/** A word's page: every sense, the most used first. */
export function WordPicture({ className }: { className?: string }) {
  return (
    <PictureCard className={className}>
      <div className="flex items-center justify-between">
        <div>
          <p className="font-word text-4xl font-semibold">light</p>
          <p className="mt-1 font-mono text-muted-foreground">laɪt</p>
        </div>
        <span className="flex size-11 items-center justify-center rounded-full bg-secondary text-secondary-foreground">
          <Volume2 className="size-5" />
        </span>
      </div>
      <ul className="mt-4 space-y-3 border-t border-border pt-4">
        {SENSES.map(({ part, kind, meaning, look }) => (
          <li key={part} className="flex items-center gap-3">
            <span className="w-24 text-sm text-muted-foreground">
              <em className="mr-1.5 font-semibold text-success">{part}</em>
              {kind}
            </span>
            <span className={cn("rounded-full px-3.5 py-1 text-sm", look)}>{meaning}</span>
          </li>
        ))}
      </ul>
      <div className="mt-5 border-l-2 border-border pl-3.5">
        <p className="font-word text-lg italic">She lit a candle.</p>
        <p className="text-sm text-muted-foreground">她点亮了一支蜡烛。</p>
      </div>
    </PictureCard>
  );
}
