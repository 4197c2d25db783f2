// The lighting of rooms, objects and people. Shaders define the features that they need:
//   TILED    the texture is projected onto each side, sized in meters, and contains heights
//   HOLED    the texture has holes
//   MADE     the vertices contain the material
//   RELIEF   a second texture tilts the surface
//   SKIN, STRANDS   for skin and hair
//   WINDOWS  for houses at night
//   TEAMS    uses the colors of two teams
//   LIT_CORNERS   calculates all lamps per vertex, except the one that casts shadows; for the coarse meshes of TILED
//   and MADE
// At quality LOW, StandardPlain replaces this shader.
#if defined(TILED) || defined(MADE)
#define LIT_CORNERS
#endif

#include "Lighting"
#include "Solid"
#ifdef MADE
#include "Made"
#endif

#ifdef VERTEX

uniform mat4 texture_viewproj_matrix;

out vec3 place;
out vec3 facing;
out vec4 onShadowMap;
#ifdef RELIEF
out vec3 across;
#endif
#if defined(TILED) || defined(WINDOWS)
out vec3 inMesh;
out vec3 facingInMesh;
#endif
#ifdef LIT_CORNERS
centroid out vec3 lamps;
#endif
#ifdef MADE
flat out vec4 grain;
flat out vec4 look;
flat out vec4 made;
#endif

void main() {
    vec4 inWorld = InWorld();
    place = (view_matrix * inWorld).xyz;
    facing = mat3(view_matrix) * Facing();
    // Slightly above the surface, or it would cast shadows on itself at flat light angles.
    onShadowMap = texture_viewproj_matrix * (inWorld + vec4(normalize(Facing()) * 0.012, 0.0));
    tint = InTeamColors(colour) * _Color;
#ifdef RELIEF
    across = mat3(view_matrix) * Turned(LevelAlong(normal));
#endif
#if defined(TILED) || defined(WINDOWS)
    inMesh = vertex.xyz;
    facingInMesh = normal;
#endif
#ifdef LIT_CORNERS
    lamps = LampsAtCorner(place, normalize(facing), 0.0).color;
#endif
#ifdef MADE
    Made its = ReadMade(colour.a);
    tint.a = 1.0;
    grain = grains[its.kind];
    look = looks[its.kind] * vec4(1.0 - 0.7 * its.worn, 1.0 - 0.3 * its.worn, 1.0 - 0.4 * its.worn, 1.0);
    made = vec4(its.printed, its.shines, its.worn, its.rusts);
#endif
    uv = uv0 * _MainTex_ST.xy + _MainTex_ST.zw;
    gl_Position = viewproj_matrix * inWorld;
}

#else

in vec3 place;
in vec3 facing;
in vec4 onShadowMap;

uniform sampler2D _MainTex;
uniform vec4 _Glow;
uniform float _Shine;
uniform float _Gloss;

#ifdef LIT_CORNERS
centroid in vec3 lamps;
#else
const vec3 lamps = vec3(0.0);
#endif

#if defined(TILED) || defined(WINDOWS)
in vec3 inMesh;
in vec3 facingInMesh;
#endif

#if defined(TILED) || defined(STRANDS)
uniform float _Bump; // strength of the height in the texture's alpha value

// The direction along the surface in which a value increases, scaled by the area of a pixel.
vec3 Slope(vec3 normal, float value, out float area) {
    vec3 right = dFdx(place);
    vec3 up = dFdy(place);
    vec3 across = cross(up, normal);
    vec3 along = cross(normal, right);
    area = dot(right, across);
    return sign(area) * (dFdx(value) * across + dFdy(value) * along);
}

// Tilts the surface according to the change of its height between pixels.
vec3 Bumped(vec3 normal, float height) {
    float area;
    vec3 slope = Slope(normal, height, area);
    return normalize(abs(area) * normal - _Bump * slope);
}
#endif

#ifdef RELIEF
in vec3 across; // horizontal direction along the surface; shorter on horizontal surfaces
#endif

#ifdef WINDOWS
uniform float _Storey; // height of a floor in meters
uniform float _Lit;    // fraction of lit windows, 0 to 1
uniform float _Bright; // brightness of lit windows

float Chance(vec2 at) {
    return fract(sin(dot(at, vec2(12.9898, 78.233))) * 43758.5453);
}

