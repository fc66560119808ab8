import { DestroyRef, Injectable, WritableSignal, computed, inject, signal } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { AlertService } from '../../core/overlay/alert.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { LibraryFunctionService } from '../../state/library/library-function.service';

export interface FeedbackPhoto {
  readonly preview: string;
  /** Known as soon as the photo has been read. */
  readonly $size: WritableSignal<{ width: number; height: number } | null>;
  /** Given by the backend, once it has the photo. */
  readonly $imageId: WritableSignal<string | null>;
}

/** The photos of one feedback: each takes the first free place and is sent ahead at once. */
@Injectable()
export class FeedbackPhotosService {
  private readonly alert = inject(AlertService);
  private readonly api = inject(ApiService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly library = inject(LibraryFunctionService);
  private readonly texts = inject(VariablesStateService);
  private readonly uploads = new Set<Promise<boolean>>();

  readonly $slots = signal<readonly (FeedbackPhoto | null)[]>([null, null, null, null, null]);
  readonly $isFull = computed(() => !this.$slots().includes(null));

  constructor() {
    this.destroyRef.onDestroy(() => {
      // Only their previews: a feedback that is on its way still needs the photos.
      for (const photo of this.$slots()) if (photo) URL.revokeObjectURL(photo.preview);
    });
  }

  get imageIds(): string[] {
    return this.$slots().flatMap((photo) => photo?.$imageId() ?? []);
  }

  add(file: Blob): void {
    const free = this.$slots().indexOf(null);
    if (free < 0) return;
    const photo = { preview: URL.createObjectURL(file), $size: signal(null), $imageId: signal(null) };
    this.$slots.update((slots) => slots.with(free, photo));
    const upload = this.upload(photo, file);
    this.uploads.add(upload);
    void upload.then(() => this.uploads.delete(upload));
  }

  remove(photo: FeedbackPhoto): void {
    URL.revokeObjectURL(photo.preview);
    this.$slots.update((slots) => slots.map((other) => (other === photo ? null : other)));
  }

  /** Tells whether all photos have arrived. */
  async settled(): Promise<boolean> {
    return !(await Promise.all(this.uploads)).includes(false);
  }

  private async upload(photo: FeedbackPhoto, file: Blob): Promise<boolean> {
    try {
      const image = new Image();
      image.src = photo.preview;
      // What cannot be seen here is no photo.
      await image.decode();
      photo.$size.set(this.library.getCorrectgabarites(image.naturalWidth, image.naturalHeight));
      const form = new FormData();
      form.append('image', file);
      photo.$imageId.set((await this.api.uploadImage(form)).imageId);
      return true;
    } catch (failure) {
      // The customer may have taken it back meanwhile, or closed the form.
      if (this.destroyRef.destroyed || !this.$slots().includes(photo)) return true;
      console.error('[FeedbackPhotosService]', failure);
      this.remove(photo);
      await this.alert.error(this.texts.getVariable('modal.feedbackAdd.alertPhoto.loadPhotoError'));
      return false;
    }
  }
}
