source: Standard
defines: [TILED]
_Color: FFFFFF
_Glow: "00000000"
_Shine: 0.12
_Gloss: 0.35
_Tile: 2
_Bump: 0.006
