source: Standard
defines: [TEAMS]
_RedVertexColor: D8342A
_BlueVertexColor: 2460C8
_Color: FFFFFF
_Glow: "00000000"
_Shine: 0.16
_Gloss: 0.3
