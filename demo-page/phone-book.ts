const person = (display: string | null, ...numbers: string[]) => ({
  name: { display },
  phones: numbers.map((number) => ({ number })),
});

/** Whom the demo's customer knows: other customers of the demo, strangers, and entries as they are in real phones. */
export const phoneBook = [
  person('Анна Соколова', '+7 900 111-22-33'),
  person('Мария', '+7 900 444-55-66', '8 916 123-45-67'),
  person('Константин-Александр Преображенский-Вознесенский', '8 (900) 222-33-44'),
  person('Антон', '+79161112200'),
  person('Борис с работы', '89031112244'),
  person('Вера (пригласила)', '+7 900 555-66-77'),
  person('Мария', '+7 900 444-55-66'),
  person('Минск, тётя Оля', '+375 29 123-45-67'),
  person(null, '+7 495 123-45-67'),
  person('Без номера', ' '),
  person('Такси', '4400'),
];
