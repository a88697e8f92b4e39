import type { ResellerCode } from "../api/resellerConsole";

/** Which code a dialog is about. */
export function CodeLabel({ code: { product_name, code_prefix } }: { code: ResellerCode }) {
  return (
    <p className="rounded-lg bg-muted px-3.5 py-2.5 text-sm">
      {product_name} {code_prefix && <code className="font-mono">{code_prefix}…</code>}
    </p>
  );
}
