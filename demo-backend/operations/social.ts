/*
 * Gives bonuses for joining groups and posting in social networks. The app lists the tasks, opens
 * one to get its links, and then asks for payment through an operation made by `pay` for one
 * network. What a customer has been paid for is kept in `paidTasks`, which both marks tasks as
 * done and stops a second payment. Deeds done on the network pages are looked up in the world's
 * `networkDeeds`.
 */
import { type Buyer, addBonus } from '../customers/buyer.ts';
import { type Call, type Operation, type Operations, Refusal, customer } from '../operation.ts';
import { paths } from '../paths.ts';

/**
 * Bonuses for one group and one post. The most a customer can earn is 4 networks × (50 + 30) =
 * 320.
 */
const GROUP_BONUS = 50;
const POST_BONUS = 30;

/**
 * The tasks, and through them the lists and the highest bonus, are derived from this array: four
 * networks in two kinds make eight tasks.
 */
const networks = ['vkontakte', 'odnoklassniki', 'facebook', 'instagram'] as const;

/** One task of each kind in every network, under ids like "vkontakte-group". */
const tasks = (['group', 'post'] as const).flatMap((kind) =>
  networks.map((network) => ({ id: `${network}-${kind}`, kind, network })),
);

/**
 * The page learns from the query who came and for which task, since both are needed to tell one
 * deed from another.
 */
function networkPage(page: string, buyer: Buyer, task: string): string {
  return `${paths.networks}${page}?${new URLSearchParams({ visitor: buyer.id, task }).toString()}`;
}

/** What the login at a network hands over: good for its own customer only. */
export const networkKey = (network: string, visitor: string) => `${network}-key-${visitor}`;

/** Pays for a task that the customer has done, once. `isAsked` tasks are done by this very request. */
function pay(
  idField: 'social_id' | 'post_id',
  network: string,
  { isAsked = false, hasKey = true } = {},
): Operation {
  // The settings are fixed when the table of operations is built; the customer and task are looked
  // up anew on each call.
  return (call: Call) => {
    const { body, world } = call;
    const buyer = customer(call);
    const id = body.text(idField);
    // Both id and network must match, so "facebook-group" sent to the operation of another network
    // is refused as unknown.
    const task = tasks.find((entry) => entry.id === id && entry.network === network);
    if (!task) throw new Refusal('Такого задания нет');
    // The key is bound to the network and the customer. The operations with `hasKey: false` don't
    // read a token at all.
    if (hasKey && body.text('token') !== networkKey(network, buyer.id))
      throw new Refusal('Войдите в соцсеть ещё раз');
    if (buyer.paidTasks.includes(id)) throw new Refusal('Бонусы за это задание уже у вас');
    // A deed is one string, the customer's id and the task's id with a space between; whatever
    // records deeds must build it the same way.
    if (!isAsked && !world.networkDeeds.has(`${buyer.id} ${id}`))
      throw new Refusal(
        task.kind === 'group' ? 'Вы ещё не вступили в группу' : 'Мы не нашли вашу публикацию',
      );
    // Every refusal stands above this line, so a refused request changes neither the list of paid
    // tasks nor the bonuses.
    buyer.paidTasks.push(id);
    addBonus(buyer, task.kind === 'group' ? GROUP_BONUS : POST_BONUS, world.now(), 'action');
    return {};
  };
}

export const socialOperations = {
  'social-list': ({ organization }) => ({
    is_external: organization.opensNetworksOutside,
    social_list: [
      { icon_url: 'img/social-list/vk.png', title: 'ВКонтакте', comment: 'Новости и розыгрыши' },
      { icon_url: '/www/img/social-list/odk.png', title: 'Одноклассники', comment: 'Рецепты и фото гостей' },
      { icon_url: 'img/social-list/fb.png', title: 'Facebook', comment: '' },
      { icon_url: 'img/social-list/inst.png', title: 'Instagram', comment: 'Что готовим сегодня' },
      { icon_url: 'img/social-list/tw.png', title: 'Twitter', comment: 'Коротко о главном' },
    ].map((entry) => ({ ...entry, link_url: paths.partner })),
  }),

  'social-earn-bonus-list': (call) => {
    const { paidTasks } = customer(call);
    // The id goes out under the name that the paying operation later reads: `social_id` for
    // groups, `post_id` for posts.
    const ofKind = (kind: string, idField: string) =>
      tasks
        .filter((task) => task.kind === kind)
        .map(({ id, network }) => ({ [idField]: id, type: network, done: paidTasks.includes(id) }));
    return {
      bonus_for_group: GROUP_BONUS,
      bonus_for_post: POST_BONUS,
      max_bonus: networks.length * (GROUP_BONUS + POST_BONUS),
      groups: ofKind('group', 'social_id'),
      posts: ofKind('post', 'post_id'),
    };
  },

  'social-earn-bonus-item': (call) => {
    const buyer = customer(call);
    // Either name will do here, and `social_id` wins when both are sent.
    const id = call.body.optionalText('social_id') ?? call.body.text('post_id');
    const task = tasks.find((entry) => entry.id === id);
    if (!task) throw new Refusal('Такого задания нет');
    return {
      social: {
        group_bonus: GROUP_BONUS,
        post_bonus: POST_BONUS,
        is_type_vk: task.network === 'vkontakte',
        is_type_od: task.network === 'odnoklassniki',
        is_type_fb: task.network === 'facebook',
        is_type_inst: task.network === 'instagram',
        login_url: networkPage('login', buyer, id),
        group_url: networkPage('group', buyer, id),
        wall_post_url: networkPage('wall', buyer, id),
      },
    };
  },

  'social-vkontakte-get-token': (call) => {
    const { id } = customer(call);
    if (call.body.text('code') !== id) throw new Refusal('Вход устарел. Войдите ещё раз');
    // This is the same key that `pay` compares with the request's token, so both must go on using
    // `networkKey`.
    return { token: networkKey('vkontakte', id) };
  },

  'social-vkontakte-group-join': pay('social_id', 'vkontakte'),
  'social-vkontakte-post': pay('post_id', 'vkontakte', { isAsked: true }),
  'social-odnoklassniki-group-join': pay('social_id', 'odnoklassniki'),
  'social-odnoklassniki-post': pay('post_id', 'odnoklassniki'),
  'social-facebook-group-join-approve': pay('social_id', 'facebook', { hasKey: false }),
  'social-facebook-post-approve': pay('post_id', 'facebook', { hasKey: false }),
} satisfies Operations;
