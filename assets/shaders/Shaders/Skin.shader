source: Standard
defines: [SKIN]
_Color: D9A07C
_HairColor: 2B1D15
_Stubble: 0.8
_Glow: "00000000"
_Shine: 0.2
_Gloss: 0.36
