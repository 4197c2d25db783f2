_Time: 0
_Hype: 0.2
_RedVertexColor: D8342A
_BlueVertexColor: 2460C8
