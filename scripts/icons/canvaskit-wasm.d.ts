/** What outline.ts uses, and no more: the package's own types also promise functions that it doesn't have. */
declare module 'canvaskit-wasm' {
  type Shape = Float32Array;
  // Values such as `PathOp.Union` are only handed back to the kit, so nothing about their inside
  // is promised.
  type Option = object;

  export interface Path {
    contains(x: number, y: number): boolean;
    /**
     * Gives null when no outline can be made, as `MakeFromOp` and `MakeFromSVGString` do on
     * failure: check before use.
     */
    makeStroked(line: { width: number; cap: Option; join: Option; precision: number }): Path | null;
    toSVGString(): string;
  }

  // Each step returns the builder for the next one; `detach` ends the chain with the path.
  interface PathBuilder {
    addRRect(shape: Shape): PathBuilder;
    transform(matrix: number[]): PathBuilder;
    detach(): Path;
  }

  interface Kit {
    Matrix: {
      /**
       * The last matrix given is applied to a point first.
       */
      multiply(...matrices: number[][]): number[];
      scaled(x: number, y: number): number[];
      translated(x: number, y: number): number[];
    };
    Path: {
      MakeFromOp(one: Path, two: Path, operation: Option): Path | null;
      MakeFromSVGString(path: string): Path | null;
    };
    PathBuilder: new (path?: Path) => PathBuilder;
    PathOp: { Union: Option };
    RRectXY(rectangle: Shape, rx: number, ry: number): Shape;
    StrokeCap: { Round: Option };
    StrokeJoin: { Round: Option };
    XYWHRect(x: number, y: number, width: number, height: number): Shape;
  }

  // The WebAssembly loads asynchronously, so nothing of the kit exists before this resolves.
  export default function startKit(): Promise<Kit>;
}
