/*
 * Takes ratings with photos and lists them again. Photos are uploaded first, each getting an id
 * under which the world keeps it; the rating then names those ids. Both the rating and the café's
 * made-up answer are stored as messages of the buyer, and the list of ratings is read back from
 * those messages.
 */
import { type Feedback, arrivedMessages } from '../customers/messages.ts';
import { type Operations, Refusal, customer } from '../operation.ts';
import { paths } from '../paths.ts';
import { photoPicture } from '../pictures/photo.ts';
import { momentText } from '../texts.ts';

/** How long the café thinks about its answer. */
const ANSWER_MS = 8000;
/**
 * Counted per rating, not per upload.
 */
const MAX_PHOTOS = 5;

export const feedbackOperations = {
  'upload-image': (call) => {
    customer(call);
    const { type, content } = call.body.upload('image');
    const imageId = call.world.newId('photo');
    call.world.photos.set(imageId, photoPicture(type, content));
    return { imageId };
  },

  'send-brand-rating-with-image': (call) => {
    const { body, organization, world } = call;
    const buyer = customer(call);
    const rating = body.number('rating');
    // Only whole numbers pass: 4.5 is refused just like 0 or 6.
    if (![1, 2, 3, 4, 5].includes(rating)) throw new Refusal('Оценка — от 1 до 5');

    const purchaseId = body.optionalText('purchase_id');
    const purchase = buyer.purchases.find(({ id }) => id === purchaseId);
    // Purchase and café are both optional, but an id that is given must be found. Without them the
    // feedback keeps a null order and an empty café name.
    if (purchaseId && !purchase) throw new Refusal('Такого заказа нет');
    const salePointId = body.optionalText('sale_point_id');
    const venue = organization.venues.find(({ id }) => id === salePointId);
    if (salePointId && !venue) throw new Refusal('Такого кафе нет');
    // A rated purchase must come with the id of the café that made it.
    if (purchase && purchase.salePointId !== salePointId)
      throw new Refusal('Этот заказ готовило другое кафе');

    // Every id must belong to an uploaded photo; size comes from the stored picture, not from the
    // request.
    const photos = body.list('images').map((id) => {
      const photo = world.photos.get(String(id));
      if (!photo) throw new Refusal('Фотография не загружена');
      return { src: `${paths.pictures}${String(id)}`, width: photo.width, height: photo.height };
    });
    if (photos.length > MAX_PHOTOS) throw new Refusal('Слишком много фотографий');

    const now = world.now();
    const feedback: Feedback = {
      rating,
      photos,
      salePointName: venue?.name ?? '',
      order: purchase?.order ?? null,
    };
    // Ratings of 4 and 5 get thanks, 1 to 3 regrets. An empty name is filtered out together with
    // its comma, which leaves a lower-case start; that is why the text below raises the first
    // letter.
    const greeting = [buyer.name, rating > 3 ? 'спасибо за отзыв!' : 'нам очень жаль.']
      .filter(Boolean)
      .join(', ');
    const team = venue ? `Команда «${venue.name}»` : 'Команда кафе';
    // Pushed only after all checks, so a refused rating leaves no message. The buyer's own text
    // counts as read, while the answer is unread and dated 8 seconds ahead. The answer carries no
    // feedback, which keeps it out of the list of ratings.
    buyer.messages.push(
      {
        id: world.newId('feedback'),
        createdAt: now,
        read: true,
        text: body.optionalText('message') ?? '',
        feedback,
      },
      {
        id: world.newId('answer'),
        createdAt: now + ANSWER_MS,
        read: false,
        text: `${greeting.replace(/^./, (letter) => letter.toUpperCase())} ${team} ${
          rating > 3 ? 'уже читает его вслух.' : 'разбирается и напишет вам сегодня.'
        }`,
      },
    );
    return {};
  },

  'get-brand-rating-list': (call) => ({
    rating_list: arrivedMessages(customer(call), call.world.now()).flatMap(({ createdAt, text, feedback }) =>
      feedback
        ? [
            {
              date: momentText(createdAt),
              sale_poin_name: feedback.salePointName,
              rating: feedback.rating,
              message: text,
            },
          ]
        : [],
    ),
  }),

  'send-feedback-to-store': () => ({}),
} satisfies Operations;
