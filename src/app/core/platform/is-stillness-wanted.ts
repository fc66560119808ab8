/** Some customers have told their phone that moving pictures make them dizzy. */
export const isStillnessWanted = () => matchMedia('(prefers-reduced-motion: reduce)').matches;
