export type AnimationName =
  | 'none'
  | 'bounce'
  | 'bounceUp'
  | 'bounceDown'
  | 'bounceLeft'
  | 'bounceRight'
  | 'fade'
  | 'fadeUp'
  | 'fadeDown'
  | 'fadeLeft'
  | 'fadeRight'
  | 'flipX'
  | 'flipY'
  | 'rotate'
  | 'rotateDownLeft'
  | 'rotateDownRight'
  | 'rotateUpLeft'
  | 'rotateUpRight'
  | 'zoom';

/** How something comes and goes. Times are in milliseconds. */
export interface AnimationSettings {
  /** An element that comes by itself, and isn't told how, stays out of sight. */
  appearance: AnimationName | '';
  appearanceDuration: number;
  appearanceDelay: number;
  disappearance: AnimationName;
  disappearanceDuration: number;
  disappearanceDelay: number;
}
