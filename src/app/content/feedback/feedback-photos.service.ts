import { DestroyRef, Injectable, WritableSignal, computed, inject, signal } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { record, text } from '../../core/api/read';
import { isConnectionWarning } from '../../core/api/records/api-response-envelope';
import { AlertService } from '../../core/overlay/alert.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { LibraryFunctionService } from '../../state/library/library-function.service';

export interface FeedbackPhoto {
  readonly file: Blob;
  readonly preview: string;
  /** Known as soon as the photo has been read. */
  readonly $size: WritableSignal<{ width: number; height: number } | null>;
  /** Given by the backend, once it has the photo. */
  readonly $imageId: WritableSignal<string | null>;
  readonly $isOnItsWay: WritableSignal<boolean>;
  /** Tells that the customer has taken it back: nobody waits for it any longer. */
  readonly removal: AbortController;
}

const readUpload = record({ imageId: text });

/**
 * The photos of one feedback: each takes the first free place and is sent ahead at once. One that the network loses
 * keeps its place, and goes along with the feedback.
 */
@Injectable()
export class FeedbackPhotosService {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly libraryFunctionService = inject(LibraryFunctionService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly uploads = new Map<FeedbackPhoto, Promise<unknown>>();

  readonly $slots = signal<readonly (FeedbackPhoto | null)[]>([null, null, null, null, null]);
  readonly $isFull = computed(() => !this.$slots().includes(null));
  readonly $areOnTheirWay = computed(() => this.$slots().some((photo) => photo?.$isOnItsWay()));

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
    const photo: FeedbackPhoto = {
      file,
      preview: URL.createObjectURL(file),
      $size: signal(null),
      $imageId: signal(null),
      $isOnItsWay: signal(false),
      removal: new AbortController(),
    };
    this.$slots.update((slots) => slots.with(free, photo));
    this.uploads.set(photo, this.upload(photo));
  }

  remove(photo: FeedbackPhoto): void {
    this.clearSlot(photo);
    photo.removal.abort();
  }

  /** Tells whether all photos have arrived. If not, the customer has read why. */
  async settled(): Promise<boolean> {
    const photos = this.$slots().filter((photo) => photo !== null);
    for (const photo of photos)
      if (!photo.$imageId() && !photo.$isOnItsWay()) this.uploads.set(photo, this.upload(photo));
    const failures = await Promise.all(
      photos.map((photo) => Promise.race([this.uploads.get(photo), untilRemoved(photo)])),
    );
    const warning = failures.find(isConnectionWarning);
    if (warning) await this.alertService.error(warning);
    return !failures.some(Boolean);
  }

  private clearSlot(photo: FeedbackPhoto): void {
    URL.revokeObjectURL(photo.preview);
    this.$slots.update((slots) => slots.map((other) => (other === photo ? null : other)));
  }

  /** Gives what it has failed with. */
  private async upload(photo: FeedbackPhoto): Promise<unknown> {
    photo.$isOnItsWay.set(true);
    try {
      const image = new Image();
      image.src = photo.preview;
      // What cannot be seen here is no photo.
      await image.decode();
      photo.$size.set(
        this.libraryFunctionService.getCorrectgabarites(image.naturalWidth, image.naturalHeight),
      );
      const form = new FormData();
      form.append('image', photo.file);
      photo.$imageId.set(readUpload(await this.apiService.uploadImage(form)).imageId);
      return null;
    } catch (failure) {
      // The customer may have taken it back meanwhile.
      if (!this.$slots().includes(photo)) return null;
      console.error('[FeedbackPhotosService]', failure);
      if (!isConnectionWarning(failure)) {
        // Once the form is closed, nobody can choose another one: the words go alone.
        if (this.destroyRef.destroyed) return null;
        this.clearSlot(photo);
        await this.alertService.error(
          this.variablesStateService.getVariable('modal.feedbackAdd.alertPhoto.loadPhotoError'),
        );
      }
      return failure;
    } finally {
      photo.$isOnItsWay.set(false);
    }
  }
}

const untilRemoved = ({ removal }: FeedbackPhoto) =>
  new Promise<void>((resolve) => removal.signal.addEventListener('abort', () => resolve()));
