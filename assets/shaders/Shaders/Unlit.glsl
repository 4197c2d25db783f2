#ifdef VERTEX

#include "Corner"

in vec4 colour;
in vec2 uv0;

uniform mat4 viewproj_matrix;
uniform vec4 _MainTex_ST;

out vec4 tint;
out vec2 uv;

void main() {
    tint = colour;
    uv = uv0 * _MainTex_ST.xy + _MainTex_ST.zw;
    gl_Position = viewproj_matrix * InWorld();
}

#else

in vec4 tint;
in vec2 uv;

uniform sampler2D _MainTex;
uniform vec4 _Color;

out vec4 fragment;

void main() {
    vec4 color = texture(_MainTex, uv) * _Color * tint;
#ifdef ROUND
    color.a *= 1.0 - smoothstep(0.2, 1.0, length(uv * 2.0 - 1.0));
#endif
    fragment = vec4(color.rgb * color.a, color.a);
}

#endif
