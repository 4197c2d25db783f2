// Fills the whole target with one texture.
#include "Cover"

#ifndef VERTEX

uniform sampler2D _MainTex;

void main() {
    fragment = vec4(texture(_MainTex, uv).rgb, 1.0);
}

#endif
