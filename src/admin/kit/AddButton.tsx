import { Plus } from "lucide-react";
import { Button } from "@/ui/Button";

interface AddButtonProps {
  isOpen: boolean;
  onToggle: (isOpen: boolean) => void;
  children: string;
}

/** Opens and closes the form that adds something to its page. */
export function AddButton({ isOpen, onToggle, children }: AddButtonProps) {
  return (
    <Button
      variant={isOpen ? "outline" : "default"}
      aria-expanded={isOpen}
      onClick={() => onToggle(!isOpen)}
    >
      <Plus aria-hidden />
      {children}
    </Button>
  );
}
