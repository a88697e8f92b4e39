import type { ReactNode } from "react";
import { Link } from "react-router";
import { cn } from "@/ui/cn";

interface ChallengeFrameProps {
  /** What stands at the end of the top line. */
  aside?: ReactNode;
  className?: string;
  children: ReactNode;
}

/** The pages around a challenge have one column and no menus: people come here to play. */
export function ChallengeFrame({ aside, className, children }: ChallengeFrameProps) {
  return (
    <div className="flex min-h-dvh flex-col pt-safe-0 pb-safe-0">
      <header className="mx-auto flex h-15 w-full max-w-xl items-center justify-between gap-4 px-safe-4">
        <Link to="/" className="touch-target flex items-center gap-2 font-semibold">
          <img src="/quillmere.svg" alt="" width={28} height={28} />
          QuillMere
        </Link>
        {aside}
      </header>
      <main
        className={cn(
          "mx-auto flex w-full max-w-xl flex-1 flex-col px-safe-4 pb-8 before:flex-1 after:flex-2",
          className,
        )}
      >
        {children}
      </main>
    </div>
  );
}
