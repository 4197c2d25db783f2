// Calculates the light at a position from lamps and the ambient light, in linear colors.

uniform vec4 ambient_light_colour;
uniform vec4 ground_light;
uniform vec4 fog_colour;
uniform vec4 fog_params;
uniform mat4 view_matrix;
uniform float light_count;
const int mostLamps = 8; // the graphics library requires literal array sizes
uniform vec4 light_position_view_space_array[8];
uniform vec4 light_direction_view_space_array[8];
uniform vec4 light_diffuse_colour_power_scaled_array[8];
uniform vec4 light_attenuation_array[8];
uniform vec4 spotlight_params_array[8];
uniform float light_casts_shadows_array[8];

vec3 ToLinear(vec3 color) {
    return color * color * (color * 0.305306 + 0.682171) + color * 0.012523;
}

// The light from a lamp and its direction, both in view space.
struct Beam {
    vec3 way;
    vec3 color;
};

Beam FromLamp(int i, vec3 place) {
    vec4 lamp = light_position_view_space_array[i];
    vec3 way = lamp.xyz - place * lamp.w;
    float distance2 = dot(way, way);
    way *= inversesqrt(distance2);
    // The squared distance as a fraction of the lamp's range. A lamp without a position has no limit.
    float range = light_attenuation_array[i].x;
    float part2 = lamp.w * distance2 / (range * range);
    float left = clamp(1.0 - part2 * part2, 0.0, 1.0);
    float reach = left * left / (1.0 + 8.0 * part2);
    vec4 spot = spotlight_params_array[i];
    if (spot.y > 0.0 || spot.x < 1.0)
        reach *= smoothstep(spot.y, spot.x, dot(-way, light_direction_view_space_array[i].xyz));
    return Beam(way, light_diffuse_colour_power_scaled_array[i].rgb * reach);
}

vec3 FromAround(vec3 normal) {
    float above = dot(normal, normalize(view_matrix[1].xyz)) * 0.5 + 0.5;
    return ToLinear(mix(ground_light.rgb, ambient_light_colour.rgb, above));
}

float FogAt(vec3 place) {
    return clamp((length(place) - fog_params.y) * fog_params.w, 0.0, 1.0) * fog_colour.a;
}

#ifdef SKIN
const vec3 through = vec3(0.28, 0.12, 0.08); // light passes through skin, most of all red light

// Keeps the color of skin in very bright light.
vec3 Softened(vec3 light) {
    float most = max(light.r, max(light.g, light.b));
    float over = max(most - 0.9, 0.0);
    return light * (most - over + over / (1.0 + 1.8 * over)) / max(most, 0.001);
}
#else
const vec3 through = vec3(0.0);
#endif

// The share of a lamp's light that lands on a surface.
vec3 Landing(vec3 normal, vec3 way) {
    return max((dot(normal, way) + through) / (1.0 + through), 0.0);
}

#ifdef VERTEX

// The sum of all lamps, with a factor for the one that casts shadows; `way` is longer if most light comes from one
// side. Walls, floors, objects and distant people calculate this per vertex: without a graphics card, doing it per
// pixel would take most of the time.
Beam LampsAtCorner(vec3 place, vec3 normal, float casting) {
    Beam all = Beam(vec3(0.0), vec3(0.0));
    for (int i = 0; i < min(int(light_count), mostLamps); ++i) {
        Beam beam = FromLamp(i, place);
        vec3 landing = Landing(normal, beam.way);
        if (landing.r <= 0.0) continue;
        beam.color *= mix(1.0, casting, light_casts_shadows_array[i]);
        all.color += beam.color * landing;
        all.way += beam.way * dot(beam.color, vec3(1.0));
    }
    return all;
}

#else

uniform sampler2DShadow shadow_map;
uniform vec4 object0; // x: whether it receives shadows

// Shadows of the only lamp that casts them; `onMap` is the position on its shadow map.
float InLight(vec4 onMap) {
    if (object0.x < 0.5 || onMap.w <= 0.0) return 1.0;
    vec3 map = onMap.xyz / onMap.w;
    map.z = map.z * 0.5 + 0.5 - 0.0006;
    // Each texture read blends four comparisons.
    const vec2 near = vec2(0.9, 0.35) / 2048.0;
    const vec2 beside = vec2(-near.y, near.x);
    return 0.25 * (texture(shadow_map, vec3(map.xy + near, map.z)) + texture(shadow_map, vec3(map.xy - near, map.z)) +
                   texture(shadow_map, vec3(map.xy + beside, map.z)) + texture(shadow_map, vec3(map.xy - beside, map.z)));
}

// An approximation of the power 1 / 2.2. Noise below one color step prevents visible bands on dark walls.
vec3 ToScreen(vec3 color) {
    vec3 half_ = sqrt(color);
    vec3 quarter = sqrt(half_);
    vec3 eighth = sqrt(quarter);
    float noise = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
    return 0.585122 * half_ + 0.783140 * quarter - 0.368263 * eighth + (noise - 0.5) / 255.0;
}

struct Surface {
    vec3 place;  // in view space
    vec3 normal;
    vec4 onShadowMap;
    vec3 color;
    float shine; // strength of lamp reflections
    float gloss; // size of lamp reflections: 0 is large, 1 is small
    vec3 light;  // light that was calculated per vertex
    vec3 strand; // direction of the hair
};

vec3 Lit(Surface surface) {
    vec3 light = surface.light + FromAround(surface.normal);
    vec3 mirrored = vec3(0.0);
    vec3 eye = normalize(-surface.place);
    float power = exp2(1.0 + 9.0 * surface.gloss);
#ifdef LIT_CORNERS
    // The lamp that casts shadows comes first; the light of the others was calculated per vertex.
    int lamps = 1;
#else
    int lamps = min(int(light_count), mostLamps);
#endif
    for (int i = 0; i < lamps; ++i) {
        Beam beam = FromLamp(i, surface.place);
#ifdef LIT_CORNERS
        beam.color *= light_casts_shadows_array[i];
#endif
        if (i == 0 && light_casts_shadows_array[i] > 0.5) beam.color *= InLight(surface.onShadowMap);
        float facing = max(dot(surface.normal, beam.way), 0.0);
        light += beam.color * Landing(surface.normal, beam.way);
#ifdef STRANDS
        float alongHair = dot(surface.strand, normalize(beam.way + eye));
        float reflected = sqrt(max(1.0 - alongHair * alongHair, 0.0));
#else
        float reflected = max(dot(surface.normal, normalize(beam.way + eye)), 0.0);
#endif
        mirrored += beam.color * pow(reflected, power) * (power + 8.0) / 25.0 * facing;
    }
#ifdef SKIN
    light = Softened(light);
#endif
#ifdef STRANDS
    // Hair colors its reflections, or they would turn dark hair grey.
    mirrored *= 0.35 + 1.4 * sqrt(surface.color);
#endif
    return surface.color * light + mirrored * surface.shine;
}

vec3 WithFog(vec3 color, vec3 place) {
    return mix(color, ToLinear(fog_colour.rgb), FogAt(place));
}

#endif
