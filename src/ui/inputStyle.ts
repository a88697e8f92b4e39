/** Shared by every control that is typed into or opens a list. 16px on phones: smaller text makes iOS zoom in. */
export const inputStyle = [
  "w-full min-w-0 rounded-lg border border-input bg-card px-3 text-base text-foreground shadow-xs md:pointer-fine:text-sm",
  "transition-[border-color,box-shadow] duration-150 placeholder:text-muted-foreground/90",
  "hover:border-muted-foreground/50",
  "focus-visible:border-ring focus-visible:ring-3 focus-visible:ring-ring/25 focus-visible:outline-none",
  "aria-invalid:border-destructive aria-invalid:focus-visible:ring-destructive/20",
  "disabled:cursor-not-allowed disabled:bg-muted disabled:opacity-60",
  "[&[readonly]]:bg-muted/60",
].join(" ");
