import startKit, { type Path } from 'canvaskit-wasm';

const kit = await startKit();

// Lines a little lighter than the library's own, as precise as the sharpest phones can show.
const line = { width: 1.75, cap: kit.StrokeCap.Round, join: kit.StrokeJoin.Round, precision: 3 };

// The drawings keep 1 of their 24 units free at each edge. Without these, an icon is as large as its font size says.
const toField = kit.Matrix.multiply(kit.Matrix.scaled(1 / 22, 1 / 22), kit.Matrix.translated(-1, -1));

function toPath(element: string, attributes: Readonly<Record<string, string>>): Path | null {
  const numbers = (names: string) => names.split(' ').map((name) => Number(attributes[name] ?? 0));
  const toRound = (x: number, y: number, width: number, height: number, rx: number, ry: number) =>
    new kit.PathBuilder().addRRect(kit.RRectXY(kit.XYWHRect(x, y, width, height), rx, ry)).detach();
  switch (element) {
    case 'path':
      return kit.Path.MakeFromSVGString(attributes.d);
    case 'polyline':
      return kit.Path.MakeFromSVGString(`M${attributes.points}`);
    case 'line':
      return kit.Path.MakeFromSVGString(`M${numbers('x1 y1 x2 y2').join(' ')}`);
    case 'rect': {
      const [x, y, width, height, radius] = numbers('x y width height rx');
      return toRound(x, y, width, height, radius, radius);
    }
    case 'circle': {
      const [x, y, radius] = numbers('cx cy r');
      return toRound(x - radius, y - radius, 2 * radius, 2 * radius, radius, radius);
    }
    case 'ellipse': {
      const [x, y, rx, ry] = numbers('cx cy rx ry');
      return toRound(x - rx, y - ry, 2 * rx, 2 * ry, rx, ry);
    }
    default:
      return null;
  }
}

/** The same contour, walked the other way. */
function turn(contour: string): string {
  const [start, ...pieces] = contour.slice(1, -1).split(/(?=[LQ])/);
  let from = start;
  let turned = 'Z';
  for (const piece of pieces) {
    const [, before, to] = /^(.|Q\S+ \S+ )(\S+ \S+)$/.exec(piece) ?? [];
    turned = before + from + turned;
    from = to;
  }
  return `M${from}${turned}`;
}

/** Fonts leave a hole only where the inner contour runs the other way than the one around it. */
function turnHoles(outline: string): string {
  const contours = outline.split(/(?=M)/).map((text) => {
    const points = [...text.matchAll(/([^A-Z ]+) ([^A-Z ]+)/g)].map(([, x, y]) => [Number(x), Number(y)]);
    const [start] = points;
    let [lastX, lastY] = start;
    let area = 0;
    for (const [x, y] of [...points, start]) {
      area += lastX * y - lastY * x;
      [lastX, lastY] = [x, y];
    }
    return { text, start, isClockwise: area > 0, path: kit.Path.MakeFromSVGString(text) };
  });
  return contours
    .map(({ text, start: [x, y], isClockwise }) => {
      const around = contours.filter((other) => other.text !== text && other.path?.contains(x, y));
      return isClockwise === (around.length % 2 === 0) ? text : turn(text);
    })
    .join('');
}

/** What the lines of a drawing cover, as one outline on a field of 1 by 1: letters are filled, not drawn. */
export function toOutline(drawing: string): string {
  let whole: Path | null = new kit.PathBuilder().detach();
  for (const [, element, text] of drawing.matchAll(/<(\w+) ([^>]*)>/g)) {
    const attributes = Object.fromEntries(
      [...text.matchAll(/([\w-]+)="([^"]*)"/g)].map(([, name, value]) => [name, value] as const),
    );
    const path = toPath(element, attributes);
    for (const part of [path?.makeStroked(line), ...(attributes.fill ? [path] : [])]) {
      whole = whole && part ? kit.Path.MakeFromOp(whole, part, kit.PathOp.Union) : null;
    }
  }
  if (!whole) throw new Error(`No outline can be made of ${drawing}`);
  // Only now: the smaller an outline is written, the fewer curves make a circle, which is as round without the rest.
  return turnHoles(new kit.PathBuilder(whole).transform(toField).detach().toSVGString());
}
