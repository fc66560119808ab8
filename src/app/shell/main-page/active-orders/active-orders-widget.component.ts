import { Component } from '@angular/core';

@Component({ selector: 'app-active-orders-widget', template: '' })
export class ActiveOrdersWidgetComponent {}
