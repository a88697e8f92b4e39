/** The document in which a mail is looked at. One that is a page of its own stays as it is. */
export function wrapEmailPreviewHtml(html: string): string {
  if (/<html[\s>]/i.test(html)) return html;
  return `<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>
body { box-sizing: border-box; min-height: 100vh; margin: 0; padding: 24px; background: #f4f5f7; font-family: system-ui, sans-serif; }
main { max-width: 620px; min-height: calc(100vh - 48px); margin: 0 auto; background: #fff; box-shadow: 0 1px 4px #0002; }
</style>
</head>
<body><main>${html}</main></body>
</html>`;
}
