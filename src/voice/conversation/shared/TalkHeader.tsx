/*
 * Shows the chosen role's picture and name above the kind of talk, next to an exit button. The
 * role is looked up by id in the queried list of roles, and the rest of the header depends on
 * whether it was found.
 */
import { useQuery } from "@tanstack/react-query";
import { ArrowLeft } from "lucide-react";
import type { ReactNode } from "react";
import { Button } from "@/ui/Button";
import { practiceRolesQuery } from "../../practice/api/roles";

interface TalkHeaderProps {
  /** Null where nobody in particular was chosen. */
  roleProfileId: string | null;
  /** The kind of talk. */
  title: string;
  /**
   * The exit button holds only an icon, so this is its accessible name.
   */
  exitLabel: string;
  onExit: () => void;
  /** Buttons at the end. */
  children?: ReactNode;
}

/** Whom one talks to, and the way out. */
export function TalkHeader(props: TalkHeaderProps) {
  const { roleProfileId, title, exitLabel, onExit, children } = props;
  const { data: roles } = useQuery(practiceRolesQuery());
  // Undefined while the roles load or when no id matches; the title then takes the heading's place
  // and no avatar is drawn.
  const role = roles?.find(({ id }) => id === roleProfileId);
  // Without a picture, the first character stands in. Array.from splits by code points, so an
  // emoji is not cut in half.
  const name = role?.display_name;
  return (
    <header className="flex min-h-11 items-center gap-3">
      <Button
        variant="ghost"
        size="icon"
        className="-mr-2 -ml-2.5"
        aria-label={exitLabel}
        onClick={onExit}
      >
        <ArrowLeft aria-hidden />
      </Button>
      {role?.avatar_url ? (
        <img src={role.avatar_url} alt="" className="size-10 shrink-0 rounded-full object-cover" />
      ) : (
        name && (
          <span
            aria-hidden
            className="grid size-10 shrink-0 place-items-center rounded-full bg-success/12 font-semibold text-success"
          >
            {Array.from(name)[0]}
          </span>
        )
      )}
      <div className="min-w-0 flex-1">
        <h1 className="truncate font-title text-lg/6 font-semibold">{name || title}</h1>
        {name && <p className="truncate text-xs text-muted-foreground">{title}</p>}
      </div>
      {children}
    </header>
  );
}
