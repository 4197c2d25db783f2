source: Standard
defines: [MADE]
_Color: FFFFFF
_Glow: "00000000"
