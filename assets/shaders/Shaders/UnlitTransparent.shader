source: Unlit
blend: alpha
_Color: FFFFFF
