/** Web views that a phone no longer updates lack these, and so does iOS 15. */
const arrayMethods = {
  toSorted(this: unknown[], compare?: (a: unknown, b: unknown) => number) {
    return Array.from(this).sort(compare);
  },
  toReversed(this: unknown[]) {
    return Array.from(this).reverse();
  },
};

for (const [name, value] of Object.entries(arrayMethods)) {
  if (!(name in Array.prototype)) {
    Object.defineProperty(Array.prototype, name, { value, configurable: true, writable: true });
  }
}

if (typeof AbortSignal.timeout !== "function") {
  AbortSignal.timeout = (milliseconds) => {
    const controller = new AbortController();
    setTimeout(
      () => controller.abort(new DOMException("The time is up", "TimeoutError")),
      milliseconds,
    );
    return controller.signal;
  };
}
