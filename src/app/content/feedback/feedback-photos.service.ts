import { DestroyRef, Injectable, WritableSignal, computed, inject, signal } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { record, text } from '../../core/api/read';
import { AlertService } from '../../core/overlay/alert.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { LibraryFunctionService } from '../../state/library/library-function.service';

export interface FeedbackPhoto {
  readonly preview: string;
  /** Known as soon as the photo has been read. */
  readonly $size: WritableSignal<{ width: number; height: number } | null>;
  /** Given by the backend, once it has the photo. */
  readonly $imageId: WritableSignal<string | null>;
  /** Tells that the customer has taken it back: nobody waits for it any longer. */
  readonly removal: AbortController;
}

const readUpload = record({ imageId: text });

/** The photos of the form on the screen: each takes the first free place and is sent ahead at once. */
@Injectable()
export class FeedbackPhotosService {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly libraryFunctionService = inject(LibraryFunctionService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly uploads = new Map<FeedbackPhoto, Promise<boolean>>();

  readonly $slots = signal<readonly (FeedbackPhoto | null)[]>([null, null, null, null, null]);
  readonly $isFull = computed(() => !this.$slots().includes(null));
  readonly $areOnTheirWay = computed(() => this.$slots().some((photo) => photo && !photo.$imageId()));

  constructor() {
    inject(DestroyRef).onDestroy(() => {
      for (const photo of this.$slots()) {
        if (photo?.$imageId()) URL.revokeObjectURL(photo.preview);
        else if (photo) this.remove(photo);
      }
    });
  }

  get imageIds(): string[] {
    return this.$slots().flatMap((photo) => photo?.$imageId() ?? []);
  }

  add(file: Blob): void {
    const free = this.$slots().indexOf(null);
    if (free < 0) return;
    const photo: FeedbackPhoto = {
      preview: URL.createObjectURL(file),
      $size: signal(null),
      $imageId: signal(null),
      removal: new AbortController(),
    };
    this.$slots.update((slots) => slots.with(free, photo));
    this.uploads.set(photo, this.upload(photo, file));
  }

  remove(photo: FeedbackPhoto): void {
    this.clearSlot(photo);
    photo.removal.abort();
  }

  /** Tells whether all photos have arrived. If not, the customer has read why. */
  async settled(): Promise<boolean> {
    const photos = this.$slots().filter((photo) => photo !== null);
    const arrived = await Promise.all(
      photos.map((photo) => Promise.race([this.uploads.get(photo), untilRemoved(photo)])),
    );
    return !arrived.includes(false);
  }

  private clearSlot(photo: FeedbackPhoto): void {
    URL.revokeObjectURL(photo.preview);
    this.$slots.update((slots) => slots.map((other) => (other === photo ? null : other)));
  }

  private async upload(photo: FeedbackPhoto, file: Blob): Promise<boolean> {
    try {
      const image = new Image();
      image.src = photo.preview;
      // Fails for a file that isn't a picture.
      await image.decode();
      photo.$size.set(
        this.libraryFunctionService.getCorrectgabarites(image.naturalWidth, image.naturalHeight),
      );
      const form = new FormData();
      form.append('image', file);
      photo.$imageId.set(readUpload(await this.apiService.uploadImage(form)).imageId);
      return true;
    } catch (failure) {
      // The customer may have taken it back meanwhile.
      if (!this.$slots().includes(photo)) return true;
      console.error('[FeedbackPhotosService]', failure);
      this.clearSlot(photo);
      await this.alertService.error(
        this.variablesStateService.getVariable('modal.feedbackAdd.alertPhoto.loadPhotoError'),
      );
      return false;
    }
  }
}

const untilRemoved = ({ removal }: FeedbackPhoto) =>
  new Promise<void>((resolve) => removal.signal.addEventListener('abort', () => resolve()));
