// A visible cone of light below a lamp: brightest near the lamp and where the cone is thickest.

#ifdef VERTEX

#include "Corner"

in vec4 colour;
in vec2 uv0;

uniform mat4 view_matrix;
uniform mat4 viewproj_matrix;

out vec3 place;
out vec3 facing;
out vec4 tint;
out float down;

void main() {
    vec4 inWorld = InWorld();
    place = (view_matrix * inWorld).xyz;
    facing = mat3(view_matrix) * Facing();
    tint = colour;
    // The side of a tube uses a fifth of the texture; the rest is for its ends.
    down = (uv0.y - 0.4) / 0.2;
    gl_Position = viewproj_matrix * inWorld;
}

#else

in vec3 place;
in vec3 facing;
in vec4 tint;
in float down;

uniform vec4 _Color;

out vec4 fragment;

void main() {
    if (down < 0.0 || down > 1.0) discard;
    float through = abs(dot(normalize(facing), normalize(place)));
    float strength = _Color.a * pow(1.0 - down, 1.6) * through * through;
    fragment = vec4(_Color.rgb * tint.rgb * strength, 0.0);
}

#endif
