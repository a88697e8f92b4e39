/**
 * Draws a labelled row of buttons, one for each variable; a press hands that variable to
 * `onInsert`, and placing it in the text is left to the caller.
 */
interface VariableButtonsProps {
  label: string;
  /**
   * Must be distinct, as they are also the React keys.
   */
  variables: readonly string[];
  onInsert: (variable: string) => void;
}

export function VariableButtons({ label, variables, onInsert }: VariableButtonsProps) {
  return (
    <fieldset aria-label={label} className="flex min-w-0 flex-wrap items-center gap-1.5">
      <span aria-hidden className="mr-1 text-sm text-muted-foreground">
        {label}
      </span>
      {variables.map((variable) => (
        <button
          key={variable}
          type="button"
          onClick={() => onInsert(variable)}
          className="touch-target rounded-md border border-input bg-card px-2 py-1 font-mono text-xs hover:bg-accent"
        >
          {variable}
        </button>
      ))}
    </fieldset>
  );
}
