source: Standard
defines: [STRANDS, FAR]
blend: alpha
writesDepth: true
_Color: FFFFFF
_Glow: "00000000"
_Shine: 0.05
_Gloss: 0.45
_Bump: 0.0004