// Rows of windows on every wall. Chance decides which are lit, and their color and brightness.
vec3 Windows() {
    vec3 side = abs(facingInMesh);
    if (side.y > 0.6) return vec3(0.0);
    float along = side.x > side.z ? inMesh.z + 37.0 : inMesh.x;
    vec2 cell = vec2(along / (_Storey * 0.8), inMesh.y / _Storey);
    vec2 house = floor(cell);
    vec2 edge = abs(fract(cell) - 0.5);
    vec2 soft = max(fwidth(cell), 0.02);
    vec2 inside = clamp((vec2(0.3, 0.29) - edge) / soft + 0.5, 0.0, 1.0);
    float chance = Chance(house);
    float lit = step(chance, _Lit) * (0.35 + 0.65 * Chance(house + 7.0));
    vec3 warm = mix(vec3(1.0, 0.62, 0.24), vec3(0.75, 0.86, 1.0), step(0.8, Chance(house + 3.0)));
    return warm * lit * inside.x * inside.y * _Bright;
}
#endif

#ifdef MADE
flat in vec4 grain;
flat in vec4 look;
flat in vec4 made; // whether it is printed, whether it glows, the wear, and whether it rusts
uniform sampler2D _Prints;

vec3 ColorOfMade() {
    vec4 pattern = texture(_MainTex, uv * 2.0);
    vec4 printed = texture(_Prints, uv);
    vec3 color = mix(tint.rgb, printed.rgb, printed.a * made.x);
    color = ToLinear(color) * max(1.0 + dot(pattern - 0.5, grain), 0.0);
    // Rust, or dirt on leather.
    float spot = clamp((pattern.a - 0.72 + 0.28 * made.z) * 3.0, 0.0, 1.0) * made.z * 0.8;
    return mix(color, made.w > 0.5 ? vec3(0.14, 0.055, 0.025) : color * 0.35 + 0.012, spot);
}

// Adds reflections of the room to polished surfaces. Unlit surfaces have no reflections.
vec3 WithRoom(vec3 lit, vec3 color, vec3 normal) {
    vec3 eye = normalize(place);
    float towards = clamp(-dot(eye, normal), 0.0, 1.0);
    float grazing = (1.0 - towards) * (1.0 - towards);
    float much = min(look.z * (1.0 + 4.0 * grazing * grazing), 1.0);
    float bright = clamp(dot(lamps, vec3(0.4)) + 0.45, 0.0, 1.3);
    lit += Room(reflect(eye, normal) * mat3(view_matrix)) * (much * bright) * mix(vec3(1.0), color, look.w);
    // Lampshades and tubes are brightest where they face the camera.
    return mix(lit, color * (0.7 + 1.1 * towards * (1.0 - made.x)), made.y);
}
#endif

void main() {
    Surface surface;
    surface.place = place;
    surface.normal = normalize(facing);
    surface.onShadowMap = onShadowMap;
    surface.light = lamps;
    surface.shine = _Shine;
    surface.gloss = _Gloss;
    float cover = 1.0;

#ifdef MADE
    vec3 color = ColorOfMade();
    surface.color = color * (1.0 - 0.8 * look.w * look.z);
    surface.shine = look.x;
    surface.gloss = look.y;
#else
#ifdef TILED
    vec4 color = texture(_MainTex, OnSide(facingInMesh, inMesh));
    surface.normal = Bumped(surface.normal, color.a);
#else
    vec4 color = texture(_MainTex, uv);
#endif
#ifdef RELIEF
    vec3 relief = ReliefHere();
    surface.normal = normalize(surface.normal + relief.x * across + relief.y * cross(surface.normal, across));
    surface.shine *= relief.z;
#endif
#ifdef STRANDS
    surface.normal = Bumped(surface.normal, -color.a); // the lowest alpha values are the highest points
    float area;
    surface.strand = normalize(Slope(surface.normal, uv.y, area) + 1e-9);
    // Some strands stand out more than others, so reflections end in single strands, not in a line.
    surface.strand = normalize(surface.strand + (0.5 - color.a) * surface.normal);
#endif
#ifdef SKIN
    // Dark skin is not shinier than light skin; reflections only look stronger on it.
    surface.shine *= (1.0 - 0.8 * color.a) * (0.4 + 0.75 * dot(color.rgb * tint.rgb, vec3(0.4, 0.4, 0.2)));
#endif
    cover = Filled(color, tint.a);
    color.rgb *= tint.rgb;
    surface.color = ToLinear(color.rgb);
#endif

    vec3 lit = Lit(surface);
#ifdef MADE
    lit = WithRoom(lit, color, surface.normal);
#endif
#ifdef WINDOWS
    lit += Windows();
#endif
    lit += ToLinear(_Glow.rgb) * _Glow.a;
    fragment = vec4(ToScreen(WithFog(lit, place)) * cover, cover);
}

#endif
