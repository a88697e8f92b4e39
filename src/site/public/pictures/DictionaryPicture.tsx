import { Check, Plus, Search } from "lucide-react";
import { cn } from "@/ui/cn";
import { PictureCard } from "./PictureCard";

const ENTRIES = [
  { word: "decline", meaning: "下降；婉拒", added: true },
  { word: "decide", meaning: "决定", added: false },
  { word: "deliver", meaning: "递送；交付", added: false },
];

/** A look-up, and the word that went straight to the reviews. */
export function DictionaryPicture() {
  return (
    <PictureCard>
      <p className="flex h-11 items-center gap-2.5 rounded-lg border border-input px-3.5 text-muted-foreground">
        <Search className="size-4.5" />
        <span className="border-r-2 border-primary pr-0.5 text-foreground">de</span>
      </p>
      <ul className="mt-2 divide-y divide-border">
        {ENTRIES.map(({ word, meaning, added }) => (
          <li key={word} className="flex items-center justify-between gap-3 py-3 last:pb-0">
            <div>
              <p className="font-word text-xl font-semibold">{word}</p>
              <p className="text-sm text-muted-foreground">{meaning}</p>
            </div>
            <span
              className={cn(
                "flex items-center gap-1 rounded-lg px-2.5 py-1.5 text-sm [&_svg]:size-4",
                added ? "text-success" : "bg-secondary text-secondary-foreground",
              )}
            >
              {added ? <Check /> : <Plus />}
              {added ? "已加入复习" : "加入复习"}
            </span>
          </li>
        ))}
      </ul>
    </PictureCard>
  );
}
