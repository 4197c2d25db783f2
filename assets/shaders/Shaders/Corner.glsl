// The position and normal of a vertex in the world.

in vec4 vertex;
in vec3 normal;

#ifdef BENDING

in vec4 blendIndices;
in vec4 blendWeights;

uniform mat3x4 world_matrix_array_3x4[64];

mat3x4 Bones() {
    return blendWeights.x * world_matrix_array_3x4[int(blendIndices.x)] +
           blendWeights.y * world_matrix_array_3x4[int(blendIndices.y)] +
           blendWeights.z * world_matrix_array_3x4[int(blendIndices.z)] +
           blendWeights.w * world_matrix_array_3x4[int(blendIndices.w)];
}

vec4 InWorld() {
    return vec4(vertex * Bones(), 1.0);
}

vec3 Turned(vec3 way) {
    return vec4(way, 0.0) * Bones();
}

#else

uniform mat4 world_matrix;
uniform mat4 inverse_transpose_world_matrix;

vec4 InWorld() {
    return world_matrix * vertex;
}

vec3 Turned(vec3 way) {
    return mat3(inverse_transpose_world_matrix) * way;
}

#endif

vec3 Facing() {
    return Turned(normal);
}
