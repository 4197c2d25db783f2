source: Widgets
blend: alpha
testsDepth: false
bothSides: true
