// Shared by both versions of Standard: the values from vertex to fragment shader, and the surface before lighting.

#ifdef VERTEX

#include "Corner"

in vec4 colour;
in vec2 uv0;

uniform mat4 viewproj_matrix;
uniform vec4 _MainTex_ST;
uniform vec4 _Color;

#ifdef TEAMS
#include "TeamColors"
#else
#define InTeamColors(colour) colour
#endif

// On smoothed edges, `centroid` keeps colors and light from being calculated outside the triangle, where they may be
// negative.
centroid out vec4 tint;
out vec2 uv;

#else

centroid in vec4 tint;
in vec2 uv;

out vec4 fragment;

#endif

#ifdef TILED
uniform float _Tile; // size of the texture in meters

// Projects the texture onto each side of an object, independent of its shape.
vec2 OnSide(vec3 normal, vec3 place) {
    vec3 side = abs(normal);
    vec2 there = side.x > side.y && side.x > side.z ? place.zy : side.y > side.z ? place.xz : place.xy;
    return there * vec2(1.0, -1.0) / _Tile;
}
#endif

#ifdef RELIEF
// A horizontal direction along the surface; shorter on horizontal surfaces. Relief textures tilt the surface along this
// direction and upwards.
vec3 LevelAlong(vec3 normal) {
    return cross(vec3(0.0, 1.0, 0.0), normal);
}

#ifndef VERTEX
uniform sampler2D _Relief;
uniform float _Form; // visibility of muscles

// The tilt in both directions, and the shininess. Faces use the full relief, bodies an amount that depends on _Form.
vec3 ReliefHere() {
    vec3 relief = texture(_Relief, uv).rgb;
    return vec3((relief.xy * 2.0 - 1.0) * mix(_Form, 1.0, clamp(7.0 - 20.0 * uv.y, 0.0, 1.0)), 2.0 * relief.b);
}
#endif
#endif

#ifndef VERTEX

#ifdef SKIN
uniform vec4 _HairColor;
#endif

// Uses the alpha value of the texture: holes of a fence, strands in thin hair, or the density of hair on skin. Returns
// the opacity of the pixel.
float Filled(inout vec4 color, float thick) {
#ifdef HOLED
    if (color.a < 0.4) discard;
#endif
#ifdef STRANDS
    float left = clamp((1.25 * thick - 0.95 * color.a) / 0.3, 0.0, 1.0);
    if (left < 0.01) discard;
    return left;
#endif
#ifdef SKIN
    color.rgb = mix(color.rgb, _HairColor.rgb, color.a);
#endif
    return 1.0;
}

#endif
