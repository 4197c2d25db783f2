source: Standard
defines: [RELIEF, FAR]
_Color: FFFFFF
_Form: 1
_Glow: "00000000"
_Shine: 0.15
_Gloss: 0.35
