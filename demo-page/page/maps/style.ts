/** In the colours of the page around the map. */
export const style = `
.street-map {
  position: relative;
  height: 100%;
  overflow: hidden;
  touch-action: none;
  -webkit-user-select: none;
  user-select: none;
}
.street-map canvas {
  position: absolute;
  width: 100%;
  height: 100%;
  color: var(--color-text-muted);
  pointer-events: none;
}
.street-map .ground,
.street-map .marks {
  position: absolute;
  inset: 0;
  isolation: isolate;
  pointer-events: none;
}
.street-map .marks button {
  pointer-events: auto;
}
.street-map .marks > * {
  position: absolute;
  top: 0;
  left: 0;
  color: var(--color-text);
}
.street-map .marks > button {
  z-index: 1;
}
.street-map .marks button::after {
  content: '';
  position: absolute;
  inset: -6px;
}
.street-map .picture img {
  display: block;
  border-radius: 10px;
  object-fit: cover;
  background: var(--color-surface);
  box-shadow: 0 0 0 2px var(--color-surface), var(--shadow-high);
}
.street-map .pin {
  width: 32px;
  height: 40px;
  margin: -40px 0 0 -16px;
  fill: var(--color-accent);
  filter: drop-shadow(0 2px 4px rgb(0 0 0 / 25%));
}
.street-map .pin circle {
  fill: var(--color-on-accent);
}
.street-map .cluster {
  width: 44px;
  height: 44px;
  margin: -22px 0 0 -22px;
  border: 3px solid var(--color-accent);
  border-radius: 50%;
  font-weight: var(--weight-bold);
  font-variant-numeric: tabular-nums;
  background: var(--color-surface);
  box-shadow: var(--shadow-high);
}
.street-map .cluster.dark {
  border-color: var(--color-text);
}
.street-map .self {
  pointer-events: none;
  width: 18px;
  height: 18px;
  margin: -9px 0 0 -9px;
  border: 3px solid var(--color-surface);
  border-radius: 50%;
  background: var(--color-accent-text);
  box-shadow: 0 0 0 8px rgba(var(--color-accent-rgb), 0.2), var(--shadow-high);
}
.street-map .zoom {
  position: absolute;
  right: var(--space-12);
  bottom: var(--space-32);
  display: grid;
  border-radius: var(--radius-12);
  background: var(--color-surface);
  box-shadow: var(--shadow-high);
}
.street-map .zoom button {
  width: var(--touch);
  height: var(--touch);
  color: var(--color-text);
  font-size: var(--text-xl);
}
.street-map .balloon {
  position: absolute;
  right: var(--space-12);
  bottom: var(--space-12);
  left: var(--space-12);
  display: flex;
  align-items: start;
  gap: var(--space-8);
  max-height: 60%;
  padding: var(--space-16);
  overflow: auto;
  border-radius: var(--radius-16);
  color: var(--color-text);
  background: var(--color-surface);
  box-shadow: var(--shadow-high);
  touch-action: pan-y;
  -webkit-user-select: text;
  user-select: text;
}
.street-map .balloon[hidden] {
  display: none;
}
.street-map .balloon.pointing {
  inset: 0 auto auto 0;
  width: max-content;
  max-width: min(260px, 100% - 24px);
}
.street-map .balloon > div {
  flex: 1;
  display: grid;
  gap: var(--space-16);
}
.street-map .balloon.pointing > div {
  gap: var(--space-4);
}
.street-map .balloon p {
  margin: 0;
}
.street-map .balloon > button {
  width: var(--touch);
  height: var(--touch);
  margin: -12px -12px -12px 0;
  color: inherit;
  font-size: var(--text-xl);
}
`;
