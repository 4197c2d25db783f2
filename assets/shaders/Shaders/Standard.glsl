#ifdef VERTEX

#include "Corner"

in vec4 colour;
in vec2 uv0;

uniform mat4 view_matrix;
uniform mat4 viewproj_matrix;
uniform mat4 texture_viewproj_matrix;
uniform vec4 _MainTex_ST;

out vec3 place;
out vec3 facing;
out vec4 onShadowMap;
out vec4 tint;
out vec2 uv;

void main() {
    vec4 inWorld = InWorld();
    place = (view_matrix * inWorld).xyz;
    facing = mat3(view_matrix) * Facing();
    onShadowMap = texture_viewproj_matrix * inWorld;
    tint = colour;
    uv = uv0 * _MainTex_ST.xy + _MainTex_ST.zw;
    gl_Position = viewproj_matrix * inWorld;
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
#ifdef SKIN
uniform vec4 _HairColor;
uniform float _Stubble; // how much shows where hair is shaved
#endif
uniform float _Shine;
uniform float _Gloss;

out vec4 fragment;

void main() {
    vec4 color = texture(_MainTex, uv) * _Color * tint;
#ifdef SKIN
    float hair = color.a < 0.5 ? color.a * _Stubble : color.a * 2.0 - 1.0;
    color.rgb = mix(color.rgb, _HairColor.rgb, clamp(hair, 0.0, 1.0));
#endif
    Surface surface = Surface(place, normalize(facing), onShadowMap, ToLinear(color.rgb), _Shine, _Gloss);
    vec3 lit = Lit(surface) + ToLinear(_Glow.rgb) * _Glow.a;
#ifdef TRANSPARENT
    fragment = vec4(ToScreen(WithFog(lit, place)) * color.a, color.a);
#else
    fragment = vec4(ToScreen(WithFog(lit, place)), 1.0);
#endif
}

#endif
