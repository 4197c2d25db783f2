blend: none
