blend: none
bothSides: true
