source: Widgets
blend: multiply
testsDepth: false
bothSides: true
