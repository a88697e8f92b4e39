import type { ReactNode } from "react";
import { Button } from "@/ui/Button";
import { Card } from "@/ui/Card";
import { EmptyState } from "@/ui/EmptyState";

interface StepPlaceholderProps {
  title: string;
  text: string;
  /** Leads to the step that is missing. */
  back: string;
  onBack: () => void;
  more?: ReactNode;
}

/** Stands where a step has nothing to work on yet. */
export function StepPlaceholder({ title, text, back, onBack, more }: StepPlaceholderProps) {
  return (
    <Card>
      <EmptyState
        title={title}
        description={text}
        action={
          <>
            <Button onClick={onBack}>{back}</Button>
            {more}
          </>
        }
      />
    </Card>
  );
}
