source: Standard
defines: [TRANSPARENT]
blend: alpha
_Color: FFFFFF
_Glow: "00000000"
_Shine: 0.15
_Gloss: 0.35
