import { parseLevels } from './levelNotation'

/** The level standard "澜庭算会". */
export const level = parseLevels(`
Level 1
- 6 × plmin plus rows{3:10} frac=2
- 4 × plmin plmin rows{3:10} frac=2 minusStrokes=3
- 5 × multi diy 2.0 by 2.0
- 3 × multi diy 2.0 by 3.0
- 2 × multi diy 3.0 by 2.0
- 2 × divis diy1 3.0 ÷ 2.0 divisible
- 3 × divis diy1 4.0 ÷ 2.0 divisible
- 3 × divis diy1 5.0 ÷ 3.0 divisible
- 2 × divis diy1 5.0 ÷ 2.0 divisible

Level 2
- 12 × plmin plus rows{2:7 3:3} frac=2
- 8 × plmin plmin rows{2:7 3:3} frac=2 minusStrokes=3

Level 3
- 12 × plmin plus rows{2:10} frac=0
- 8 × plmin plmin rows{2:10} frac=0 minusStrokes=3

Level 4
- 12 × plmin plus rows{2:8} frac=0
- 8 × plmin plmin rows{2:8} frac=0 minusStrokes=2

Level 5
- 6 × plmin plus rows{2:6} frac=0
- 6 × plmin plus rows{1:4 2:4} frac=0
- 4 × plmin plmin rows{2:6} frac=0 minusStrokes=2
- 4 × plmin plmin rows{1:4 2:4} frac=0 minusStrokes=2

Level 6
- 6 × plmin plus rows{1:8} frac=0
- 6 × plmin plus rows{1:2 2:3} frac=0
- 4 × plmin plmin rows{1:8} frac=0 minusStrokes=2
- 4 × plmin plmin rows{1:2 2:3} frac=0 minusStrokes=2

Level 7
- 10 × plmin plus rows{1:7} frac=0
- 10 × plmin plus rows{1:3 2:2} frac=0

Level 8
- 10 × plmin plus rows{1:6} frac=0
- 6 × plmin plus rows{1:2 2:2} frac=0
- 4 × plmin plmin rows{1:2 2:2} frac=0 minusStrokes=2

Level 9
- 16 × plmin plus rows{1:5} frac=0
- 4 × plmin plmin rows{1:5} frac=0 minusStrokes=2

Level 10
- 16 × plmin plus rows{1:4} frac=0
- 4 × plmin plmin rows{1:4} frac=0 minusStrokes=1

Level 11
- 20 × plmin plmin rows{1:5} frac=0 formulasIndex=1

Level 12
- 20 × plmin plmin rows{1:3} frac=0 formulasIndex=1
`)
