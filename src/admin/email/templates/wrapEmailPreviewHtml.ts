/** The document in which a mail is looked at. One that is a page of its own stays as it is. */
export function wrapEmailPreviewHtml(html: string): string {
  if (/<html[\s>]/i.test(html)) return html;
  return `<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>
html, body { margin: 0; min-height: 100%; background: #f4f5f7; font-family: system-ui, sans-serif; }
main { box-sizing: border-box; max-width: 620px; min-height: calc(100vh - 48px); margin: 24px auto; background: #fff; box-shadow: 0 1px 4px #0002; }
</style>
</head>
<body><main>${html}</main></body>
</html>`;
}
