// The materials of furniture. The alpha value of a vertex contains the material in the upper four bits, which are
// indexes of these tables, and the wear in the lower four. For an overlay, such as a print, the lower four bits are the
// material below it.
const int paint = 2, metal = 3, brushed = 4, lamp = 11, print = 12, screen = 13, overlay = 15;

struct Made {
    int kind;
    float worn;
    bool printed;
    bool shines; // glows
    bool rusts;
};

Made ReadMade(float alpha) {
    int bits = int(alpha * 255.0 + 0.5);
    int kind = bits >> 4;
    int rest = bits & 15;
    bool printed = kind == overlay || kind == print || kind == screen;
    float worn = kind == overlay ? 0.0 : float(rest) / 15.0;
    if (kind == overlay) kind = rest;
    return Made(kind, worn, printed, kind == lamp || kind == screen, kind == paint || kind == metal || kind == brushed);
}

// How much each pattern changes the color: leather, fibers, fabric, clouds.
const vec4 grains[16] = vec4[](
    vec4(0.0, 0.0, 0.0, 0.06),   // plastic
    vec4(0.35, 0.0, 0.0, 0.25),  // leather
    vec4(0.0, 0.0, 0.08, 0.1),   // paint
    vec4(0.0, 0.08, 0.0, 0.05),  // metal
    vec4(0.0, 0.45, 0.0, 0.1),   // brushed
    vec4(0.0, 1.1, 0.0, 0.35),   // wood
    vec4(0.1, 0.0, 0.4, 0.2),    // rubber
    vec4(0.0, 0.0, 0.55, 0.3),   // cloth
    vec4(0.2, 0.0, 0.0, 0.16),   // vinyl
    vec4(0.0, 0.7, 0.0, 0.5),    // leaf
    vec4(0.0),                   // glass
    vec4(0.0),                   // light
    vec4(0.0),                   // print
    vec4(0.0),                   // screen
    vec4(0.5, 0.0, 0.5, 0.8),    // stone
    vec4(0.0));                  // overlay
// Strength and size of lamp reflections, amount of room reflections, and whether reflections take the material's color.
const vec4 looks[16] = vec4[](
    vec4(0.35, 0.55, 0.05, 0.0), vec4(0.4, 0.45, 0.045, 0.0), vec4(0.35, 0.5, 0.05, 0.0), vec4(0.9, 0.75, 1.0, 1.0),
    vec4(0.5, 0.45, 0.62, 1.0), vec4(0.25, 0.5, 0.035, 0.0), vec4(0.12, 0.3, 0.01, 0.0), vec4(0.03, 0.2, 0.0, 0.0),
    vec4(0.22, 0.38, 0.025, 0.0), vec4(0.1, 0.3, 0.008, 0.0), vec4(0.9, 0.85, 0.3, 0.0), vec4(0.0),
    vec4(0.2, 0.5, 0.03, 0.0), vec4(0.3, 0.8, 0.08, 0.0), vec4(0.05, 0.2, 0.0, 0.0), vec4(0.0));

// A simplified reflection of the gym: its floor, its walls, and rows of lamps in the color of its light.
vec3 Room(vec3 way) {
    vec3 above = ToLinear(ambient_light_colour.rgb);
    vec3 below = ToLinear(ground_light.rgb);
    float row = abs(fract(way.x / (abs(way.y) + 0.6) * 1.4) - 0.5);
    float lit = clamp(way.y * 3.0 - 0.6, 0.0, 1.0) * (0.3 + 0.7 * clamp(row * 8.0 - 1.4, 0.0, 1.0));
    vec3 walls = mix(below + 0.02, above * 1.6 + 0.16, clamp(way.y * 6.0 + 0.4, 0.0, 1.0));
    vec3 lamp = vec3(1.0, 0.94, 0.84) * (above + 0.05);
    return walls + lamp / max(lamp.r, max(lamp.g, lamp.b)) * lit * 0.95;
}
