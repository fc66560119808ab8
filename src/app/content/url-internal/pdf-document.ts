import { PDFWorker, getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';
import type { PDFPageProxy } from 'pdfjs-dist';

export interface PdfDocument {
  pages: PDFPageProxy[];
  close(): void;
}

/** The reader is large: this file and its worker are fetched when the first document opens. */
export async function openPdf(url: string): Promise<PdfDocument> {
  const port = new Worker(new URL('./pdf.worker', import.meta.url), { type: 'module' });
  const loading = getDocument({
    url,
    worker: PDFWorker.create({ port }),
    // Decoders for the kinds of pictures that scanned menus hold.
    wasmUrl: new URL('pdf/', document.baseURI).href,
  });
  const close = () => void loading.destroy().finally(() => port.terminate());
  try {
    const pdf = await loading.promise;
    const numbers = Array.from({ length: pdf.numPages }, (_, i) => i + 1);
    return { pages: await Promise.all(numbers.map((number) => pdf.getPage(number))), close };
  } catch (failure) {
    close();
    throw failure;
  }
}
