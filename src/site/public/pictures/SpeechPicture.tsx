import { cn } from "@/ui/cn";
import { ProgressRing } from "@/ui/ProgressRing";
import { PictureCard } from "./PictureCard";

const SENTENCE = ["May", "I", "borrow", "your", "umbrella?"];
const WEAK_WORD = "borrow";
/** Heights of the recorded voice, in percent. */
const VOICE = [
  12, 22, 48, 74, 52, 30, 18, 40, 66, 92, 70, 44, 58, 80, 54, 26, 16, 34, 62, 88, 96, 64, 42, 24,
  12,
];

/** A sentence that was spoken: its score, and the word that needs another try. */
export function SpeechPicture() {
  return (
    <PictureCard>
      <div className="flex items-center gap-4">
        <ProgressRing value={86} size={68} className="text-success">
          <span className="text-xl font-semibold">86</span>
        </ProgressRing>
        <div className="flex h-12 flex-1 items-center justify-between text-primary/60">
          {VOICE.map((height, place) => (
            <span
              key={place}
              className="w-0.75 rounded-full bg-current"
              style={{ height: `${height}%` }}
            />
          ))}
        </div>
      </div>
      <p className="mt-5 flex flex-wrap gap-x-[0.3em] font-word text-2xl">
        {SENTENCE.map((word) => (
          <span
            key={word}
            className={cn(
              word === WEAK_WORD
                ? "text-warning underline decoration-2 underline-offset-6"
                : "text-success",
            )}
          >
            {word}
          </span>
        ))}
      </p>
      <p className="mt-4 rounded-xl bg-warning/14 px-3.5 py-2.5 text-sm">
        <span className="font-mono">ˈbɒrəʊ</span> 重音落在前面，词尾轻轻收住。
      </p>
    </PictureCard>
  );
}
