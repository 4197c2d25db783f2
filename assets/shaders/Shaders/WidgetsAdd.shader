source: Widgets
blend: add
testsDepth: false
bothSides: true
