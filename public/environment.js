// Settings of this deployment, read before the app starts. What is left out has a default; the README lists them.
// window.ORGANIZATION_ID = '…';
// window.ORGANIZATIONS = JSON.stringify([{ id: '…', name: 'Россия', countryCode: 'RU' }]);
// Or, on a page for looking at organisations that the address names: window.PREVIEW = true;
