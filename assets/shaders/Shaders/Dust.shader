source: Unlit
defines: [ROUND]
blend: alpha
bothSides: true
_Color: FFFFFF
