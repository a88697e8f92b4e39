/** As much of a query as a screen needs; several that belong together can be joined into one. */
export interface Load<Data> {
  data: Data | undefined;
  error: Error | null;
  isFetching: boolean;
  refetch: () => unknown;
}

/** The same load with what a screen makes of its data. */
export const withData = <Data>(load: Load<unknown>, data: Data | undefined): Load<Data> => ({
  data,
  error: load.error,
  isFetching: load.isFetching,
  refetch: load.refetch,
});
