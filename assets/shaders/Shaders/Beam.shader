blend: add
bothSides: true
_Color: "FFE9C81C"
