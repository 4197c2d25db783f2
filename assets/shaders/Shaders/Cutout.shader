source: Standard
defines: [HOLED]
_Color: FFFFFF
_Glow: "00000000"
_Shine: 0.08
_Gloss: 0.2
