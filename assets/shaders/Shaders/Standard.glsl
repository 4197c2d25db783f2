#ifdef VERTEX

in vec4 vertex;
in vec3 normal;
in vec4 colour;
in vec2 uv0;

uniform mat4 worldviewproj_matrix;
uniform mat4 worldview_matrix;
uniform mat4 inverse_transpose_worldview_matrix;
uniform mat4 world_matrix;
uniform mat4 texture_viewproj_matrix;
uniform vec4 _MainTex_ST;

out vec3 place;
out vec3 facing;
out vec4 onShadowMap;
out vec4 tint;
out vec2 uv;

void main() {
    place = (worldview_matrix * vertex).xyz;
    facing = mat3(inverse_transpose_worldview_matrix) * normal;
    onShadowMap = texture_viewproj_matrix * (world_matrix * vertex);
    tint = colour;
    uv = uv0 * _MainTex_ST.xy + _MainTex_ST.zw;
    gl_Position = worldviewproj_matrix * vertex;
}

#else

#include "Lighting"

in vec3 place;
in vec3 facing;
in vec4 onShadowMap;
in vec4 tint;
in vec2 uv;

uniform sampler2D _MainTex;
uniform vec4 _Color;
uniform vec4 _Glow;
uniform float _Shine;
uniform float _Gloss;

out vec4 fragment;

void main() {
    vec4 color = texture(_MainTex, uv) * _Color * tint;
    Surface surface = Surface(place, normalize(facing), onShadowMap, ToLinear(color.rgb), _Shine, _Gloss);
    vec3 lit = Lit(surface) + ToLinear(_Glow.rgb) * _Glow.a;
#ifdef TRANSPARENT
    fragment = vec4(ToScreen(WithFog(lit, place)) * color.a, color.a);
#else
    fragment = vec4(ToScreen(WithFog(lit, place)), 1.0);
#endif
}

#endif
