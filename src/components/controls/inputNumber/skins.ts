const pictures = import.meta.glob<string>('/src/scenes/classroom/inputNumber/btn_*.svg', {
  eager: true,
  import: 'default',
})

export type Skin =
  | 'red_plusminus'
  | 'blue_plusminus'
  | 'blue_direction'
  | 'green_plusminus'
  | 'green_direction'
  | 'violetblue_direction'
  | 'lightgreen_direction'
  | 'yellow_plusminus'
  | 'orange_plusminus'

/** The box of a stepper with its two buttons, as a value of CSS. */
export const skinImage = (skin: Skin) =>
  `url("${pictures[`/src/scenes/classroom/inputNumber/btn_${skin}.svg`]}")`
