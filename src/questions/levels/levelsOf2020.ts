import { parseLevels } from './levelNotation'

/** The level standard "珠心算等级鉴定(2020)". */
export const level = parseLevels(`
Level 1
- 4 times [3 × plmin plus rows{3:10} frac=0; 2 × plmin plmin rows{3:10} frac=0 minusStrokes=3]
- 15 × multi diy 2.0 by 2.0
- 3 × multi diy 2.0 by 3.0
- 2 × multi diy 3.0 by 2.0
- 20 × divis diy2 divisor 2.0 quotient 2.0

Level 2
- 4 times [3 × plmin plus rows{2:5 3:5} frac=0; 2 × plmin plmin rows{2:5 3:5} frac=0 minusStrokes=3]
- 10 × multi diy 3.0 by 1.0
- 10 × multi diy 2.0 by 2.0
- 5 × divis diy2 divisor 1.0 quotient 3.0
- 5 × divis diy2 divisor 2.0 quotient 1.0
- 10 × divis diy2 divisor 2.0 quotient 2.0

Level 3
- 4 times [3 × plmin plus rows{2:6 3:2} frac=0; 2 × plmin plmin rows{2:6 3:2} frac=0 minusStrokes=2]
- 5 × multi diy 1.0 by 3.0
- 10 × multi diy 3.0 by 1.0
- 5 × multi diy 2.0 by 2.0
- 5 × divis diy2 divisor 1.0 quotient 2.0
- 15 × divis diy2 divisor 1.0 quotient 3.0

Level 4
- 4 times [3 × plmin plus rows{2:8} frac=0; 2 × plmin plmin rows{2:8} frac=0 minusStrokes=2]
- 10 × multi diy 1.0 by 3.0
- 10 × multi diy 3.0 by 1.0
- 10 × divis diy2 divisor 1.0 quotient 2.0
- 10 × divis diy2 divisor 1.0 quotient 3.0

Level 5
- 4 times [3 × plmin plus rows{1:2 2:6} frac=0; 2 × plmin plmin rows{1:2 2:6} frac=0 minusStrokes=2]
- 10 × multi diy 2.0 by 1.0
- 10 × multi diy 1.0 by 3.0
- 20 × divis diy2 divisor 1.0 quotient 2.0

Level 6
- 4 times [3 × plmin plus rows{1:4 2:4} frac=0; 2 × plmin plmin rows{1:4 2:4} frac=0 minusStrokes=2]
- 20 × multi diy 1.0 by 2.0
- 20 × multi diy 2.0 by 1.0

Level 7
- 4 times [3 × plmin plus rows{1:2 2:4} frac=0; 2 × plmin plmin rows{1:2 2:4} frac=0 minusStrokes=2]
- 2 times [3 × plmin plus rows{2:5} frac=0; 2 × plmin plmin rows{2:5} frac=0 minusStrokes=2]

Level 8
- 4 times [3 × plmin plus rows{1:4 2:2} frac=0; 2 × plmin plmin rows{1:4 2:2} frac=0 minusStrokes=1]
- 2 times [3 × plmin plus rows{2:4} frac=0; 2 × plmin plmin rows{2:4} frac=0 minusStrokes=1]

Level 9
- 4 times [3 × plmin plus rows{1:6} frac=0; 2 × plmin plmin rows{1:6} frac=0 minusStrokes=1]
- 2 times [3 × plmin plus rows{1:4 2:1} frac=0; 2 × plmin plmin rows{1:4 2:1} frac=0 minusStrokes=1]

Level 10
- 6 times [3 × plmin plus rows{1:4} frac=0; 2 × plmin plmin rows{1:4} frac=0 minusStrokes=1]
`)
