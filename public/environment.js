// Settings of this deployment, read before the app starts. What is left out has a default; the README lists them.
// window.ORGANIZATION_ID = '…';
// window.ORGANIZATIONS = JSON.stringify([{ id: '…', name: 'Россия', countryCode: 'RU' }]);
// A page without these two is for looking at the organisation that its address names.
