_Color: FFFFFF
