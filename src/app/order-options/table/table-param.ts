/** Names the table in links that open the app, such as the codes on tables. */
export const TABLE_PARAM = 'qr-url-desk';
