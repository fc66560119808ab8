/*
 * Renders an empty element for the selector app-rive-animation.
 */
import { Component } from '@angular/core';

@Component({ selector: 'app-rive-animation', template: '' })
export class RiveAnimationComponent {}
