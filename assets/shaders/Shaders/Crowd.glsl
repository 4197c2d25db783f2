// Animated spectators. CrowdBuilder describes the data of their vertices.
#ifdef VERTEX

#include "Lighting"
#include "TeamColors"

in vec4 vertex;
in vec3 normal;
in vec4 colour;
in vec2 uv0;

uniform mat4 world_matrix;
uniform mat4 viewproj_matrix;
uniform float _Time;
uniform float _Hype; // excitement of the crowd, 0 to 1

out vec3 tint;

float Chance(float seed) {
    return fract(sin(seed * 12.9898) * 43758.5453);
}

// Returns 1 for a fraction (`share`) of each period (`length`), with smooth transitions.
float Now(float time, float length, float share, float seed) {
    float turn = time / length;
    float part = fract(turn);
    return step(Chance(floor(turn) + seed), share) * smoothstep(0.0, 0.12, part) * smoothstep(0.0, 0.12, 1.0 - part);
}

// The directions of upper arm and forearm: outwards, up and forward.
struct Arm {
    vec3 upper;
    vec3 fore;
};

void Blend(inout Arm arm, Arm to, float much) {
    arm.upper = mix(arm.upper, to.upper, much);
    arm.fore = mix(arm.fore, to.fore, much);
}

// An arm along this direction: its outer side, itself, and its front.
mat3 Along(vec3 way) {
    float upright = max(length(way.yz), 0.05);
    return mat3(vec3(upright, -way.x * way.yz / upright), way, vec3(0.0, way.z, -way.y) / upright);
}

