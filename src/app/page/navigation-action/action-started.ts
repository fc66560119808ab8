/** What a sheet closes with when it has led the customer on: sheets below it have to make way as well. */
export const ACTION_STARTED = 'isActionAndCloseModals';
