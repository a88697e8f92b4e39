import { useState, type ReactNode } from "react";
import { Button, type ButtonProps } from "./Button";
import { ConfirmDialog } from "./ConfirmDialog";

interface ConfirmedButtonProps extends Pick<ButtonProps, "variant" | "busy" | "disabled"> {
  label: string;
  icon: ReactNode;
  title: string;
  description: string;
  destructive?: boolean;
  onConfirm: () => void;
}

/** A small button beside an entry that asks first. */
export function ConfirmedButton(props: ConfirmedButtonProps) {
  const { label, icon, variant = "outline", busy, disabled, onConfirm, ...question } = props;
  const [isAsking, setIsAsking] = useState(false);
  return (
    <>
      <Button {...{ variant, busy, disabled }} size="sm" onClick={() => setIsAsking(true)}>
        {icon}
        {label}
      </Button>
      <ConfirmDialog
        {...question}
        open={isAsking}
        onOpenChange={setIsAsking}
        confirmLabel={label}
        onConfirm={() => {
          setIsAsking(false);
          onConfirm();
        }}
      />
    </>
  );
}
