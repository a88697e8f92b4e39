import { cva, type VariantProps } from "class-variance-authority";
import { Slot } from "radix-ui";
import type { ComponentProps, MouseEvent } from "react";
import { cn } from "./cn";
import { isDoublePress } from "./doublePress";
import { Spinner } from "./Spinner";

/** A faded colour would still look like the next step, and its text be hard to read. */
const GREY =
  "disabled:bg-[color-mix(in_oklab,var(--muted),var(--foreground)_4%)] disabled:text-muted-foreground disabled:opacity-100 disabled:shadow-none";

const buttonStyle = cva(
  [
    "inline-flex shrink-0 items-center justify-center gap-2 rounded-lg font-medium select-none",
    "transition-[background-color,border-color,color,box-shadow,scale] duration-150 active:scale-[0.98]",
    "disabled:pointer-events-none disabled:opacity-50 aria-disabled:pointer-events-none aria-disabled:not-aria-busy:opacity-50 aria-busy:opacity-75",
    "[&_svg]:shrink-0 [&_svg:not([class*='size-'])]:size-[1.125em]",
    "aria-busy:[&>svg:not([data-spinner])]:hidden",
  ],
  {
    variants: {
      variant: {
        default: [
          "bg-primary text-primary-foreground shadow-xs hover:bg-[color-mix(in_oklab,var(--primary),var(--foreground)_14%)]",
          GREY,
        ],
        outline:
          "border border-input bg-card text-foreground shadow-xs hover:border-muted-foreground/50 hover:bg-accent",
        secondary:
          "bg-secondary text-secondary-foreground hover:bg-[color-mix(in_oklab,var(--secondary),var(--primary)_10%)]",
        ghost: "text-foreground hover:bg-accent hover:text-accent-foreground",
        destructive: [
          "bg-destructive text-destructive-foreground shadow-xs hover:bg-[color-mix(in_oklab,var(--destructive),var(--foreground)_14%)]",
          GREY,
        ],
        link: "text-primary underline-offset-4 hover:underline",
      },
      size: {
        sm: "touch-target h-9 px-3 text-sm",
        default: "h-11 px-4.5 text-base md:h-10 md:px-4 md:text-sm",
        lg: "h-13 rounded-xl px-6 text-base",
        icon: "size-11 md:size-10",
      },
    },
    compoundVariants: [
      {
        variant: "link",
        size: ["sm", "default", "lg"],
        className: "touch-target h-auto px-0 md:px-0",
      },
    ],
    defaultVariants: { variant: "default", size: "default" },
  },
);

export interface ButtonProps extends ComponentProps<"button">, VariantProps<typeof buttonStyle> {
  /** Shows a spinner in place of the icon and takes no presses. */
  busy?: boolean;
  /**
   * For what is stored, paid or cannot be undone: a double press is one, however fast the backend was
   * with it. So is that of a form's own button, without being told.
   */
  once?: boolean;
  /** Gives the look to the only child, such as a router link. */
  asChild?: boolean;
}

const refusePress = (event: MouseEvent) => event.preventDefault();

export function Button({
  variant,
  size,
  busy = false,
  once,
  asChild = false,
  disabled,
  className,
  children,
  ...props
}: ButtonProps) {
  const look = cn(buttonStyle({ variant, size }), className);
  const spinner = busy && <Spinner className="size-[1.125em]" />;
  if (asChild) {
    return (
      <Slot.Root
        {...props}
        className={look}
        aria-busy={busy || undefined}
        aria-disabled={busy || disabled || undefined}
      >
        {spinner}
        <Slot.Slottable>{children}</Slot.Slottable>
      </Slot.Root>
    );
  }
  return (
    <button
      type="button"
      {...props}
      // A press must not go through it, to what lies below.
      className={busy ? cn(look, "pointer-events-auto!") : look}
      // Disabled while busy, it would lose the focus, and whoever works by keyboard his place.
      disabled={disabled && !busy}
      aria-busy={busy || undefined}
      {...((once ?? props.type === "submit") && {
        onClick: (event) => (isDoublePress(event) ? refusePress(event) : props.onClick?.(event)),
      })}
      {...(busy && { "aria-disabled": true, onClick: refusePress })}
    >
      {spinner}
      {children}
    </button>
  );
}
