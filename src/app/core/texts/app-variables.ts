/** The server's texts as a tree: each segment of a dotted key leads one step further down. */
export interface AppVariables {
  readonly [segment: string]: string | AppVariables;
}
