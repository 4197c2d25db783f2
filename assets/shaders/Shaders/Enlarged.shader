blend: none
writesDepth: false
testsDepth: false
bothSides: true
