// What both forms of Standard know of surfaces.

#ifdef TILED
// The picture lies on each side of a thing as it would on a wall, whatever the thing's shape.
vec2 OnSide(vec3 normal, vec3 place) {
    vec3 side = abs(normal);
    vec2 there = side.x > side.y && side.x > side.z ? place.zy : side.y > side.z ? place.xz : place.xy;
    return there * vec2(1.0, -1.0);
}
#endif

#ifdef RELIEF
// Along the surface, shorter where that lies level itself. Reliefs tilt a surface along it and upwards.
vec3 LevelAlong(vec3 normal) {
    return cross(vec3(0.0, 1.0, 0.0), normal);
}

// How much of it shows: of a face all, of a body as much as its form allows.
float ReliefFelt(float form, vec2 uv) {
    return mix(form, 1.0, clamp(7.0 - 20.0 * uv.y, 0.0, 1.0));
}
#endif

#ifdef STRANDS
// Where hair is thin, single strands are left. The picture's alpha tells which go first.
float StrandsLeft(float thick, float order) {
    return clamp((1.25 * thick - 0.95 * order) / 0.3, 0.0, 1.0);
}
#endif
