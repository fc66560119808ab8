/**
 * Articles and categories to which the apps of single clients give a meaning. Whoever builds the app for such a client
 * enters the ids that they have in his own content. Kept free of Angular, so that the demo backend serves the same ones.
 */

/** A menu of picture tiles. In it the article `from` stands for a section, whose dishes are the category `to`. */
export const vaskelineBonusContent = {
  idMenu: 'b909f3a2-5b25-4a4f-821c-0be0df0cfc90',
  idSubMenu: {
    bar: { from: 'ddf555a3-19da-4f11-a305-5e59cf450de0', to: 'b1154376-3d9e-45bd-8fb9-8827bb54fb79' },
    food: { from: 'dec7a8e3-333c-4348-8459-6fd77379e336', to: 'c2ff8338-9beb-4de9-bf8b-245c763cf6ac' },
    drinks: { from: '2d70c3fd-cc34-4131-a764-f0fcb61a05b8', to: '12da7c3c-7410-49a7-8f0b-41f2d0b96e31' },
    desserts: { from: '3cfb447e-409e-4acf-89d2-46d0023e1cd4', to: 'cdb8a3a9-ee93-4662-b05a-76adff469cab' },
    wine: { from: 'e8772de7-62c1-43ee-8ee4-73a463cad38c', to: '98751852-3d37-41bf-9b13-bbe121cb31c3' },
    hookah: { from: 'b245a613-6202-4cfd-beaa-b334d355eb6a', to: 'd5b85022-7f7a-4164-a8e1-220d536fc1ec' },
  },
  /** The article behind the words that offer a gift in other articles. */
  idGift: 'b7662cb7-d223-432c-a74b-dc736b121401',
} as const;

/** The category of the menu that its customers order from. */
export const vaskelineShopCategory = '5f0c2d1e-6a0b-4c6e-9a53-3b7f1c2e8d40';

export const tremaldoBonusContent = { idMenu: '01383c6f-b43d-4202-b939-0689ba9b5e85' } as const;

export const nolveskBonusContent = { idMenu: '87a02669-06e7-495d-8bc4-bc643ffa11a4' } as const;

/** Categories of further clients that are menus of picture tiles. */
export const otherGridCategories = [
  'fa6bce96-edec-4ad0-9f52-a862d3e524f8',
  'c250ab9e-3387-41f2-98af-10aa1ef00d7c',
] as const;
