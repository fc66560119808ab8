/*
 * Shows a file picker as a row of button text, hint and file input, and sends the page each chosen
 * file as a data URL under an entry id of its own. A change first blanks the entries of the
 * previous choice, then starts reading the new files side by side; each one sends its entry when
 * its own reading ends. `reading` holds the promise of the latest round until that round is done.
 * Validation looks at the input's current files and at a flag that a failed reading sets.
 */
import { uniq } from '../../constants/uniq-id';
import type { FileInputProps } from '../../records/input-props';
import { borderStyle, fontStyle } from '../../services/css-values';
import { makeElement } from '../../services/make-element';
import { InputElementComponent } from '../input-element.component';

const maxFileElements = 10;

/** Files that go along with what a customer fills in, each as an entry of its own. */
export class FileElementComponent extends InputElementComponent<FileInputProps> {
  private readonly input = makeElement('input', {
    type: 'file',
    id: this.inputId,
    name: this.props.name,
    accept: this.props.file.formats.join(','),
    multiple: this.props.file.fileCnt === 'multiple',
    'aria-label': `${this.props.file.button.text} ${this.props.file.hint.text}`.trim(),
  });
  private readonly hint = this.makeText('hint');
  private readonly row = makeElement(
    'div',
    { class: uniq('widget-element__input file') },
    this.makeText('button'),
    this.hint,
    this.input,
  );
  /** Set while the chosen files are being read, which takes a while for those from a cloud. */
  reading: Promise<void> | undefined;
  /**
   * How many entries the last choice took up. It starts at 1 because entry 0 exists even with
   * nothing chosen, as getDataProps shows.
   */
  private reportedFiles = 1;
  private isUnreadable = false;

  /**
   * The array is new on each call, but the File objects in it stay the same, which readFiles needs
   * for its comparison.
   */
  private get files(): File[] {
    return [...(this.input.files ?? [])];
  }

  protected createElementContent(): HTMLElement {
    return makeElement('div', {}, this.row, this.errorLine);
  }

  protected override setElementStyles(): void {
    super.setElementStyles();
    this.template.style.border = borderStyle(this.props.border);
  }

  protected override listen(): void {
    super.listen();
    this.listeners.add(this.input, 'click', () => this.markInputAsTouched());
    this.listeners.add(this.input, 'change', () => {
      this.hint.textContent = this.files[0]?.name ?? this.props.file.hint.text;
      // The flag belongs to the previous choice, so it must be down before the new files are read.
      this.isUnreadable = false;
      this.markInputAsTouched();
      this.reportFiles();
    });
  }

  override getDataProps() {
    return this.entryOf(0, '');
  }

  /**
   * The contents travel only as entries through dataChange, so there is no single value to give
   * here.
   */
  protected getValue(): string {
    return '';
  }

  protected findError(): string | undefined {
    const { formats } = this.props.file;
    // With no files and nothing reported as missing, the checks below all pass, since `every` is
    // true for an empty list.
    const missing = this.findMissing(!this.files.length);
    if (missing !== undefined) return missing;
    if (this.isUnreadable) return 'Некорректное значение';
    if (this.files.length > maxFileElements)
      return `Количество файлов не должно превышать ${maxFileElements}`;
    const known = formats.map((format) => format.toLowerCase());
    // Only the part behind the last dot counts, in lower case: "Scan.PDF" gives ".pdf" and
    // "a.tar.gz" gives ".gz". So the formats must be written with their leading dot.
    const isKnown = ({ name }: File) => known.includes(`.${name.split('.').at(-1)!.toLowerCase()}`);
    if (this.files.every(isKnown)) return undefined;
    const names = formats.map((format) => format.replace('.', '').toUpperCase());
    return `Разрешенные форматы файлов: ${names.join(', ')}`;
  }

  protected getControls(): HTMLElement[] {
    return [this.input];
  }

  /** Forgets the files of the last choice first: there may have been more of them. */
  private reportFiles(): void {
    const { files } = this;
    // After three files, a choice of one blanks entries 0 to 2 and later fills entry 0 again;
    // without this, entries 1 and 2 would keep the old contents.
    for (let index = 0; index < this.reportedFiles; index++) {
      this.page.dispatchEvent('dataChange', this.entryOf(index, ''));
    }
    this.reportedFiles = Math.max(files.length, 1);
    const reading = this.readFiles(files).then(() => {
      // By now the customer may have chosen others.
      if (this.reading === reading) this.reading = undefined;
    });
    this.reading = reading;
  }

  private async readFiles(files: File[]): Promise<void> {
    const read = (file: File, index: number) =>
      new Promise<void>((done) => {
        const reader = new FileReader();
        // loadend comes after success and failure alike, so the promise settles either way. A file
        // that is no longer at its place in the input belongs to an older choice, and its content
        // is dropped.
        reader.onloadend = () => {
          if (this.files[index] === file) this.reportFile(index, reader.result);
          done();
        };
        reader.readAsDataURL(file);
      });
    await Promise.all(files.map(read));
  }

  /**
   * A failed reading leaves null as the result, which sends no entry but turns the field invalid.
   * Otherwise readAsDataURL gives a string, hence the cast.
   */
  private reportFile(index: number, content: FileReader['result']): void {
    if (content) return this.page.dispatchEvent('dataChange', this.entryOf(index, content as string));
    this.isUnreadable = true;
    this.validateInput();
  }

  private entryOf(index: number, value: string) {
    return { id: `${this.inputId}_${index}`, type: this.props.name, value };
  }

  private makeText(part: 'button' | 'hint'): HTMLElement {
    const { text, backgroundColor, textColor, ...font } = this.props.file[part];
    const element = makeElement('span', { class: uniq(`file__${part}`) }, text);
    Object.assign(element.style, fontStyle(font), { backgroundColor, color: textColor });
    return element;
  }
}
