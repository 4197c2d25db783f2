// Puts figures under a coloured lamp, in front of a blurred room, with sparks in the air. Without a lamp, it only shows
// the room.
#include "Cover"

#ifndef VERTEX

uniform sampler2D _Room; // 16 wide and 9 high
uniform sampler2D _Figures;
uniform vec4 _Light;
uniform float _Dim; // how much of the room's own light is left
uniform float _Ratio; // width by height

vec2 Random(vec2 at) {
    return fract(sin(vec2(dot(at, vec2(12.99, 78.23)), dot(at, vec2(39.35, 11.14)))) * 43758.55);
}

// The average of a disc, from points on a spiral.
vec3 Blurred(vec2 at) {
    const int points = 64;
    const float radius = 0.03;
    vec3 sum = vec3(0.0);
    for (int i = 0; i < points; ++i) {
        float turn = 2.4 * float(i);
        float away = radius * sqrt((float(i) + 0.5) / float(points));
        sum += textureLod(_Room, at + away * vec2(cos(turn) * 9.0 / 16.0, sin(turn)), 2.0).rgb;
    }
    return sum / float(points);
}

// At most one spark in each cell of a grid.
float Sparks(vec2 at, float cells) {
    vec2 cell = floor(at * cells);
    vec2 dice = Random(cell);
    float size = 0.025 + 0.035 * dice.x;
    float away = length(fract(at * cells) - 0.2 - 0.6 * Random(cell + 7.0));
    return step(0.72, dice.y) * (1.0 - smoothstep(0.4 * size, size, away)) * (0.2 + 0.5 * dice.x);
}

void main() {
    float across = (uv.x - 0.5) * _Ratio; // from the middle, in heights of the picture
    vec3 room = _Dim * Blurred(vec2(0.5 + across * 9.0 / 16.0, uv.y));
    if (_Light.a == 0.0) {
        fragment = vec4(room * (1.0 - 0.7 * smoothstep(0.3, 1.1, length(vec2(across, uv.y - 0.4)))), 1.0);
        return;
    }
    room = mix(room, vec3(dot(room, vec3(0.3, 0.6, 0.1))), 0.5) * mix(vec3(0.5), _Light.rgb, 0.6);
    float beam = 1.0 - smoothstep(0.0, 0.3 + 0.45 * uv.y, abs(across));
    float halo = 1.0 - smoothstep(0.0, 0.6, length(vec2(across, uv.y - 0.4)));
    vec3 color = room + _Light.rgb * (beam * (0.8 - 0.35 * uv.y) + 0.4 * halo);

    vec4 figure = texture(_Figures, uv);
    color = mix(color, figure.rgb, figure.a);
    color *= 1.0 - 0.8 * smoothstep(0.6, 1.05, uv.y);
    vec2 air = vec2(across + 2.0, uv.y);
    color += mix(_Light.rgb, vec3(1.0), 0.4) * (Sparks(air, 9.0) + Sparks(air + 3.1, 6.0)) * (1.0 - 0.6 * figure.a);
    fragment = vec4(color, 1.0);
}

#endif
