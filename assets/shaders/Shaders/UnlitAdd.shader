source: Unlit
blend: add
_Color: FFFFFF
