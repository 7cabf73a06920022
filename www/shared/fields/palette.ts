/** The colours that `ColourChoice.vue` offers. */
export const palette = [
  '#f8b823',
  '#ff7f2a',
  '#f03d3d',
  '#e03997',
  '#6435c9',
  '#0fcda3',
  '#21ba46',
  '#a5673f',
  '#767676',
]
