// Fills the whole target with a texture and its depth values.
#include "Cover"

#ifndef VERTEX

uniform sampler2D colors;
uniform sampler2D depths;

void main() {
    fragment = vec4(texture(colors, uv).rgb, 1.0);
    gl_FragDepth = texture(depths, uv).r;
}

#endif
