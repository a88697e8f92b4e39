import { loadStripe } from "@stripe/stripe-js/pure";
import { queryOptions } from "@tanstack/react-query";
import { deployment } from "@/platform/deployment";

function loadScript(src: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const script = document.createElement("script");
    script.src = src;
    script.addEventListener("load", () => resolve());
    script.addEventListener("error", () => {
      script.remove();
      reject(new Error("The card library did not arrive"));
    });
    document.head.append(script);
  });
}

async function loadCardLibrary(publishableKey: string) {
  const isThere = "Stripe" in window;
  // The package takes the library that it finds, and else fetches the processor's own.
  if (deployment.cardScriptUrl && !isThere) await loadScript(deployment.cardScriptUrl);
  return loadStripe(publishableKey);
}

export const cardLibraryQuery = (publishableKey: string) =>
  queryOptions({
    queryKey: ["cardLibrary", publishableKey],
    queryFn: () => loadCardLibrary(publishableKey),
    staleTime: Infinity,
    // A living object, not data that could be compared or copied.
    structuralSharing: false,
  });
