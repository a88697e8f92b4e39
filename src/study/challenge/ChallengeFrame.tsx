import { Swords } from "lucide-react";
import type { ReactNode } from "react";
import { Link } from "react-router";

interface ChallengeFrameProps {
  title: string;
  children: ReactNode;
}

/** The pages around a challenge have one column and no menus: people come here to play. */
export function ChallengeFrame({ title, children }: ChallengeFrameProps) {
  return (
    <div className="mx-auto flex min-h-dvh w-full max-w-xl flex-col px-safe-4 pt-safe-0 pb-safe-6">
      <header className="flex h-15 shrink-0 items-center justify-between gap-3 md:h-20">
        <Link to="/" className="touch-target flex items-center gap-2 font-semibold">
          <img src="/quillmere.svg" alt="" width={28} height={28} />
          QuillMere
        </Link>
        <h1 className="flex items-center gap-1.5 font-title font-semibold">
          <Swords aria-hidden className="size-4.5 text-primary" />
          {title}
        </h1>
      </header>
      <main className="flex flex-1 flex-col">{children}</main>
    </div>
  );
}
