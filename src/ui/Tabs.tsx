import { Tabs as TabsPrimitive } from "radix-ui";
import type { ComponentProps, ReactNode } from "react";
import { cn } from "./cn";
import type { Option } from "./option";

interface TabsProps<Value extends string> {
  value: Value;
  onValueChange: (value: Value) => void;
  items: readonly Option<Value>[];
  "aria-label"?: string;
  className?: string;
  /** `TabPanel`s, one for each item. */
  children: ReactNode;
}

export function Tabs<Value extends string>({
  value,
  onValueChange,
  items,
  "aria-label": label,
  className,
  children,
}: TabsProps<Value>) {
  return (
    <TabsPrimitive.Root
      // Focus alone chooses nothing: a tab may be locked, and dialogs give the focus back to it.
      activationMode="manual"
      value={value}
      onValueChange={(next) => onValueChange(next as Value)}
      className={cn("flex min-w-0 flex-col gap-5", className)}
    >
      <TabsPrimitive.List
        aria-label={label}
        className="flex gap-1 overflow-x-auto shadow-[inset_0_-1px_var(--border)] [scrollbar-width:none]"
      >
        {items.map((item) => (
          <TabsPrimitive.Trigger
            key={item.value}
            value={item.value}
            disabled={item.disabled}
            // The first press on a page would else count as the keyboard's and leave its mark.
            onMouseDown={(event) => event.currentTarget.focus({ focusVisible: false })}
            className={cn(
              "inline-flex h-11 shrink-0 items-center gap-1.5 border-b-2 border-transparent px-3 text-base font-medium whitespace-nowrap text-muted-foreground transition-colors md:text-sm",
              "hover:text-foreground focus-visible:-outline-offset-2 disabled:pointer-events-none disabled:opacity-50",
              "data-[state=active]:border-primary data-[state=active]:text-foreground [&_svg]:size-4",
            )}
          >
            {item.label}
          </TabsPrimitive.Trigger>
        ))}
      </TabsPrimitive.List>
      {children}
    </TabsPrimitive.Root>
  );
}

export function TabPanel({ className, ...props }: ComponentProps<typeof TabsPrimitive.Content>) {
  return <TabsPrimitive.Content {...props} className={cn("min-w-0", className)} />;
}
