// Replaces Standard at quality LOW, which often runs without a graphics card: lamps are calculated per vertex, and each
// pixel reads the texture once, and the relief once more.
#include "Solid"

#ifdef VERTEX

#include "Lighting"
#ifdef MADE
#include "Made"
#endif

#if defined(LIT) && !defined(RELIEF)
in vec3 uv1; // the light from the lamps
#endif

uniform vec4 _Glow;

out vec3 haze;
#ifdef MADE
out vec4 own; // the color, and whether there is a print on it
#endif
#ifdef RELIEF
out vec2 slope; // the change in brightness for a tilt along the surface and upwards
#endif

// Textures are not in linear colors. Because powers can be multiplied, it is enough to convert the light to their color
// space. This approximates the power 1 / 2.2 at half the cost.
vec3 ToColors(vec3 light) {
    vec3 half_ = sqrt(light);
    return 0.858 * half_ + 0.142 * sqrt(half_);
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
#ifdef SKIN
    light = Softened(light);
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
    tint *= InTeamColors(colour) * _Color;
#endif
#ifdef RELIEF
    vec3 across = mat3(view_matrix) * Turned(LevelAlong(normal));
    slope = vec2(dot(lamps.way, across), dot(lamps.way, cross(facing, across))) / (2.2 * dot(light, vec3(1.0)) + 1.0);
#endif
#if defined(TILED) && defined(LIT)
    uv = uv0 / _Tile;
#elif defined(TILED)
    uv = OnSide(normal, vertex.xyz);
#else
    uv = uv0 * _MainTex_ST.xy + _MainTex_ST.zw;
#endif
    float far = FogAt(place);
    tint.rgb *= 1.0 - far;
    haze = haze * (1.0 - far) + fog_colour.rgb * far + _Glow.rgb * _Glow.a;
    gl_Position = viewproj_matrix * inWorld;
}

#else

in vec3 haze;

#ifdef MADE
in vec4 own;
uniform sampler2D _Prints;
#else
uniform sampler2D _MainTex;
#endif
#ifdef RELIEF
in vec2 slope;
#endif

void main() {
#ifdef MADE
    vec4 color = texture(_Prints, uv);
    color.rgb = mix(own.rgb, color.rgb, color.a * own.a);
#else
    vec4 color = texture(_MainTex, uv);
#endif
    float filled = Filled(color, tint.a);
#ifdef RELIEF
    color.rgb *= clamp(1.0 + dot(ReliefHere().xy, slope), 0.5, 1.4);
#endif
    fragment = vec4((color.rgb * tint.rgb + haze) * filled, filled);
}

#endif
