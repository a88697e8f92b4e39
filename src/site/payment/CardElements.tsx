import { Elements } from "@stripe/react-stripe-js";
import type { Appearance } from "@stripe/stripe-js";
import { useQuery } from "@tanstack/react-query";
import { useMemo, type ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useTheme } from "@/theme/ThemeProvider";
import { Loaded } from "@/ui/Loaded";
import { Skeleton } from "@/ui/Skeleton";
import { cardLibraryQuery } from "./cardLibrary";

/** Our tokens, as the processor's own frame can read them. */
const APPEARANCES = {
  light: {
    theme: "stripe",
    variables: {
      colorPrimary: "#145488",
      colorBackground: "#fefefe",
      colorText: "#1c232e",
      colorDanger: "#bc332b",
      borderRadius: "10px",
    },
  },
  dark: {
    theme: "night",
    variables: {
      colorPrimary: "#7ab7e6",
      colorBackground: "#191e25",
      colorText: "#e7e6e2",
      colorDanger: "#ee7e72",
      borderRadius: "10px",
    },
  },
} satisfies Record<string, Appearance>;

interface CardElementsProps {
  publishableKey: string;
  clientSecret: string;
  /** May use `PaymentElement`, `useStripe` and `useElements`. */
  children: ReactNode;
}

/** Gives a form the card processor's fields, which talk to the processor directly. */
export function CardElements({ publishableKey, clientSecret, children }: CardElementsProps) {
  const { locale } = useI18n();
  const { resolvedTheme } = useTheme();
  const options = useMemo(
    () => ({
      clientSecret,
      appearance: APPEARANCES[resolvedTheme],
      locale: locale === "zh-CN" ? ("zh" as const) : locale,
    }),
    [clientSecret, resolvedTheme, locale],
  );
  return (
    <Loaded query={useQuery(cardLibraryQuery(publishableKey))} waiting={<CardFieldsSkeleton />}>
      {(stripe) => (
        // Another payment needs fields of its own; the same one keeps what has been typed.
        <Elements key={clientSecret} stripe={stripe} options={options}>
          {children}
        </Elements>
      )}
    </Loaded>
  );
}

function CardFieldsSkeleton() {
  return (
    <div className="grid grid-cols-2 gap-4" aria-busy>
      <Skeleton className="col-span-2 h-11" />
      <Skeleton className="h-11" />
      <Skeleton className="h-11" />
      <Skeleton className="col-span-2 h-13" />
    </div>
  );
}
