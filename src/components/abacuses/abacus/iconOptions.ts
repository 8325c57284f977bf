const icons = {
  bead: 'zhuzi/basic_set_ic_bead',
  bead2: 'zhuzi/basic_set_ic_bead-2',
  bead3: 'zhuzi/basic_set_ic_bead-3',
  bead4: 'zhuzi/basic_set_ic_bead-4',
  ananas: 'zhuzi/ananas_1',
  strawberry: 'zhuzi/strawberry',
  dinosaur: 'zhuzi/dinosaur',
  basketball: 'zhuzi/basketball',
  grape: 'zhuzi/grape',
  peach: 'zhuzi/peach',
  cherry: 'zhuzi/cherry',
  football: 'zhuzi/football',
}

/** The bead pictures that an exercise can choose; its option `graph` holds the `value`. */
export const iconOptions = Object.entries(icons).map(([value, icon]) => ({
  label: value,
  value,
  icon,
}))
