blend: none
writesDepth: false
testsDepth: false
bothSides: true
_Light: FFFFFF
_Ratio: 1
