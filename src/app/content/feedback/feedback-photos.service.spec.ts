/*
 * Tests the photo slots of the feedback form against a backend that answers only when told to.
 * Each upload leaves a function in `answers`, and a test calls these in the order it wants to try.
 * That way it can let photos overtake each other, fail, or stay without an answer while one is
 * removed or the form is closed.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { AlertService } from '../../core/overlay/alert.service';
import { FeedbackPhotosService } from './feedback-photos.service';

describe('FeedbackPhotosService', () => {
  const uploadImage = vi.fn<(form: FormData) => Promise<{ imageId: string }>>();
  const error = vi.fn<(text: string) => Promise<boolean>>();
  // Entry i belongs to the upload started as number i, counted from 0: an id lets it arrive, null
  // makes it fail.
  const answers: ((imageId: string | null) => void)[] = [];

  function open(): FeedbackPhotosService {
    TestBed.configureTestingModule({
      providers: [
        FeedbackPhotosService,
        { provide: ApiService, useValue: { uploadImage } },
        { provide: AlertService, useValue: { error } },
      ],
    });
    return TestBed.inject(FeedbackPhotosService);
  }

  beforeEach(() => {
    vi.resetAllMocks();
    // Emptied in place, as all tests share the array and `addSome` compares its length with the
    // number of photos just added.
    answers.length = 0;
    uploadImage.mockImplementation(
      () =>
        new Promise((resolve, reject) =>
          answers.push((imageId) => (imageId ? resolve({ imageId }) : reject(new Error('lost')))),
        ),
    );
    // This engine has no pictures.
    vi.stubGlobal(
      'Image',
      class {
        naturalWidth = 640;
        naturalHeight = 480;
        decode = async () => undefined;
      },
    );
    URL.createObjectURL = () => 'blob:photo';
    URL.revokeObjectURL = () => undefined;
  });
  afterEach(() => vi.unstubAllGlobals());

  const addSome = async (photos: FeedbackPhotosService, count: number) => {
    for (let i = 0; i < count; i++) photos.add(new Blob(['photo']));
    // An upload starts only after its picture has been decoded, so the answers are not there right
    // after `add`.
    await vi.waitFor(() => expect(answers).toHaveLength(count));
  };

  it('gives each photo a place of its own, whichever arrives first, and the next one the first free place', async () => {
    const photos = open();
    await addSome(photos, 5);
    expect(photos.$isFull()).toBe(true);
    // The longer side of 640 comes down to 100, and 480 with it to 75.
    expect(photos.$slots()[0]?.$size()).toEqual({ width: 100, height: 75 });
    // The second photo arrives first, yet the ids come in the order of the places. The three
    // photos without an answer add no id.
    answers[1]('second');
    answers[0]('first');
    await vi.waitFor(() => expect(photos.imageIds).toEqual(['first', 'second']));
    photos.remove(photos.$slots()[0]!);
    // Place 0 is free again, so the sixth upload, `answers[5]`, comes before 'second' in the ids.
    photos.add(new Blob(['photo']));
    await vi.waitFor(() => expect(answers).toHaveLength(6));
    answers[5]('new');
    await vi.waitFor(() => expect(photos.imageIds).toEqual(['new', 'second']));
  });

  it('tells when a photo has not arrived, but not of one that was taken back', async () => {
    const photos = open();
    await addSome(photos, 2);
    // Asked before the removal, so that it waits for both photos. The removed one then ends with
    // undefined and the failed one with false, and only a false counts as not arrived.
    const settled = photos.settled();
    // Without its answer: on a silent line he would wait for minutes.
    photos.remove(photos.$slots()[1]!);
    answers[0](null);
    expect(await settled).toBe(false);
    expect(error).toHaveBeenCalledOnce();
    // The failed photo has left its place as well, so he can pick another.
    expect(photos.$slots().filter(Boolean)).toEqual([]);
  });

  it('lets a feedback go with the photos that have arrived once its form is closed', async () => {
    const photos = open();
    await addSome(photos, 2);
    answers[0]('first');
    await vi.waitFor(() => expect(photos.imageIds).toEqual(['first']));
    const settled = photos.settled();
    // Destroys the service as a closed form does. The photo with an id keeps its place, the other
    // is removed, which ends the wait for it.
    TestBed.resetTestingModule();
    expect(await settled).toBe(true);
    expect(photos.imageIds).toEqual(['first']);
  });
});
