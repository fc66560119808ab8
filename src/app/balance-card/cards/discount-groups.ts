interface Labels {
  status: string;
  card: string;
  discount: string;
}

/**
 * What two sister brands say about a loyalty group, by its exact name. They part over what a discount above 10% is
 * called.
 */
export function groupItem(
  group: string,
  { status, card, discount }: Labels,
  highDiscount: string,
): { label: string; value: string } | undefined {
  switch (group) {
    case 'Стандартная группа 10%':
      return { label: status, value: `${card} 10%` };
    case '2%':
    case '3%':
    case '5%':
    case '7%':
    case '10%':
    case '15%':
      return { label: card, value: group };
    case 'Дисконт 10%':
      return { label: discount, value: '10%' };
    case 'Дисконт 20%':
      return { label: highDiscount, value: '20%' };
    case 'Дисконт 25%(Персонал)':
      return { label: highDiscount, value: '25%' };
    case 'Дисконт 50%':
      return { label: highDiscount, value: '50%' };
    default:
      return undefined;
  }
}
