import { CircleAlert, CircleCheck, Info, TriangleAlert } from "lucide-react";
import { useEffect, type CSSProperties } from "react";
import { Toaster as SonnerToaster } from "sonner";
import { sayWhatWasLeft } from "@/platform/say";
import { useMediaQuery } from "@/platform/useMediaQuery";
import { useTheme } from "@/theme/ThemeProvider";
import { Spinner } from "./Spinner";

/** The one place where toasts appear; call them with `toast` from "sonner". */
export function Toaster() {
  const { resolvedTheme } = useTheme();
  // Where no page has its main button: in the header, between links and menus, and over the title of a
  // phone's page, whose button beside it stays free. A toast under the resting mouse would stay.
  const wide = useMediaQuery("(min-width: 48rem)");
  useEffect(sayWhatWasLeft, []);
  return (
    <SonnerToaster
      theme={resolvedTheme}
      position={wide ? "top-right" : "top-center"}
      offset={{ top: "0.25rem", right: "calc(max(1.5rem, 50vw - 36rem) + 13.25rem)" }}
      mobileOffset={{ top: "calc(var(--inset-top) + 0.75rem)", left: "1rem", right: "1rem" }}
      // A dialog switches off presses outside of itself; a toast above it must still take them.
      className="pointer-events-auto"
      toastOptions={{
        style: { fontSize: "0.875rem", width: wide ? "18rem" : "calc(100vw - 10.5rem)" },
        classNames: { actionButton: "touch-target h-8! rounded-md! px-3! text-sm!" },
      }}
      icons={{
        success: <CircleCheck className="size-5 text-success" />,
        error: <CircleAlert className="size-5 text-destructive" />,
        warning: <TriangleAlert className="size-5 text-warning" />,
        info: <Info className="size-5 text-info" />,
        loading: <Spinner className="size-5" />,
      }}
      style={
        {
          fontFamily: "inherit",
          "--normal-bg": "var(--popover)",
          "--normal-text": "var(--popover-foreground)",
          "--normal-border": "var(--border)",
          "--border-radius": "0.875rem",
        } as CSSProperties
      }
    />
  );
}
