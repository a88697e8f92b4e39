/** Stored HTML, such as a mail. The empty sandbox lets none of its scripts, forms or links act. */
export function SandboxedHtml({ title, html }: { title: string; html: string }) {
  return (
    <iframe
      title={title}
      sandbox=""
      srcDoc={html}
      className="h-130 w-full rounded-lg border border-border bg-white"
    />
  );
}