void main() {
    float own = floor(uv0.x);
    float turn = fract(uv0.x) * 6.2831853;
    float limb = floor(uv0.y);
    float along = (uv0.y - limb) / 0.99;
    float steps = floor(limb / 8.0);
    limb -= 8.0 * steps;
    float seated = step(3.5, limb);
    limb -= 4.0 * seated;
    vec3 ahead = vec3(sin(turn), 0.0, -cos(turn));
    vec3 aside = vec3(cos(turn), 0.0, sin(turn));

    // Some spectators get excited quickly, others hardly ever.
    float time = _Time * (0.88 + 0.24 * Chance(own)) + own * 7.3;
    float calm = Chance(own + 0.5) * 0.72;
    float mood = smoothstep(calm, calm + 0.28, _Hype + 0.07 * sin(time * 0.37));
    float jumps = mood * smoothstep(0.45, 0.9, _Hype);
    float rises = max(smoothstep(0.35, 0.75, mood) * smoothstep(0.25, 0.5, _Hype), jumps);
    float sits = seated * (1.0 - rises);

    vec3 move = vec3(0.0); // sideways, up, forward
    vec3 facing = normal;
    float high = limb < 0.5 ? 0.0 : limb < 1.5 ? along : 0.55;
    if (limb < 0.5) {
        float thigh = max(along * 2.0 - 1.0, 0.0);
        move.z = sits * 0.4 * (1.0 - thigh);
        move.y = -sits * 0.42 * thigh;
    } else {
        move.y = -sits * 0.42;
    }
    // Spectators sway, lean to see better, and breathe.
    float lean = Now(time, 5.0, 0.4, own);
    move.x += high * (sin(time * 1.1) * 0.025 + sin(time * 5.2) * 0.05 * mood + lean * 0.12 * (Chance(own + 2.0) - 0.5));
    move.z += high * (0.05 + 0.11 * lean + 0.03 * sin(time * 0.8));
    move.y += high * 0.008 * sin(time * 2.0);
    float bounce = abs(sin(time * 4.4));
    move.y += jumps * (0.3 * bounce - 0.05) + (1.0 - jumps) * mood * 0.03 * bounce;

    if (limb > 1.5) {
        float side = limb > 2.5 ? 1.0 : -1.0;
        Arm arm = Arm(vec3(0.2, -0.98, 0.0), vec3(0.06, -0.97, 0.24));
        // Crossed arms, hands in pockets, on the hips or in front of the body.
        float habit = Chance(own + 3.0);
        if (seated > 0.5 || habit < 0.2) Blend(arm, Arm(vec3(0.1, -0.95, 0.25), vec3(-0.66, -0.5, 0.56)), 1.0);
        else if (habit < 0.5) Blend(arm, Arm(vec3(0.14, -0.88, 0.42), vec3(-0.93, 0.12 - 0.1 * side, 0.3)), 1.0);
        else if (habit < 0.65) Blend(arm, Arm(vec3(0.56, -0.8, -0.12), vec3(-0.7, -0.6, 0.35)), 1.0);
        else if (habit < 0.8) Blend(arm, Arm(vec3(0.3, -0.95, -0.1), vec3(-0.2, -0.94, 0.25)), 1.0);
        float films = step(own, 15.5) * step(0.0, side);
        Blend(arm, Arm(vec3(0.1, -0.75, 0.65), vec3(-0.25, 0.75, 0.6)), films);
        float apart = 0.5 + 0.5 * sin(time * 13.0);
        float claps = Now(time, 3.0, 0.08 + 0.75 * mood, own + 5.0) * (1.0 - films);
        Blend(arm, Arm(vec3(0.12, -0.85, 0.5), vec3(-0.62 + 0.22 * apart, 0.35, 0.7)), claps);
        float both = Now(time, 2.2, mood * 0.8, own + 6.0);
        float one = Now(time, 1.7, mood * 0.7, own + 7.0) * step(0.0, side * (Chance(own + 8.0) - 0.4));
        float up = max(max(both, one), jumps * step(Chance(own + 9.0), 0.8));
        float wave = sin(time * 7.0 + side);
        float wide = Chance(own + 10.0);
        Blend(arm, Arm(vec3(0.4 + 0.3 * wide, 0.7, 0.3), vec3(0.05 + 0.25 * wide + 0.15 * wave, 0.95, 0.1)), up);
        // Turns the arm from its direction at rest; the shoulder follows only partly.
        const vec3 rest = vec3(0.722, -0.692, 0.0);
        const float elbow = 0.43;
        arm.upper = normalize(arm.upper);
        arm.fore = normalize(arm.fore);
        vec3 way = normalize(mix(arm.upper, arm.fore, smoothstep(elbow - 0.07, elbow + 0.07, along)));
        mat3 now = Along(way);
        mat3 before = Along(rest);
        vec3 beside = vec3(mod(steps, 64.0) - 32.0, 0.0, floor(steps / 64.0) - 32.0) * 0.003;
        vec3 turned = now * beside - before * beside +
                      0.67 * (min(along, elbow) * arm.upper + max(along - elbow, 0.0) * arm.fore - along * rest);
        move += turned * smoothstep(0.0, 0.17, along) * vec3(side, 1.0, 1.0);
        vec3 outward = vec3(dot(normal, aside) * side, normal.y, dot(normal, ahead));
        vec3 faces = now * (outward * before);
        facing = faces.x * side * aside + vec3(0.0, faces.y, 0.0) + faces.z * ahead;
    }

    vec4 inWorld = world_matrix * vec4(vertex.xyz + aside * move.x + vec3(0.0, move.y, 0.0) + ahead * move.z, 1.0);
    vec3 place = (view_matrix * inWorld).xyz;
    // Flat people are invisible from behind and thin from the side, so hide them there. Their arms have no normals.
    bool isFlat = colour.a > 0.0 && (limb > 1.5 ? dot(normal, normal) < 0.25 : steps > 0.5);
    bool isInFront = dot(mat3(view_matrix) * mat3(world_matrix) * ahead, normalize(place)) < -0.5;
    // Bends the normals, so that the light of the ring reaches around the bodies.
    facing = normalize(mat3(view_matrix) * (mat3(world_matrix) * (facing + 0.45 * ahead)));
    vec3 light = LampsAtCorner(place, facing, 1.0).color + FromAround(facing);
    // Phones glow, and sometimes one flashes.
    float flash = step(0.985, Chance(floor(_Time * 9.0) + own)) * 2.0;
    vec4 dress = InTeamColors(colour);
    vec3 lit = mix(dress.rgb * (0.75 + flash), dress.rgb * pow(light, vec3(1.0 / 2.2)), dress.a);
    tint = mix(lit, fog_colour.rgb, FogAt(place));
    gl_Position = isFlat && !isInFront ? vec4(0.0, 0.0, 2.0, 1.0) : viewproj_matrix * inWorld;
}

#else

in vec3 tint;

out vec4 fragment;

void main() {
    fragment = vec4(tint, 1.0);
}

#endif
