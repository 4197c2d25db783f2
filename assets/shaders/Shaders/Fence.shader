source: Standard
defines: [TILED, HOLED]
bothSides: true
_Color: FFFFFF
_Glow: "00000000"
_Shine: 0.5
_Gloss: 0.5
_Tile: 1
_Bump: 0
