source: Unlit
defines: [ROUND]
blend: add
bothSides: true
_Color: FFFFFF
