// Takes the place of Standard at quality LOW, where often a processor has to draw: lamps light the corners of things, and
// each dot takes one reading of its picture, and one more of its relief.
#include "Solid"

#ifdef VERTEX

#include "Corner"
#include "Lighting"
#ifdef MADE
#include "Made"
#endif

in vec4 colour;
in vec2 uv0;
#if defined(LIT) && !defined(RELIEF)
in vec3 uv1; // what the lamps send there
#endif

uniform mat4 viewproj_matrix;
uniform vec4 _MainTex_ST;
uniform vec4 _Color;
uniform vec4 _Glow;
#ifdef TILED
uniform float _Tile;
#endif

out vec4 tint;
out vec3 haze;
out vec2 uv;
#ifdef MADE
out vec4 own; // its colour, and whether something is printed on it
#endif
#ifdef RELIEF
out vec2 slope; // how much brighter its colour gets where it is tilted along and upwards
#endif

// The colours of pictures are not linear; as powers multiply, light can be turned into their space by itself.
vec3 ToColors(vec3 light) {
    return pow(light, vec3(1.0 / 2.2));
}

void main() {
    vec4 inWorld = InWorld();
    vec3 place = (view_matrix * inWorld).xyz;
    vec3 facing = normalize(mat3(view_matrix) * Facing());
#if defined(LIT) && !defined(RELIEF)
    vec3 light = uv1 + FromAround(facing);
#else
    Beam lamps = LampsAtCorner(place, facing, 1.0);
    vec3 light = lamps.color + FromAround(facing);
#endif
    tint = vec4(ToColors(light), 1.0);
    haze = vec3(0.0);
#ifdef MADE
    Made its = ReadMade(colour.a);
    own = vec4(colour.rgb * _Color.rgb, its.printed);
    vec4 look = looks[its.kind];
    vec3 color = ToLinear(own.rgb);
    vec3 mirrored = Room(reflect(normalize(place), facing) * mat3(view_matrix)) * look.z * mix(vec3(1.0), color, look.w);
    vec3 lit = color * light * (1.0 - 0.8 * look.w * look.z) + mirrored * min(0.4 + dot(light, vec3(0.3)), 1.2);
    if (its.shines)
        tint.rgb = vec3(1.0);
    else
        haze = ToColors(lit) - own.rgb * tint.rgb;
#else
    tint *= colour * _Color;
#endif
#ifdef RELIEF
    vec3 across = mat3(view_matrix) * Turned(LevelAlong(normal));
    slope = vec2(dot(lamps.way, across), dot(lamps.way, cross(facing, across))) / (2.2 * dot(light, vec3(1.0)) + 0.2);
#endif
#ifdef TILED
    uv = OnSide(normal, vertex.xyz) / _Tile;
#else
    uv = uv0 * _MainTex_ST.xy + _MainTex_ST.zw;
#endif
    float far = FogAt(place);
    tint.rgb *= 1.0 - far;
    haze = haze * (1.0 - far) + fog_colour.rgb * far + _Glow.rgb * _Glow.a;
    gl_Position = viewproj_matrix * inWorld;
}

#else

in vec4 tint;
in vec3 haze;
in vec2 uv;

#ifdef MADE
in vec4 own;
uniform sampler2D _Prints;
#else
uniform sampler2D _MainTex;
#endif
#ifdef RELIEF
in vec2 slope;
uniform sampler2D _Relief;
uniform float _Form;
#endif
#ifdef SKIN
uniform vec4 _HairColor;
#endif

out vec4 fragment;

void main() {
    float cover = 1.0;
#ifdef MADE
    vec4 texel = texture(_Prints, uv);
    texel.rgb = mix(own.rgb, texel.rgb, texel.a * own.a);
#else
    vec4 texel = texture(_MainTex, uv);
#endif
#ifdef HOLED
    if (texel.a < 0.4) discard;
#endif
#ifdef STRANDS
    cover = StrandsLeft(tint.a, texel.a);
    if (cover < 0.01) discard;
#endif
#ifdef SKIN
    texel.rgb = mix(texel.rgb, _HairColor.rgb, texel.a);
#endif
#ifdef RELIEF
    vec2 tilt = (texture(_Relief, uv).xy * 2.0 - 1.0) * ReliefFelt(_Form, uv);
    texel.rgb *= clamp(1.0 + dot(tilt, slope), 0.5, 1.4);
#endif
#ifdef TRANSPARENT
    cover = texel.a * tint.a;
#endif
    fragment = vec4((texel.rgb * tint.rgb + haze) * cover, cover);
}

#endif
