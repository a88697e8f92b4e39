import type { Plugin } from "vite";

const escapeLetter = (letter: string) => `\\${letter.codePointAt(0)?.toString(16)} `;

/**
 * Helps browsers through the files with which a visit begins. In the named ones nearly everything is
 * called at once: the first line has them compiled while they arrive, beside the page, by browsers that
 * know it. Styles without foreign letters take half the memory, and less time to read.
 */
export const quickStart = (compiledAhead: readonly string[]): Plugin => ({
  name: "quick-start",
  enforce: "post",
  generateBundle: {
    order: "post",
    handler(_options, bundle) {
      for (const output of Object.values(bundle)) {
        if (output.type === "chunk" && compiledAhead.includes(output.name)) {
          output.code = `//# allFunctionsCalledOnLoad\n${output.code}`;
        }
        if (output.type === "asset" && output.fileName.endsWith(".css")) {
          output.source = String(output.source).replaceAll(/[^\0-\x7F]/gu, escapeLetter);
        }
      }
    },
  },
});
