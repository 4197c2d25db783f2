// Combines everything on a fighter's skin into one texture: the skin, its marks, very short hair, tattoos and clothes.
#include "Cover"

#ifndef VERTEX

uniform sampler2D _Skin;
uniform sampler2D _Marks;
uniform sampler2D _Tattoo;
uniform sampler2D _Shirt;
uniform vec4 _Tone;
uniform float _Age;
uniform float _Freckles;
uniform float _Brows; // length of the eyebrows
uniform vec4 _Beard;  // x: density; y: 1 for a full beard, less for only chin and lip; z: softness of stubble
uniform vec4 _BeardColor;
uniform vec4 _Scalp;  // x: density; y, z: heights between which it fades
uniform float _Ink;
uniform vec4 _Worn; // whether the fighter has a tattoo, and a shirt

const float faceBottom = 0.42;

void main() {
    vec4 bare = texture(_Skin, uv);
    vec4 marks = texture(_Marks, uv);
    // Wrinkles and blood are less visible on dark skin.
    float light = dot(_Tone.rgb, vec3(0.3, 0.5, 0.2));
    vec3 skin = mix(vec3(dot(bare.rgb, vec3(0.4, 0.4, 0.2))), bare.rgb, 0.55 + 0.6 * light) * _Tone.rgb;
    float furrow = (marks.r - 0.5) * 2.0 * _Age;
    skin *= furrow < 0.0 ? mix(vec3(1.0), vec3(0.55, 0.42, 0.39), -furrow) : vec3(1.0 + 0.22 * furrow);
    skin *= mix(vec3(1.0), vec3(0.74, 0.56, 0.45), marks.g * _Freckles);

    bool head = uv.y < faceBottom;
    float height = 1.5 + 0.32 * (1.0 - uv.y / faceBottom);
    float brow = head && height > 1.688 ? smoothstep(1.0 - _Brows, 1.3 - _Brows, marks.b) : 0.0;
    float beard = smoothstep(0.75 - 0.75 * _Beard.y, 1.0 - 0.6 * _Beard.y + _Beard.z, marks.b);
    if (!head || height > 1.685) beard = 0.0;
    float scalp = head ? marks.a * smoothstep(_Scalp.y, _Scalp.z, height) : 0.0;
    float hair = max(0.92 * brow, scalp * _Scalp.x);
    // The hair is drawn over the beard, which may have another colour.
    skin = mix(skin, _BeardColor.rgb, max(beard * _Beard.x - hair, 0.0) / max(1.0 - hair, 0.01));

    vec4 layer = texture(_Tattoo, uv) * _Worn.x;
    skin = mix(skin, layer.rgb * (0.35 + 0.65 * _Tone.rgb), layer.a * _Ink);
    layer = texture(_Shirt, uv) * _Worn.y;
    skin = mix(skin, layer.rgb, layer.a);
    fragment = vec4(skin, hair * (1.0 - layer.a));
}

#endif
