#ifdef VERTEX

#include "Corner"

in vec4 colour;
in vec2 uv0;

#ifdef TILED
#include "Lighting"
#else
uniform mat4 view_matrix;
#endif
uniform mat4 viewproj_matrix;
uniform mat4 texture_viewproj_matrix;
uniform vec4 _MainTex_ST;

out vec3 place;
out vec3 facing;
out vec4 onShadowMap;
out vec4 tint;
out vec2 uv;
#ifdef TILED
out vec3 inMesh;
out vec3 facingInMesh;
out vec3 lamps;
#endif

void main() {
    vec4 inWorld = InWorld();
    place = (view_matrix * inWorld).xyz;
    facing = mat3(view_matrix) * Facing();
    // A little off the surface, or it would throw shadows on itself where light grazes it.
    onShadowMap = texture_viewproj_matrix * (inWorld + vec4(normalize(Facing()) * 0.012, 0.0));
    tint = colour;
#ifdef TILED
    inMesh = vertex.xyz;
    facingInMesh = normal;
    lamps = LampsAtCorner(place, normalize(facing));
#endif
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

#ifdef TILED

in vec3 inMesh;
in vec3 facingInMesh;
in vec3 lamps;

uniform float _Tile; // how many metres the picture covers
uniform float _Bump; // how much its alpha, the height, is felt

// The picture lies on each side of a thing as it would on a wall, whatever the thing's shape.
vec2 OnSide() {
    vec3 side = abs(facingInMesh);
    vec2 place = side.x > side.y && side.x > side.z ? inMesh.zy : side.y > side.z ? inMesh.xz : inMesh.xy;
    return place / _Tile * vec2(1.0, -1.0);
}

// Tilts the surface the way its height changes from dot to dot.
vec3 Bumped(vec3 normal, float height) {
    vec3 right = dFdx(place);
    vec3 up = dFdy(place);
    vec3 across = cross(up, normal);
    vec3 along = cross(normal, right);
    float area = dot(right, across);
    vec3 slope = sign(area) * (dFdx(height) * across + dFdy(height) * along);
    return normalize(abs(area) * normal - _Bump * slope);
}

#endif

void main() {
#ifdef TILED
    vec4 texel = texture(_MainTex, OnSide());
    vec4 color = vec4(texel.rgb, 1.0) * _Color * tint;
#ifdef HOLED
    if (texel.a < 0.4) discard;
#endif
    vec3 normal = Bumped(normalize(facing), texel.a);
    vec3 light = lamps;
#else
    vec4 color = texture(_MainTex, uv);
#ifdef STRANDS
    // Where hair is thin, single strands are left.
    if (color.a > tint.a) discard;
#endif
    color *= _Color * tint;
    vec3 normal = normalize(facing);
    vec3 light = vec3(0.0);
#endif
#ifdef SKIN
    float hair = color.a < 0.5 ? color.a * _Stubble : color.a * 2.0 - 1.0;
    color.rgb = mix(color.rgb, _HairColor.rgb, clamp(hair, 0.0, 1.0));
    float shine = _Shine * (1.0 - clamp(hair, 0.0, 1.0));
#else
    float shine = _Shine;
#endif
    Surface surface = Surface(place, normal, onShadowMap, ToLinear(color.rgb), shine, _Gloss, light);
    vec3 lit = Lit(surface) + ToLinear(_Glow.rgb) * _Glow.a;
#ifdef TRANSPARENT
    fragment = vec4(ToScreen(WithFog(lit, place)) * color.a, color.a);
#else
    fragment = vec4(ToScreen(WithFog(lit, place)), 1.0);
#endif
}

#endif
