source: Standard
defines: [STRANDS]
_Color: FFFFFF
_Glow: "00000000"
_Shine: 0.07
_Gloss: 0.3
