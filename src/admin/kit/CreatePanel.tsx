import type { FormEvent, ReactNode } from "react";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";

interface CreatePanelProps {
  busy: boolean;
  disabled: boolean;
  onCreate: () => void;
  submit?: string;
  /** `Field`s, which stand in one row where there is room. */
  children: ReactNode;
}

/** The form above a table that adds a row to it. */
export function CreatePanel(props: CreatePanelProps) {
  const { busy, disabled, onCreate, submit = "创建", children } = props;
  const send = (event: FormEvent) => {
    event.preventDefault();
    onCreate();
  };
  return (
    <Card className="mb-5">
      <CardContent>
        <form
          onSubmit={send}
          className="flex flex-wrap items-end gap-3 *:not-last:min-w-32 *:not-last:flex-1"
        >
          {children}
          <Button type="submit" busy={busy} disabled={disabled}>
            {submit}
          </Button>
        </form>
      </CardContent>
    </Card>
  );
}
