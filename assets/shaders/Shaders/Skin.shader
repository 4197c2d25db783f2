source: Standard
defines: [SKIN, RELIEF]
_Color: D9A07C
_HairColor: 2B1D15
_Form: 1
_Glow: "00000000"
_Shine: 0.2
_Gloss: 0.3
