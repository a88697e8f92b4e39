import { Check } from "lucide-react";
import { DropdownMenu } from "radix-ui";
import { useEffect, useState, type ComponentProps, type ReactNode } from "react";
import { cn } from "./cn";
import type { Option } from "./option";

const itemStyle = cn(
  "flex min-h-11 cursor-pointer items-center gap-2.5 rounded-md px-2.5 py-1.5 text-base outline-none select-none md:min-h-9 md:text-sm",
  "data-highlighted:bg-accent data-highlighted:text-accent-foreground data-disabled:pointer-events-none data-disabled:opacity-50",
  "[&_svg]:size-4.5 [&_svg]:shrink-0 [&_svg]:text-muted-foreground md:[&_svg]:size-4",
);

interface MenuProps {
  /** The button that opens it. */
  trigger: ReactNode;
  side?: "top" | "bottom";
  className?: string;
  children: ReactNode;
}

export function Menu({ trigger, side = "bottom", className, children }: MenuProps) {
  const [open, setOpen] = useState(false);
  // A menu of the layout would otherwise stay open over the page that Back has brought.
  useEffect(() => {
    const close = () => setOpen(false);
    window.addEventListener("popstate", close);
    return () => window.removeEventListener("popstate", close);
  }, []);

  return (
    <DropdownMenu.Root open={open} onOpenChange={setOpen}>
      <DropdownMenu.Trigger asChild>{trigger}</DropdownMenu.Trigger>
      <DropdownMenu.Portal>
        <DropdownMenu.Content
          side={side}
          align="end"
          sideOffset={6}
          collisionPadding={12}
          className={cn(
            "z-80 max-h-(--radix-dropdown-menu-content-available-height) min-w-48 max-w-[calc(100vw-1.5rem)] overflow-y-auto rounded-xl border border-border bg-popover p-1.5 text-popover-foreground shadow-lg",
            "origin-(--radix-dropdown-menu-content-transform-origin) data-[state=closed]:animate-pop-out data-[state=open]:animate-pop-in",
            className,
          )}
        >
          {children}
        </DropdownMenu.Content>
      </DropdownMenu.Portal>
    </DropdownMenu.Root>
  );
}

interface MenuItemProps extends ComponentProps<typeof DropdownMenu.Item> {
  destructive?: boolean;
}

/** `onSelect` is called on press or Enter. `asChild` makes a router link an item. */
export function MenuItem({ destructive = false, className, ...props }: MenuItemProps) {
  return (
    <DropdownMenu.Item
      {...props}
      className={cn(
        itemStyle,
        destructive &&
          "text-destructive data-highlighted:bg-destructive/10 data-highlighted:text-destructive [&_svg]:text-current",
        className,
      )}
    />
  );
}

export function MenuLabel({ className, ...props }: ComponentProps<typeof DropdownMenu.Label>) {
  return (
    <DropdownMenu.Label
      {...props}
      className={cn("px-2.5 pt-2 pb-1 text-xs font-medium text-muted-foreground", className)}
    />
  );
}

export function MenuSeparator() {
  return <DropdownMenu.Separator className="-mx-1.5 my-1.5 h-px bg-border" />;
}

interface MenuChoiceProps<Value extends string> {
  value: Value;
  onValueChange: (value: Value) => void;
  options: readonly Option<Value>[];
  "aria-label"?: string;
}

/** Items of which one is ticked. */
export function MenuChoice<Value extends string>({
  value,
  onValueChange,
  options,
  ...props
}: MenuChoiceProps<Value>) {
  return (
    <DropdownMenu.RadioGroup
      {...props}
      value={value}
      onValueChange={(next) => onValueChange(next as Value)}
    >
      {options.map((option) => (
        <DropdownMenu.RadioItem
          key={option.value}
          value={option.value}
          disabled={option.disabled}
          className={itemStyle}
        >
          <span className="flex flex-1 items-center gap-2.5">{option.label}</span>
          <DropdownMenu.ItemIndicator>
            <Check aria-hidden className="text-primary!" />
          </DropdownMenu.ItemIndicator>
        </DropdownMenu.RadioItem>
      ))}
    </DropdownMenu.RadioGroup>
  );
}
