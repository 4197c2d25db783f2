_Time: 0
_Hype: 0.2
